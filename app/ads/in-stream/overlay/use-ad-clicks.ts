/*
 * Turns presses on an ad's links into analytics events and then into navigation. A Learn more
 * press has to pass the click guard, is reported, and then goes to one destination; an info chip
 * press sends its own event and leaves the rest to `onDSAPress`. The tracker, the context and the
 * callbacks are optional, and a missing one doesn't stop the steps after it.
 */
import { type AnalyticsClient, endpoints, usePlatformOrNull } from '#app/platform';
import { type PlayingAd, THEATRE_PLAYER_TYPE } from '#app/player';
import { withoutMissing } from '#app/telemetry';
import { useClickGuard } from '../../requests';
import {
  buildDsaClickProps,
  buildDsaClientInput,
  buildTheatreDsaAdInput,
  useDsaNativePlatform,
} from '../../transparency';
import { numericId, signalAdUserInteractionClick } from '../tracking';

interface AdClickContext {
  channelLogin?: string;
  channelId?: string;
  gameName?: string;
  broadcastId?: string;
  partner?: boolean;
  playSessionId?: string;
}

export interface AdClickOptions {
  ad: PlayingAd;
  track?: AnalyticsClient['track'];
  /**
   * A function, so that an event describes the channel at the moment of the press and not at the
   * last render.
   */
  getClickContext?(): AdClickContext;
  /** Opens the advertiser's page. */
  fireClickThrough?(url: string): void;
  /** Called in place of `fireClickThrough` for an ad that leads to the Nimbo page. */
  onNimboUpsell?(adSessionId: string): void;
  onLearnMore?(): void;
  onDSAPress?(): void;
}

function isNimboPage(url: string): boolean {
  const page = `${endpoints().site}/nimbo`;
  // After the page's path must come the end, `/`, `?` or `#`: `/nimbo?from=ad` leaves `?from=ad`
  // and matches, `/nimbostratus` leaves `stratus` and doesn't.
  return url.startsWith(page) && /^($|[/?#])/.test(url.slice(page.length));
}

/** The handlers of an ad's links, with their analytics. */
export function useAdClicks(options: AdClickOptions) {
  const { ad, track, getClickContext, onNimboUpsell } = options;
  const session = usePlatformOrNull()?.session;
  const platform = useDsaNativePlatform();
  const acceptsPress = useClickGuard();

  function emitVideoAdClick(source?: string): void {
    const context = getClickContext?.() ?? {};
    // `withoutMissing` drops the beacon ID or the source if undefined, while an unknown channel or
    // game is sent as an empty string. Several tracking URLs travel as one string, joined by `|`.
    track?.('video_ad_click', {
      ...withoutMissing({ beacon_id: ad.clickBeaconId, click_source: source }),
      click_tracking_urls: ad.clickTrackingUrls?.join('|') ?? '',
      ad_format: ad.adFormat ?? '',
      stitched: true,
      channel: context.channelLogin ?? '',
      channel_id: context.channelId ?? '',
      game: context.gameName ?? '',
      broadcast_id: numericId(context.broadcastId),
      partner: context.partner ?? false,
      play_session_id: context.playSessionId ?? '',
      player: THEATRE_PLAYER_TYPE,
      live: true,
      content_mode: 'live',
    });
  }

  function handleCtaPress(): void {
    // Viewers double-tap the video anyway, to skip or to change the chat.
    if (!acceptsPress()) return;
    emitVideoAdClick('cta_button');
    signalAdUserInteractionClick();
    const url = ad.clickThroughUrl;
    // A Nimbo link opens like any other if the parent gave no `onNimboUpsell`. Without a URL
    // neither branch runs, but `onLearnMore` is still called.
    if (url && onNimboUpsell && isNimboPage(url)) onNimboUpsell(ad.adSessionId);
    else if (url) options.fireClickThrough?.(url);
    options.onLearnMore?.();
  }

  function handleDsaPress(): void {
    const channel = getClickContext?.().channelLogin;
    track?.(
      'ad_dsa_click',
      buildDsaClickProps({
        adInput: buildTheatreDsaAdInput(ad, platform),
        clientInput: buildDsaClientInput({ ...session, platform }, { surface: 'theatre', channel }),
        viewerCountry: session?.country,
      }),
    );
    options.onDSAPress?.();
  }

  return { emitVideoAdClick, handleCtaPress, handleDsaPress };
}
