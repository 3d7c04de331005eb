/*
 * Turns the playback of a video ad into analytics events and requests to the bid's tracking URLs.
 * The impression is one call, made by the caller when it is due. Progress is another call that can
 * be repeated: it sends the elapsed time, then the quartiles newly passed, then the completion.
 * What was already sent is kept in `progress`, which the caller owns and this code mutates, so a
 * caller that passes the same object again gets no second start, quartile or completion.
 */
import { useMemo } from 'react';
import { fireAdBeacons } from '#app/ads/requests';
import { useLatestRef } from '#app/platform';
import type { Track } from '#app/telemetry';
import {
  buildFeedAdEventProps,
  FEED_AD_PLAYER_PROPS,
  FEED_AD_ROLL_TYPE,
  getTandrelTrackingProps,
  type VideoAdBid,
} from '../model';
import type { FeedAdSlot } from '../slots';
import type { FunnelProgress } from './playback-record';
import { FEED_AD_QUARTILES, LAST_QUARTILE, trackingEventOfQuartile } from './quartiles';

/** The position of the played ad in its pod: only the first one is played. */
export const AD_POSITION = 1;

export interface FunnelInput {
  slot: FeedAdSlot;
  bid: VideoAdBid;
  muted: boolean;
  progress: FunnelProgress;
  track?: Track;
}

const NO_CHANNEL = { channel: '', channel_id: '' };
const NO_PLAY_SESSION = { ...NO_CHANNEL, game: '', game_id: '', play_session_id: '' };
const NOT_LIVE = { live: false, partner: false, stitched: false };

/** The property sets that the funnel's events share. */
function propertiesOf({ slot: { adType, adSessionId }, bid, muted }: FunnelInput) {
  const common = buildFeedAdEventProps({ formatName: 'MID_FEED_VIDEO', adType, adSessionId });
  const player = { ...FEED_AD_PLAYER_PROPS, player_mute: muted };
  const tandrel = getTandrelTrackingProps({
    durationActual: bid.durationSeconds,
    availableImpression: 1,
    adId: bid.adId,
  });
  // Later spreads win in `client`: where names collide, player values replace common ones, and
  // those replace the Tandrel ones.
  return {
    common,
    player,
    client: { ...tandrel, ...common, ...player },
    ids: { ad_id: bid.adId ?? '', creative_id: bid.creativeId ?? '' },
    sound: { roll_type: FEED_AD_ROLL_TYPE, player_mute: muted, player_volume: muted ? 0 : 1 },
  };
}

/**
 * Keeps no note of having run, so a second call would send both events and the impression URLs
 * again. The caller decides whether the impression is still due.
 */
function fireImpressionPair(input: FunnelInput): void {
  const { slot, bid, track } = input;
  const { common, player, client, ids } = propertiesOf(input);
  track?.('ad_impression', {
    ...common,
    ...player,
    ad_id: ids.ad_id,
    impression_id: slot.adSessionId,
    duration: bid.durationSeconds,
    ...(ids.creative_id && { creative_id: ids.creative_id }),
  });
  track?.('ad_client_impression', { ...client, ...ids });
  fireAdBeacons(bid.impressionUrls);
}

function sendTimeElapsed(input: FunnelInput, timeElapsed: number, duration: number): void {
  const { ids, sound } = propertiesOf(input);
  input.track?.('video_ad_time_elapsed', {
    ad_session_id: input.slot.adSessionId,
    vexora_correlator: input.slot.adSessionId,
    time_elapsed: timeElapsed,
    duration,
    total_ads: 1,
    ad_position: AD_POSITION,
    ...sound,
    visible: true,
    ...ids,
    ad_system: '',
    browser: '',
    qsParams: '',
    title: '',
  });
}

/**
 * Quartiles 1 to 3 use the tracking URLs of their own names, and 4 falls through to those of
 * `complete`. A bid without URLs for the event still gets both analytics events.
 */
function sendQuartilePair(input: FunnelInput, quartile: number, duration: number): void {
  const { bid, track } = input;
  const { common, player, client } = propertiesOf(input);
  const facts = { quartile, ad_position: AD_POSITION, duration };
  track?.('ad_quartile', { ...common, ...facts, ...player, ...NOT_LIVE, ...NO_CHANNEL });
  track?.('ad_client_quartile', { ...client, ...facts, break_length: duration, ...NO_PLAY_SESSION });
  fireAdBeacons(bid.trackingEvents?.[trackingEventOfQuartile(quartile)]);
}

/**
 * Sends analytics only. The `complete` tracking URLs go out with the last quartile, which is sent
 * just before this.
 */
function sendCompletion(input: FunnelInput, duration: number): void {
  const { slot, track } = input;
  const { common, player, client, ids, sound } = propertiesOf(input);
  track?.('video_ad_impression_complete', {
    ad_session_id: slot.adSessionId,
    ad_position: AD_POSITION,
    ...player,
    duration,
    ...NOT_LIVE,
    ad_id: ids.ad_id,
    ...NO_CHANNEL,
    game: '',
  });
  track?.('ad_pod_complete', {
    ...common,
    ...sound,
    player_size_mode: '',
    break_length: duration,
    ...NO_PLAY_SESSION,
    // This event alone takes the game as a number.
    game_id: 0,
  });
  track?.('ad_client_pod_completion', {
    ...client,
    is_mafs: false,
    content_type: '',
    break_length: duration,
    ...NO_PLAY_SESSION,
  });
}

function reportProgressEvents(input: FunnelInput, timeElapsed: number, reportedDuration = 0): void {
  const { bid, progress } = input;
  // A missing or zero duration falls back to the bid's. If that isn't positive either, the next
  // line returns before the division below.
  const duration = reportedDuration > 0 ? reportedDuration : bid.durationSeconds;
  if (duration <= 0 || progress.isCompleted) return;
  if (!progress.hasStarted) {
    progress.hasStarted = true;
    fireAdBeacons(bid.trackingEvents?.start);
  }
  // Unlike the start and the quartiles, this goes out on each call that gets this far, so the
  // caller's sampling rate sets how many are sent.
  sendTimeElapsed(input, timeElapsed, duration);
  const ratio = timeElapsed / duration;
  // One report can pass several marks. At 4.5 s of 8 the ratio is 0.5625, so quartiles 1 and 2 go
  // out together, in order, if neither was sent before.
  for (const { pct, quartile } of FEED_AD_QUARTILES) {
    if (ratio < pct || progress.quartiles.has(quartile)) continue;
    progress.quartiles.add(quartile);
    sendQuartilePair(input, quartile, duration);
  }
  // The table stops at 0.75, so the last quartile is sent here. `isCompleted` makes later calls
  // return early, which is what keeps this block from running twice.
  if (ratio >= 1) {
    progress.isCompleted = true;
    sendQuartilePair(input, LAST_QUARTILE, duration);
    sendCompletion(input, duration);
  }
}

/** A video ad's analytics events and tracking URLs. The result is stable, and reads the latest input. */
export function useFeedAdKavelFunnel(input: FunnelInput) {
  // The memo depends on the ref and not on the input, so effects that use the result don't restart
  // when, say, `muted` changes.
  const latest = useLatestRef(input);
  return useMemo(
    () => ({
      fireImpressionPair: () => fireImpressionPair(latest.current),
      reportProgressEvents: (timeElapsed: number, duration?: number) =>
        reportProgressEvents(latest.current, timeElapsed, duration),
    }),
    [latest],
  );
}
