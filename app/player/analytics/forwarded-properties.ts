/*
 * Builds the properties that go out with a player event by merging what the engine reported, what
 * the tracking store knows and what the app's config supplies. `buildForwardedProperties` reads
 * the store and calls the config's getters anew for each event, so values are as fresh as the
 * event. `trackAnonymousVideoPlay` then takes such a finished set and sends a much smaller event
 * from it. Nothing here keeps state between calls.
 */
import { type AnalyticsClient, type AnalyticsProperties, clock } from '#app/platform';
import { withoutMissing } from '#app/telemetry';
import type { ClipRendition } from '../address';
import { knownAdvertisingId } from '../ads/identifiers';
import { getBatteryPercent } from './power-state';
import {
  buildPlayerTrackingProps,
  FEED_PLAYER_TYPE,
  type PlayerTrackingStore,
  THEATRE_PLAYER_TYPE_BGA,
} from './tracking-store';
import {
  type ContentKind,
  type VideoPlayProperties,
  withoutEnvelopeOwnedSdkKeys,
} from './video-play-properties';

/** The `player_size_mode` that events carry when the player's size isn't measured. */
export const PLAYER_SIZE_MODE_UNKNOWN = 'unknown';

/**
 * Without a presentation, the size mode is "unknown", `pip_active` is false and no location is
 * set.
 */
export interface PlayerPresentation {
  playerSizeMode: string;
  pipActive: boolean;
  location?: string;
}

type ValueOrGetter = boolean | (() => boolean | undefined);

/** Analytics data that the app has and the engine lacks. Getters are called for each event. */
export interface PlayerAnalyticsConfig {
  track: AnalyticsClient['track'];
  trackingStore: PlayerTrackingStore;
  /** The kind of content that plays; "live" by default. */
  contentKind?: ContentKind;
  /**
   * Sent only when the content kind is "vod".
   */
  vodId?: string;
  /** The type of past broadcast, in lower case. */
  vodType?: string;
  /**
   * Unlike the slug, the asset id and type are sent for whatever kind of content they are given
   * with.
   */
  clipAssetId?: string;
  clipAssetType?: string;
  /**
   * Fills both `clip_id` and `clip_slug`, for clips only.
   */
  clipSlug?: string;
  isClipFeatured?: boolean;
  commentsEnabled?: boolean;
  presentation?: PlayerPresentation;
  /**
   * Not called for "video-play".
   */
  getActiveAdCreativeId?(): string | undefined;
  /** Whether playback began without a tap. */
  autoplayed?: ValueOrGetter;
  isCorvalePlayer?: ValueOrGetter;
  /**
   * Takes the value of `isCorvalePlayer` when omitted.
   */
  isCorvaleUi?: ValueOrGetter;
  /** Where the viewer came from. */
  medium?: string;
  /**
   * The content kind is sent when this is omitted.
   */
  content?: string;
  searchQueryId?: string;
  searchSessionId?: string;
  /**
   * The presentation's location is sent when this is omitted.
   */
  screenName?: string;
  originalPlaySessionId?: string;
  raidId?: string;
  getChatVisibility?(): string | undefined;
  getIsFullscreen?(): boolean | undefined;
  getFromAppForeground?(): boolean | undefined;
  getContentClassificationLabelSet?(): unknown;
  /**
   * The store's `isEncrypted` is used when this is absent or returns undefined.
   */
  getEncrypted?(): boolean | undefined;
  getAirplayActive?(): boolean | undefined;
  getAverageBitrate?(): number | undefined;
  /**
   * Called only for live content.
   */
  getDvrVodId?(): string | undefined;
  /** Returns the properties of the feed item that plays. */
  getFeedAttribution?(): AnalyticsProperties | undefined;
  rendition?: Pick<ClipRendition, 'width' | 'height'> & { codecs?: string | null };
  getBatteryPercent?(): number | undefined;
  /**
   * Replaces the platform's clock in `nowOf`.
   */
  nowMs?(): number;
  /** The names of the properties that "video-play" may carry. */
  declaredVideoPlayProperties?: ReadonlySet<string>;
}

/**
 * Anything but true counts as false, including a getter that returns undefined, so these flags are
 * sent with every event.
 */
const read = (value: ValueOrGetter | undefined): boolean =>
  (typeof value === 'function' ? value() : value) === true;

