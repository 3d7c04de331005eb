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
