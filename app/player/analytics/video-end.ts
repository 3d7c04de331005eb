/*
 * Builds the "video_end" event for feed videos and clips and sends it when a view ends. The clip
 * builder starts from the general one and overrides what differs. The hook waits until its caller
 * marks the end as pending, then reads the values and sends the general form once.
 */
import { useEffect, useRef } from 'react';
import type { AnalyticsClient, AnalyticsProperties } from '#app/platform';
import type { PlayerSessionValues } from '../view/native-view';
import { FEED_PLAYER_TYPE } from './tracking-store';

export const VIDEO_END_EVENT = 'video_end';

export interface VideoEndValues extends PlayerSessionValues {
  playSessionId?: string;
  /** The channel's login. */
  channel?: string;
  channelId?: string;
  /** The category's name. */
  game?: string;
  partner?: boolean;
  /**
   * Decides between past broadcast and live: without an id, or with an empty one, `content_mode`
   * is "vod" never, but "live", and `live` is true.
   */
  vodId?: string;
  vodType?: string;
}

export interface ClipVideoEndValues extends VideoEndValues {
  muted?: boolean;
  hidden?: boolean;
  loopIndex?: number;
  teardownReason?: string;
  secondsWatched?: number;
  playerPosition?: number;
  clipSlug?: string;
  clipAssetId?: string;
  clipAssetType?: string;
  /**
   * Omitted from the event unless it is greater than zero.
   */
  clipDuration?: number;
  itemTrackingId?: string;
  location?: string;
}

export const buildVideoEndProperties = (values: VideoEndValues): AnalyticsProperties => ({
  backend: values.backend ?? '',
  quality: values.quality,
  vid_height: values.vidHeight,
  vid_width: values.vidWidth,
  video_session_id: values.videoSessionId,
  play_session_id: values.playSessionId ?? '',
  channel: values.channel ?? '',
  channel_id: values.channelId ?? '',
  game: values.game ?? '',
  partner: values.partner ?? false,
  content_mode: values.vodId ? 'vod' : 'live',
  live: !values.vodId,
  ...(values.vodId && { vod_id: values.vodId }),
  ...(values.vodType && { vod_type: values.vodType }),
  player: FEED_PLAYER_TYPE,
  core_version: '',
  hidden: false,
  muted: false,
  video_buffer_size: 0,
});

/**
 * The spread has to come first. With a `vodId` the general builder says "vod", and the lines after
 * it turn that into "clip"; `vod_id` itself stays.
 */
export const buildClipVideoEndProperties = (values: ClipVideoEndValues): AnalyticsProperties => ({
  ...buildVideoEndProperties(values),
  content_mode: 'clip',
  live: false,
  vod_type: 'clip',
  muted: values.muted,
  hidden: values.hidden,
  loop_index: values.loopIndex,
  teardown_reason: values.teardownReason,
  seconds_watched: values.secondsWatched,
  player_position: values.playerPosition,
  clip_slug: values.clipSlug,
  clip_asset_id: values.clipAssetId,
  clip_asset_type: values.clipAssetType,
  ...((values.clipDuration ?? 0) > 0 && { clip_duration: values.clipDuration }),
  item_tracking_id: values.itemTrackingId,
  ...(values.location && { location: values.location }),
});

export const fireVideoEnd = (track: AnalyticsClient['track'], values: VideoEndValues): void =>
  track(VIDEO_END_EVENT, buildVideoEndProperties(values));

/** Reports the end of a view once for each mount, as soon as it is due. */
export function useFeedVideoEndTracker({
  pending,
  track,
  getValues,
  onFired,
}: {
  pending: boolean;
  track: AnalyticsClient['track'];
  /**
   * Called at the moment of sending, not when the view becomes pending on an earlier render.
   */
  getValues(): VideoEndValues;
  onFired?(): void;
}): void {
  // A ref survives renders without causing one, so the hook sends again only after a new mount.
  const hasFired = useRef(false);
  // Has no dependency list, so it runs after every render and uses the latest callbacks; the check
  // below keeps it from sending twice.
  useEffect(() => {
    if (!pending || hasFired.current) return;
    // Set before sending, so that a render caused by `onFired` can't send a second event.
    hasFired.current = true;
    fireVideoEnd(track, getValues());
    onFired?.();
  });
}