/** An event's properties: the engine's, overridden by the player's identity, then by the app's. */
export function buildForwardedProperties(
  config: PlayerAnalyticsConfig,
  eventName: string,
  engineProperties: AnalyticsProperties,
  playSessionId: string | undefined,
  occurredAtMs?: number,
): AnalyticsProperties {
  // The kind decides which fields apply. A "vod" without a `vodType` gets `vod_type` "archive", a
  // clip gets "clip", and live content gets none from here.
  const { contentKind = 'live', presentation, rendition, isCorvalePlayer } = config;
  const { playerSizeMode = PLAYER_SIZE_MODE_UNKNOWN, pipActive = false, location } = presentation ?? {};
  const isClip = contentKind === 'clip';
  const isVod = contentKind === 'vod';
  // Read once, so that the identity and the partner, following and encryption values come from the
  // same state.
  const tracked = config.trackingStore.get();
  // Later spreads win. Missing values are removed before the merge, because an undefined `medium`,
  // for example, would otherwise erase the engine's. The feed attribution overrides the other app
  // values, and the `playSessionId` argument overrides every earlier id; when it is undefined, the
  // earlier id stays.
  return {
    ...withoutEnvelopeOwnedSdkKeys(engineProperties),
    ...buildPlayerTrackingProps(tracked),
    ...withoutMissing<VideoPlayProperties & { ad_creative_id?: string }>({
      client_time_millis: Number.isFinite(occurredAtMs) ? occurredAtMs : undefined,
      content_mode: contentKind,
      live: contentKind === 'live',
      content: config.content ?? contentKind,
      medium: config.medium,
      location,
      screen_name: config.screenName ?? location,
      player_size_mode: playerSizeMode,
      pip_active: pipActive,
      fullscreen: config.getIsFullscreen?.(),
      autoplayed: read(config.autoplayed),
      is_corvale_player: read(isCorvalePlayer),
      is_corvale_ui: read(config.isCorvaleUi ?? isCorvalePlayer),
      vod_id: isVod ? config.vodId : undefined,
      vod_type: isClip ? 'clip' : isVod ? (config.vodType ?? 'archive') : undefined,
      dvr_vod_id: contentKind === 'live' ? config.getDvrVodId?.() : undefined,
      clip_id: isClip ? config.clipSlug : undefined,
      clip_slug: isClip ? config.clipSlug : undefined,
      clip_asset_id: config.clipAssetId,
      clip_asset_type: config.clipAssetType,
      is_clip_featured: isClip ? config.isClipFeatured : undefined,
      comments_enabled: isClip ? config.commentsEnabled : undefined,
      vid_width: rendition?.width ?? undefined,
      vid_height: rendition?.height ?? undefined,
      partner: tracked.isPartner,
      is_following: tracked.isFollowing,
      encrypted: config.getEncrypted?.() ?? tracked.isEncrypted,
      search_query_id: config.searchQueryId,
      search_session_id: config.searchSessionId,
      original_play_session_id: config.originalPlaySessionId,
      raid_id: config.raidId,
      chat_visibility_status: config.getChatVisibility?.(),
      content_classification_label_set: config.getContentClassificationLabelSet?.(),
      airplay_active: config.getAirplayActive?.(),
      from_app_foreground: config.getFromAppForeground?.(),
      average_bitrate: config.getAverageBitrate?.(),
      battery_percent: (config.getBatteryPercent ?? getBatteryPercent)(),
      // An ad counts for what happens while it plays, not for the view.
      ad_creative_id: eventName === 'video-play' ? undefined : config.getActiveAdCreativeId?.(),
      ...config.getFeedAttribution?.(),
    }),
    ...(playSessionId !== undefined && { play_session_id: playSessionId }),
  };
}

/** Tracks the anonymous counterpart of "video-play". Previews and audio-only playback are excluded. */
export function trackAnonymousVideoPlay(
  track: AnalyticsClient['track'],
  properties: AnalyticsProperties,
): void {
  const { channel, channel_id, play_session_id, player, game, vod_type } = properties;
  // The player type comes from the merged properties, so it has to be in the store or the engine's
  // event for this exclusion to work.
  if (vod_type === 'clip' || player === FEED_PLAYER_TYPE || player === THEATRE_PLAYER_TYPE_BGA) return;
  const names = [channel, channel_id, play_session_id];
  // The channel's name and id and the session id must all be strings, and the channel id must not
  // be empty; otherwise nothing is sent. A missing game or player is sent as an empty string
  // instead.
  if (names.some((name) => typeof name !== 'string') || channel_id === '') return;
  // The key is left out entirely when no advertising id is known.
  const idfa = knownAdvertisingId();
  track('video_play_anon', {
    channel,
    channel_id,
    game: typeof game === 'string' ? game : '',
    play_session_id,
    player: typeof player === 'string' ? player : '',
    ...(idfa && { idfa }),
  });
}

export const nowOf = ({ nowMs }: PlayerAnalyticsConfig): number => nowMs?.() ?? clock().now();
