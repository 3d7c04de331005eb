/*
 * Reports what happens to a display ad that has been placed. Impressions and clicks take the same
 * `PlacedDisplayAd`, whose bid supplies the creative's ids and whose other fields describe the
 * place. The events go through an optional `track`, while the impression beacon doesn't depend on
 * it. The click availability record is only built here; the caller has to send it.
 */
import type { CreativeClickOutcome } from '#app/ads/creative';
import { fireAdBeacon } from '#app/ads/requests';
import type { AvailabilityRecord } from '#app/platform';
import type { Track } from '#app/telemetry';
import {
  buildDisplayAdCreativeIds,
  buildDisplayAdImpressionProps,
  buildDisplayAdWrapper,
  type DisplayAdBid,
  FEED_AD_PLAYER_PROPS,
} from '../model';

export const IN_FEED_DISPLAY_ADS_CLICK_AVAILABILITY_NAME = 'in_feed_display_ads_click';

/** A display ad in its place: a slot of the feed, or the headliner. */
export interface PlacedDisplayAd {
  bid: DisplayAdBid;
  format: string;
  adType: string;
  adSessionId: string;
  /**
   * The feed slot handlers pass the placement id here.
   */
  impressionId: string;
}

/** Sends both impression events and the bid's beacon, on every call. */
export function reportDisplayImpression(ad: PlacedDisplayAd, track: Track | undefined): void {
  const { adImpression, adClientImpression } = buildDisplayAdImpressionProps(
    ad.bid,
    ad.format,
    ad.impressionId,
  );
  // Spread last in both events, so these values win over impression properties of the same name.
  const shared = { ...buildDisplayAdWrapper(ad.format, ad.adType, ad.adSessionId), ...FEED_AD_PLAYER_PROPS };
  track?.('ad_impression', { ...adImpression, ...shared });
  track?.('ad_client_impression', { ...adClientImpression, ...shared });
  // Fires even when `track` is undefined, but only for a bid that carries a beacon URL.
  if (ad.bid.imp) fireAdBeacon(ad.bid.imp);
}

export function reportDisplayClick(ad: PlacedDisplayAd, track: Track | undefined): void {
  // The defaults turn undefined ids into null, so the click event carries both keys even for a bid
  // without ids.
  const { ad_id = null, creative_id = null } = buildDisplayAdCreativeIds(ad.bid);
  track?.('ad_click', { ...buildDisplayAdWrapper(ad.format, ad.adType, ad.adSessionId), ad_id, creative_id });
}

export function inFeedDisplayAdClickAvailability(outcome: CreativeClickOutcome): AvailabilityRecord {
  // Two outcomes count as a working click. Any other is reported as unavailable, with the outcome
  // itself as the reason.
  const isAvailable = outcome === 'onAdClicked' || outcome === 'linkClicked';
  return {
    name: IN_FEED_DISPLAY_ADS_CLICK_AVAILABILITY_NAME,
    feature: 'ads',
    category: 'monetization',
    is_available: isAvailable,
    ...(!isAvailable && { reason: outcome }),
  };
}
