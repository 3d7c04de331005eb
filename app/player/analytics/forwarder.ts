/*
 * Decides which engine events are sent and under what name, and forwards them for players without
 * a lifecycle session. `admit` filters, renames and records the video's size; the forwarder then
 * merges the properties and tracks the event. Sessions call `admit` too, so a change to it affects
 * both paths.
 */
import type { AnalyticsProperties } from '#app/platform';
import type { NativeAnalyticsEvent } from '../view/native-view';
import {
  buildForwardedProperties,
  type PlayerAnalyticsConfig,
  trackAnonymousVideoPlay,
} from './forwarded-properties';
import { filterDeclaredProperties, VIDEO_PLAY_PROPERTY_NAMES } from './video-play-properties';

export const MINUTE_WATCHED_EVENT = 'minute-watched';
export const CLIPS_MINUTE_WATCHED_EVENT = 'clips_minute_watched';
export const PLAYER_STATE_UPDATE_EVENT = 'player_state_update';
export const VIDEO_PLAY_EVENT = 'video-play';

/**
 * Checked after renaming, so both names of the watched minute have to be listed.
 */
const FORWARDED = new Set([
  MINUTE_WATCHED_EVENT,
  CLIPS_MINUTE_WATCHED_EVENT,
  VIDEO_PLAY_EVENT,
  'video_init',
  'video_end',
  'video_error',
  'video_loop',
  'video_pause',
  'buffer_2_seconds',
  'buffer-empty',
  'buffer-refill',
  'abs_stream_format_change',
  'n_second_play',
  PLAYER_STATE_UPDATE_EVENT,
]);

/** The name to send an engine event under, or null to drop it. Also records the video's size. */
export function admit(config: PlayerAnalyticsConfig, event: NativeAnalyticsEvent): string | null {
  // Returns before the size is recorded, so such events leave the store untouched.
  if (event.nativeKavelEnabled) return null;
  // A "minute-watched" of a clip goes out as "clips_minute_watched"; for other kinds it keeps its
  // name.
  const isClipMinute = config.contentKind === 'clip' && event.name === MINUTE_WATCHED_EVENT;
  const name = isClipMinute ? CLIPS_MINUTE_WATCHED_EVENT : event.name;
  if (!FORWARDED.has(name)) return null;
  const { vid_width, vid_height } = event.properties as AnalyticsProperties;
  // Both must be numbers, so that a width is never stored beside the height of another event.
  if (typeof vid_width === 'number' && typeof vid_height === 'number') {
    config.trackingStore.set({ videoWidth: vid_width, videoHeight: vid_height });
  }
  return name;
}

/** Forwards the engine's events with the app's properties, for players that need no view deduplication. */
export function buildNativeAnalyticsForwarder(
  config: PlayerAnalyticsConfig,
): (event: NativeAnalyticsEvent) => void {
  const { track, declaredVideoPlayProperties = VIDEO_PLAY_PROPERTY_NAMES } = config;
  return (event) => {
    const name = admit(config, event);
    if (!name) return;
    const { properties: engine, playSessionId, occurredAtMs } = event;
    const properties = buildForwardedProperties(config, name, engine, playSessionId, occurredAtMs);
    // Only "video-play" is limited to declared names; other events carry all their properties.
    if (name !== VIDEO_PLAY_EVENT) return track(name, properties);
    track(name, filterDeclaredProperties(properties, declaredVideoPlayProperties));
    // Gets the unfiltered properties, so it doesn't depend on which names are declared.
    trackAnonymousVideoPlay(track, properties);
  };
}
