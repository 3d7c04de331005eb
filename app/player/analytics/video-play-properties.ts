/*
 * Builds the properties of a resumed view and of the events that accompany a counted one. The
 * resumed event is layered from lasting values of the first view, newer engine values, a snapshot,
 * the app's values and the power state; a later source wins, and the request's session id and
 * hidden time go on top. The result then passes the filters for load times, envelope names and
 * declared names. Tag and co-stream organizer names are kept out of that event and go out through
 * emitCountedViewCompanionEvents, which tracks one or two events of its own.
 */
import type { AnalyticsClient, AnalyticsProperties } from '#app/platform';
import { KAVEL_DEVICE_FIELD_KEYS, withoutMissing } from '#app/telemetry';
import type { PowerState } from '../host/battery';
import type { AnalyticsSnapshot } from '../view/native-view';
import { getPowerStateSnapshot } from './power-state';
import type { HiddenAttribution, ResumeRequest, VideoPlayPolicy } from './video-play-lifecycle';

export type ContentKind = 'live' | 'vod' | 'clip';

/** Properties that the analytics envelope sets; its values win. */
const ENVELOPE_OWNED = new Set([
  'app_session_id',
  'page_session_id',
  'client_time',
  'batch_time',
  'logged_in',
  'login',
  'user_id',
  'nimbo',
  'adv_id',
  'user_agent',
  ...KAVEL_DEVICE_FIELD_KEYS,
  'app_version',
  'app_build',
  'app_window_width',
  'app_window_height',
  'orientation',
  'mobile_connection_type',
]);

/** Joins lists of names. Their type lets the compiler refuse a property that none of them has. */
const listNames = <const Name extends string>(...lists: readonly (readonly Name[])[]): Name[] =>
  lists.flat() as Name[];

/**
 * The names serve twice: as the set that is cut from the first view's template, and as a source of
 * the VideoPlayProperties type. A resumed view has one of these only if a later source supplies
 * it.
 */
const RESAMPLED = listNames(
  ['play_session_id', 'original_play_session_id', 'app_session_id', 'page_session_id', 'client_time'],
  ['client_time_millis', 'from_app_foreground', 'time_spent_hidden', 'time_since_load_start'],
  ['thermal_state', 'quality', 'current_bitrate', 'average_bitrate', 'video_buffer_size', 'vid_width'],
  ['vid_height', 'video_width', 'video_height', 'aspect_ratio', 'low_latency', 'cluster', 'node'],
  ['serving_id', 'manifest_cluster', 'manifest_node', 'stream_format', 'transcoder_type'],
  ['transcode_mode', 'origin_dc', 'vod_cdn_origin', 'vod_cdn_region', 'video_codec', 'muted'],
  ['airplay_active', 'hidden', 'in_background', 'mobile_connection_type', 'player', 'chat_visible'],
  ['chat_visibility_status', 'content_classification_label_set', 'is_corvale_player', 'is_corvale_ui'],
  ['logged_in', 'login', 'user_id', 'nimbo', 'is_following', 'consent_comscore_ok', 'device_type'],
  ['device_manufacturer', 'device_model', 'device_software', 'device_os_version', 'system_version'],
  ['app_version', 'app_build', 'adv_id', 'user_agent', 'app_window_width', 'app_window_height'],
  ['orientation', 'url', 'pip_active', 'low_power_mode', 'battery_percent', 'volume'],
  ['prennic_session_id', 'video_session_id', 'vod_timestamp', 'feed_session_id', 'feed_focus_id'],
  ['item_tracking_id', 'item_position', 'row_name', 'game', 'game_id', 'partner', 'encrypted'],
  ['broadcaster_software'],
);

/** Point-in-time properties, which a resumed view must not copy from the first one. */
export const MUST_RESAMPLE_VIDEO_PLAY_PROPERTIES: ReadonlySet<string> = new Set(RESAMPLED);

