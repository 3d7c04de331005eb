/** What ad events say about the channel. */
export interface TheatreAdChannelContext {
  login?: string;
  id?: string;
  gameName?: string;
  gameId?: string;
  partner?: boolean;
}

interface ChannelRecord {
  id?: string | null;
  stream?: { game?: { id?: string | null; displayName?: string | null } | null } | null;
  roles?: { isPartner?: boolean | null } | null;
}

/**
 * A `null` or missing value at any level becomes undefined, so a channel that hasn't loaded still
 * yields its `login`. A `partner` of false is kept, which tells it apart from an unknown one.
 */
export const buildTheatreAdChannelContext = (
  channel: ChannelRecord | null | undefined,
  login: string,
): TheatreAdChannelContext => ({
  login,
  id: channel?.id ?? undefined,
  gameName: channel?.stream?.game?.displayName ?? undefined,
  gameId: channel?.stream?.game?.id ?? undefined,
  partner: channel?.roles?.isPartner ?? undefined,
});
