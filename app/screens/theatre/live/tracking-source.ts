import type { TheatreChannel, TheatreTrackingSource } from '#app/theatre-session';
import type { EntryGame, PreloadedTracking } from '#app/theatre-session/entry';

interface TrackingSourceFacts {
  /** Whether the gates come from the host's preload, because the channel's own response is missing or unusable. */
  usingPreload: boolean;
  preloadedTracking: PreloadedTracking | null;
  preloadedChannelId?: string;
  /** The category from which the viewer opened the channel. */
  entryGame: EntryGame;
  isEncrypted: boolean | null;
  channel: TheatreChannel | null;
}

/** The stream's analytics fields, from whichever source has them now. */
export function resolveTheatreTrackingSource(facts: TrackingSourceFacts): TheatreTrackingSource {
  const { preloadedTracking: preloaded, entryGame, channel } = facts;
  const isEncrypted = facts.isEncrypted ?? undefined;
  if (facts.usingPreload && preloaded) {
    const { gameName, gameId, ...tracking } = preloaded;
    return {
      ...tracking,
      channelId: facts.preloadedChannelId,
      game: gameName ?? entryGame.game ?? undefined,
      gameId: gameId ?? entryGame.gameId ?? undefined,
      isEncrypted,
    };
  }
  const stream = channel?.stream;
  const game = stream?.game ?? channel?.broadcastSettings?.game;
  const organizer = stream?.costreamDetails?.organizer;
  return {
    channelId: channel?.id,
    streamId: stream?.id,
    game: game?.name ?? entryGame.game ?? undefined,
    gameId: game?.id ?? entryGame.gameId ?? undefined,
    isPartner: channel?.roles?.isPartner ?? undefined,
    broadcasterSoftware: stream?.broadcasterSoftware ?? undefined,
    isEncrypted,
    isFollowing: Boolean(channel?.self?.follower?.followedAt),
    freeformTags: stream?.freeformTags?.flatMap(({ name }) => (name ? { name } : [])),
    costreamOrganizerChannelId: organizer?.id,
    costreamOrganizerBroadcastId: organizer?.stream?.id,
  };
}