/** Properties that "video-play" leaves out, because they have events of their own. */
export const ROUTED_AWAY_VIDEO_PLAY_PROPERTIES: ReadonlySet<string> = new Set([
  ...['freeform_tag_stream', 'freeform_tag_filter', 'freeform_tag_display', 'freeform_tag_set'],
  ...['tag_stream_set', 'tag_filter_set', 'tag_set', 'costream_organizer_channel_id'],
  ...['costream_organizer_broadcast_id', 'costream_ccu', 'idfa', 'minutes_logged', 'seconds_offset'],
  ...['buffer_empty_count', 'buffer_session_id'],
]);

/**
 * Values under these names are copied from the first view's template unless a later source
 * replaces them. The load times at the end survive only when hasFreshLoad is set.
 */
const LASTING = listNames(
  // What is played, and who plays it.
  ['channel', 'channel_id', 'broadcast_id', 'content', 'content_mode', 'live', 'vod_id', 'vod_type'],
  ['dvr_vod_id', 'clip_id', 'clip_slug', 'clip_asset_id', 'clip_asset_type', 'is_clip_featured'],
  ['comments_enabled', 'backend', 'backend_version', 'core_version', 'playback_mode'],
  // How the viewer came to it, and where it is shown.
  ['autoplayed', 'medium', 'location', 'screen_name', 'search_query_id', 'search_session_id'],
  ['row_position', 'discovery_surface', 'raid_id', 'player_size_mode', 'fullscreen'],
  // How long the first load took.
  ['time_to_master_playlist_ready', 'time_to_variant_playlist_ready', 'time_to_first_frame'],
);

/** Everything that "video-play" may carry. A property that is missing here never arrives. */
export const VIDEO_PLAY_PROPERTY_NAMES: ReadonlySet<string> = new Set([...RESAMPLED, ...LASTING]);

/**
 * Built from the two lists, so a property name that is in neither of them fails to compile in the
 * object literals returned below.
 */
export type VideoPlayProperties = {
  [Name in (typeof RESAMPLED | typeof LASTING)[number]]?: unknown;
};

const isLoadTiming = (name: string) => name === 'time_since_load_start' || name.startsWith('time_to_');

/**
 * Turns NaN and the infinities into undefined, which does not reach the event; 0 passes.
 */
const finite = (value: number | undefined) => (Number.isFinite(value) ? value : undefined);

/**
 * Drops undefined but keeps null, 0, false and empty text, so those can still reach the event.
 */
const keep = (properties: AnalyticsProperties, isKept: (name: string) => boolean): AnalyticsProperties =>
  Object.fromEntries(
    Object.entries(properties).filter(([name, value]) => value !== undefined && isKept(name)),
  );

/**
 * A routed-away name is left out even if the declared set contains it.
 */
export const filterDeclaredProperties = (
  properties: AnalyticsProperties,
  declared: ReadonlySet<string>,
): AnalyticsProperties =>
  keep(properties, (name) => declared.has(name) && !ROUTED_AWAY_VIDEO_PLAY_PROPERTIES.has(name));

/** The engine's properties without those that the envelope sets; the same object when it has none of them. */
export function withoutEnvelopeOwnedSdkKeys(properties: AnalyticsProperties): AnalyticsProperties {
  const owned = ['client_time', 'client_time_millis', 'batch_time', ...KAVEL_DEVICE_FIELD_KEYS];
  if (!owned.some((name) => Object.hasOwn(properties, name))) return properties;
  return Object.fromEntries(Object.entries(properties).filter(([name]) => !owned.includes(name)));
}

