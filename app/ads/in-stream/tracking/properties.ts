/*
 * Builds the property objects that the funnel sends for an ad: one builder for each analytics
 * event, and one for the recorded mutation. The builders take the same context, gathered anew for
 * each event, and spread small shared groups for session, placement and view into their result.
 * They are pure and differ mainly in how they treat unknown values: some send an empty text or a
 * default, others leave the value undefined.
 */
import { type PlayingAd, THEATRE_PLAYER_TYPE } from '#app/player';
import { withoutMissing } from '#app/telemetry';
import type { TheatreAdChannelContext } from './channel-context';

/** The facts at the moment of an ad event. */
export interface AdEventContext {
  ad: PlayingAd;
  muted: boolean;
  playSessionId: string | undefined;
  /**
   * An empty object when the theatre has no channel context, so the builders can read its fields
   * without a check.
   */
  channel: TheatreAdChannelContext;
}

const AD_PLACEMENT = 'in_stream';
/**
 * Stands in for a missing `adFormat` in analytics. The recorded payload passes the format on as it
 * is, without this default.
 */
const DEFAULT_FORMAT_NAME = 'standard_video_ad';

/**
 * Ignores case, so `MIDROLL` gives `midroll`. A missing or unknown roll type counts as `preroll`.
 */
export function rollTypeOf(ad: PlayingAd): 'preroll' | 'midroll' | 'postroll' {
  const rollType = ad.rollType?.toLowerCase();
  if (rollType === 'midroll') return 'midroll';
  return rollType === 'postroll' ? 'postroll' : 'preroll';
}

export const isAudioAd = ({ adFormat }: PlayingAd): boolean =>
  adFormat === 'STANDARD_AUDIO' || adFormat === 'standard_audio_ad';

/** An id as the number that analytics expect; 0 when it is none. */
export const numericId = (id: string | undefined): number => (Number.isFinite(Number(id)) ? Number(id) : 0);

/**
 * Both id fields carry the same `adSessionId`, so events of one pod share it under either name.
 */
const sessionProps = ({ ad, muted }: AdEventContext) => ({
  stitched: true,
  player_mute: muted,
  ad_session_id: ad.adSessionId,
  vexora_correlator: ad.adSessionId,
  roll_type: rollTypeOf(ad),
});

const placementProps = ({ ad }: AdEventContext) => ({
  ad_position: ad.adPosition,
  ad_placement: AD_PLACEMENT,
  format_name: ad.adFormat ?? DEFAULT_FORMAT_NAME,
  player: THEATRE_PLAYER_TYPE,
});

/**
 * Unknown values become empty texts here. The impression and loudness builders set the channel
 * themselves, and leave an unknown login undefined.
 */
const viewProps = ({ playSessionId, channel }: AdEventContext) => ({
  play_session_id: playSessionId ?? '',
  channel: channel.login ?? '',
  channel_id: channel.id ?? '',
});

export function buildImpressionProps(context: AdEventContext) {
  const { ad, channel } = context;
  return withoutMissing({
    ...sessionProps(context),
    ...placementProps(context),
    ad_id: ad.lineItemId ?? '',
    creative_id: ad.vastAdId ?? '',
    advertiser_id: ad.advertiserId,
    channel: channel.login,
    channel_id: channel.id,
    game: channel.gameName,
    game_id: channel.gameId,
    play_session_id: context.playSessionId || undefined,
    min_skip_duration: ad.minSkipDuration,
    is_skippable: Boolean(ad.minSkipDuration),
  });
}

/**
 * `NaN` marks a loudness that the ad didn't state, which keeps it apart from a real value of 0.
 */
export const buildLoudnessProps = ({ ad, playSessionId, channel }: AdEventContext) => ({
  ad_loudness: ad.loudness ?? Number.NaN,
  ad_session_id: ad.adSessionId,
  has_ad_metadata: true,
  stitched_ad_metadata: true,
  play_session_id: playSessionId ?? '',
  roll_type: rollTypeOf(ad),
  channel: channel.login,
});

export const buildQuartileProps = (context: AdEventContext, quartile: number) => ({
  quartile,
  ...sessionProps(context),
  ...placementProps(context),
  ...viewProps(context),
  ad_id: context.ad.lineItemId,
  creative_id: context.ad.vastAdId,
  break_length: 0,
  game: context.channel.gameName ?? '',
  game_id: context.channel.gameId ?? '',
});

/**
 * `elapsedSeconds` comes from the last quartile and not from a clock: a 30 second ad left at
 * second 20 reports 15. The volume is only 0 or 1, derived from the mute state.
 */
export function buildSkippedProps(context: AdEventContext, elapsedSeconds: number, duration: number) {
  const { ad, muted } = context;
  return {
    ...viewProps(context),
    stitched: true,
    skip_trigger: 'player',
    time_elapsed: elapsedSeconds,
    min_skip_duration: ad.minSkipDuration ?? 0,
    ad_position: ad.adPosition,
    roll_type: rollTypeOf(ad),
    player: THEATRE_PLAYER_TYPE,
    player_mute: muted,
    player_volume: muted ? 0 : 1,
    live: true,
    is_pbyp: false,
    duration,
    browser: '',
  };
}

/**
 * `game_id` is a number here, unlike in the quartile event: '42' becomes 42, and a missing or
 * non-numeric id becomes 0.
 */
export const buildPodCompleteProps = (context: AdEventContext) => ({
  ...sessionProps(context),
  ...viewProps(context),
  format_name: context.ad.adFormat ?? DEFAULT_FORMAT_NAME,
  player_size_mode: 'unknown',
  player_volume: context.muted ? 0 : 1,
  game: context.channel.gameName ?? '',
  game_id: numericId(context.channel.gameId),
});

/** The payload of a `recordAdEvent` mutation. */
export function buildRecordPayload(context: AdEventContext) {
  // The funnel spreads its extra fields, such as `quartile`, over this result before it turns it
  // into JSON, so an extra field of the same name would win.
  const { ad } = context;
  return withoutMissing({
    ...sessionProps(context),
    has_ad_metadata: true,
    stitched_ad_metadata: true,
    ad_position: ad.adPosition,
    format_name: ad.adFormat,
    play_session_id: context.playSessionId || undefined,
    ad_id: ad.lineItemId,
    advertiser_id: ad.advertiserId,
    creative_id: ad.vastAdId,
  });
}
