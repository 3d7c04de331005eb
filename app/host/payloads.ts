/** Reads a host payload as an object; anything else becomes an empty one. */
export const asRecord = (payload: unknown): Readonly<Record<string, unknown>> =>
  typeof payload === 'object' && payload !== null ? (payload as Record<string, unknown>) : {};

export const asText = (value: unknown): string | undefined =>
  typeof value === 'string' && value !== '' ? value : undefined;

const FEED_TABS = ['following', 'live', 'clips'] as const;

/** A link into the feed. Fields without a value are left out. */
export interface FeedDeepLink {
  tab: (typeof FEED_TABS)[number];
  /** The clip to open. */
  clipSlug?: string;
  /** The clip that the feed's next request starts from. */
  seedClipSlug?: string;
  medium?: string;
  content?: string;
}

export function parseFeedDeepLinkPayload(payload: unknown): FeedDeepLink | undefined {
  const fields = asRecord(payload);
  const tab = FEED_TABS.find((name) => name === fields.tab);
  if (!tab) return undefined;
  const link: FeedDeepLink = { tab };
  for (const name of ['clipSlug', 'seedClipSlug', 'medium'] as const) {
    const text = asText(fields[name]);
    if (text) link[name] = text;
  }
  const content = asText(fields.content);
  if (link.medium && content) link.content = content;
  return link;
}

/** Whether a surface that the host presents can be seen, and how the viewer came to it. */
export interface HostSurfaceState {
  visible: boolean;
  medium?: string;
  fromDeeplink: boolean;
}

export function parseSurfaceState(payload: unknown): HostSurfaceState | undefined {
  const { visible, medium, fromDeeplink } = asRecord(payload);
  if (typeof visible !== 'boolean') return undefined;
  const known = asText(medium);
  return { visible, ...(known && { medium: known }), fromDeeplink: fromDeeplink === true };
}

export interface ChannelProfileHostState extends HostSurfaceState {
  profileSurfaceID: string;
}

export function parseChannelProfileState(payload: unknown): ChannelProfileHostState | undefined {
  const state = parseSurfaceState(payload);
  const { profileSurfaceID } = asRecord(payload);
  return state && typeof profileSurfaceID === 'string' ? { profileSurfaceID, ...state } : undefined;
}

const PRESENTATIONS = ['fullScreen', 'miniPlayer', 'pictureInPicture'] as const;

/** How the host shows the theatre. */
export type TheatrePresentation = (typeof PRESENTATIONS)[number];

export const asTheatrePresentation = (value: unknown): TheatrePresentation | undefined =>
  PRESENTATIONS.find((known) => known === value);

const MINIMIZE_TARGETS = ['miniPlayer', 'pictureInPicture'] as const;
const MINIMIZE_OUTCOMES = ['completed', 'cancelled', 'failed'] as const;

export interface TheatreMinimizeOutcome {
  target: (typeof MINIMIZE_TARGETS)[number];
  outcome: (typeof MINIMIZE_OUTCOMES)[number];
}

export function parseMinimizeOutcome(payload: unknown): TheatreMinimizeOutcome | undefined {
  const record = asRecord(payload);
  const target = MINIMIZE_TARGETS.find((known) => known === record.target);
  const outcome = MINIMIZE_OUTCOMES.find((known) => known === record.outcome);
  return target && outcome && { target, outcome };
}

export type ScreenOrientation = 'portrait' | 'landscape';

export interface SystemNotificationsState {
  /** Whether the phone lets the app show notifications. */
  systemEnabled: boolean;
  /** The viewer's choice in the host's own settings. True if there is none, also before the phone has a push token. */
  pushEnabled: boolean;
}

/**
 * "connecting" also while the connection is interrupted, as on a weak Wi-Fi or on the return to the app. The phone then stays
 * silent until another state says how that ended.
 */
export type CastState = 'noDevicesAvailable' | 'notConnected' | 'connecting' | 'connected';

/** A button of the system's media controls. */
export type RemoteCommand = 'play' | 'pause' | 'stop' | 'togglePlayPause';

/**
 * "entering" begins before iOS puts the app in the background, and "inactive" once the window has gone. In the background without
 * a window, the app changes to sound alone, and the window would open without a picture.
 */
export type PictureInPictureState = 'inactive' | 'entering' | 'active' | (string & {});

/** An analytics event of a stream that plays on in picture-in-picture after its theatre has closed. */
export interface DetachedAnalyticsEvent {
  /** Increases with each picture-in-picture window. */
  generation: number;
  playSessionId: string;
  /** The latest argument of `setAnalyticsContext`. */
  context: Record<string, unknown>;
  name: string;
  properties: Record<string, unknown>;
  /** In epoch milliseconds. */
  occurredAtMs?: number;
}

/** A follow or unfollow that happened outside the surface. */
export interface FollowChange {
  viewerId: string;
  channelId: string;
  /** Distinguishes successive changes of a channel; compared by identity. */
  revision: unknown;
}