function snapshotProperties(
  snapshot: AnalyticsSnapshot | undefined,
  contentKind: ContentKind,
  clipVideoCodec: string | undefined,
): VideoPlayProperties {
  const clipCodec = contentKind === 'clip' ? clipVideoCodec : undefined;
  // Without a snapshot a clip can still report its codec, which comes from the caller.
  if (!snapshot) return { video_codec: clipCodec };
  const width = finite(snapshot.videoWidth);
  const height = finite(snapshot.videoHeight);
  // Volume 0 counts as muted even if the player says muted is false. With no muted flag and a
  // volume of 0.5, muted stays undefined instead of claiming sound.
  const isSilent = snapshot.muted === true || snapshot.volume === 0;
  // Width and height each fill two names. The aspect ratio is height over width, so 1920 by 1080
  // gives 0.5625, and it is left out for a width of 0.
  return {
    url: snapshot.url,
    prennic_session_id: snapshot.prennicSessionId,
    quality: snapshot.quality,
    current_bitrate: finite(snapshot.currentBitrate) ?? finite(snapshot.advertisedBitrate),
    average_bitrate: finite(snapshot.averageBitrate),
    video_buffer_size: finite(snapshot.videoBufferSize),
    vid_width: width,
    video_width: width,
    vid_height: height,
    video_height: height,
    aspect_ratio: width && width > 0 && height !== undefined ? height / width : undefined,
    low_latency: snapshot.lowLatency,
    video_codec: snapshot.videoCodec ?? clipCodec,
    muted: isSilent || (snapshot.muted === false ? false : undefined),
    volume: finite(snapshot.volume),
    vod_timestamp: contentKind === 'vod' ? finite(snapshot.vodTimestamp) : undefined,
  };
}

function powerProperties({ thermalState, lowPowerMode, batteryPercent }: PowerState): VideoPlayProperties {
  // Both ends are valid, so 0 and 100 are reported. A reading of -1 or NaN fails the range and is
  // left out.
  const isPercent = batteryPercent !== undefined && batteryPercent >= 0 && batteryPercent <= 100;
  return {
    thermal_state: thermalState,
    low_power_mode: lowPowerMode,
    battery_percent: isPercent ? batteryPercent : undefined,
  };
}

export function buildBackgroundFields(
  { originalPlaySessionId, timeSpentHiddenMs }: HiddenAttribution,
  { tracksHiddenTime }: Pick<VideoPlayPolicy, 'tracksHiddenTime'>,
): VideoPlayProperties {
  // Without tracking, even the original session id is withheld, so these fields do not show that
  // the event resumes another view.
  if (!tracksHiddenTime) return {};
  // Seconds are rounded down: 90,500 ms becomes 90 and 999 ms becomes 0. A missing time leaves its
  // key out, unlike a time of 0.
  return {
    from_app_foreground: true,
    ...(originalPlaySessionId !== undefined && { original_play_session_id: originalPlaySessionId }),
    ...(timeSpentHiddenMs !== undefined && { time_spent_hidden: Math.floor(timeSpentHiddenMs / 1000) }),
  };
}

export interface ResumeVideoPlayInput {
  /** The engine's properties of the first "video-play". */
  sdkTemplate?: AnalyticsProperties;
  /**
   * Used only if it occurred at or after resumePlayingAtMs, since older engine values describe the
   * view that ended.
   */
  latestSdkProperties?: { properties: AnalyticsProperties; occurredAtMs: number };
  /**
   * When absent it becomes NaN, against which no comparison holds, so latestSdkProperties is then
   * ignored altogether.
   */
  resumePlayingAtMs?: number;
  snapshot?: AnalyticsSnapshot;
  appProperties: AnalyticsProperties;
  powerState?: PowerState;
  request: Pick<ResumeRequest, 'playSessionId' | 'originalPlaySessionId' | 'timeSpentHiddenMs'>;
  policy: Pick<VideoPlayPolicy, 'tracksHiddenTime'>;
  contentKind: ContentKind;
  clipVideoCodec?: string;
  clientTimeMillis: number;
  declaredProperties: ReadonlySet<string>;
  /** Whether the stream was loaded again, so that the new load times belong to this view. */
  hasFreshLoad?: boolean;
}

/** Builds the "video-play" of a resumed view: what stays true of the first one, and current values for the rest. */
export function buildResumeVideoPlayProperties(input: ResumeVideoPlayInput): AnalyticsProperties {
  const { latestSdkProperties: latest, resumePlayingAtMs = Number.NaN, request } = input;
  const { powerState = getPowerStateSnapshot() } = input;
  const isWanted = (name: string) => input.hasFreshLoad || !isLoadTiming(name);
  // Order matters here. The request's session id comes after the engine's and the app's values, so
  // neither can put the old id back, and client_time_millis is last for the same reason. With
  // hidden time tracked, a request for minted-1 after p1 with 90,000 ms hidden gives
  // play_session_id minted-1, original_play_session_id p1 and time_spent_hidden 90.
  const properties = {
    ...keep(input.sdkTemplate ?? {}, (name) => !MUST_RESAMPLE_VIDEO_PLAY_PROPERTIES.has(name)),
    ...(latest && latest.occurredAtMs >= resumePlayingAtMs && withoutMissing(latest.properties)),
    ...withoutMissing(snapshotProperties(input.snapshot, input.contentKind, input.clipVideoCodec)),
    ...withoutMissing(input.appProperties),
    ...withoutMissing(powerProperties(powerState)),
    play_session_id: request.playSessionId,
    ...buildBackgroundFields(request, input.policy),
    client_time_millis: input.clientTimeMillis,
  };
  // Filtered after the merge, so the exclusions hold whichever source brought a name in.
  return filterDeclaredProperties(
    keep(properties, (name) => isWanted(name) && !ENVELOPE_OWNED.has(name)),
    input.declaredProperties,
  );
}

/** The stream's freeform tags as one string, or null without any. */
export const buildFreeformTagStream = (
  tags: readonly { name: string }[] | null | undefined,
): string | null => (tags?.length ? JSON.stringify(tags.map(({ name }) => name)) : null);

export const buildPlaySessionTagsProperties = (
  freeformTagStream: string | null,
  player: string,
  playSessionId: string | undefined,
): AnalyticsProperties => ({
  play_session_id: playSessionId ?? '',
  player,
  freeform_tag_stream: freeformTagStream ?? '',
  tag_stream_set: '[]',
  tag_filter_set: '[]',
  freeform_tag_filter: null,
  freeform_tag_display: null,
});

export const buildCostreamingVideoPlayProperties = (
  channelId: string | undefined,
  broadcastId: string | undefined,
  organizerChannelId: string,
  organizerBroadcastId: string,
): AnalyticsProperties => ({
  channel_id: channelId ?? '',
  broadcast_id: broadcastId ?? '',
  costream_organizer_channel_id: organizerChannelId,
  costream_organizer_broadcast_id: organizerBroadcastId,
});

export interface CompanionContext {
  playSessionId?: string;
  playerType: string;
  freeformTags?: readonly { name: string }[] | null;
  channelId?: string;
  broadcastId?: string;
  costreamOrganizer?: { channelId?: string; broadcastId?: string };
}

/** Tracks the events that accompany a counted view: the stream's tags and its collaborators. */
export function emitCountedViewCompanionEvents({
  track,
  context,
  reportError,
}: {
  track: AnalyticsClient['track'];
  context: CompanionContext;
  reportError?(error: unknown): void;
}): void {
  // Each event runs in its own attempt, so an error thrown while one is built or tracked does not
  // keep back the other. Without reportError the error goes no further.
  const attempt = (run: () => void) => {
    try {
      run();
    } catch (error) {
      reportError?.(error);
    }
  };
  const { playSessionId, playerType, freeformTags, channelId, broadcastId, costreamOrganizer } = context;
  attempt(() => {
    // Tags named a and b become the text ["a","b"]. An empty or missing list gives null, which is
    // sent as empty text.
    const tags = buildFreeformTagStream(freeformTags);
    track('play_session_tags', buildPlaySessionTagsProperties(tags, playerType, playSessionId));
  });
  const { channelId: organizerId, broadcastId: organizerBroadcastId } = costreamOrganizer ?? {};
  // Empty ids count as missing. The attempt to track the tags event has already been made by now.
  if (!organizerId || !organizerBroadcastId) return;
  attempt(() =>
    track(
      'costreaming_video_play',
      buildCostreamingVideoPlayProperties(channelId, broadcastId, organizerId, organizerBroadcastId),
    ),
  );
}
