import { perWorld, type World, type WorldUser } from '../../world';

interface StreamSession {
  startedAt: string;
  endedAt: string | null;
}

/** The streams that ended since the world was made, by channel id. */
const endedOf = perWorld(() => new Map<string, StreamSession[]>());

export function recordEndedStreams(world: World): void {
  // The listener runs once the stream is gone, so its start has to be noted before.
  const starts = new Map(world.liveChannels().map(({ id, stream }) => [id, stream?.createdAt]));
  world.onStreamChange(({ id, stream }, change) => {
    if (change === 'up') starts.set(id, stream?.createdAt);
    const startedAt = starts.get(id);
    if (change !== 'down' || !startedAt) return;
    const ended = endedOf(world);
    ended.set(id, [...(ended.get(id) ?? []), { startedAt, endedAt: new Date(world.now()).toISOString() }]);
  });
}

/** A channel's streams, the latest first: the present one, those that ended here, and its past broadcasts. */
export function sessionsOf(world: World, channel: WorldUser): StreamSession[] {
  const recorded = [...world.videos.values()]
    .filter(({ owner, broadcastType }) => owner === channel && broadcastType === 'ARCHIVE')
    .map(({ recordedAt, lengthSeconds }) => ({
      startedAt: String(recordedAt),
      endedAt: new Date(Date.parse(String(recordedAt)) + lengthSeconds * 1000).toISOString(),
    }));
  const present = channel.stream ? [{ startedAt: channel.stream.createdAt, endedAt: null }] : [];
  // A stream and its recording are one session.
  const sessions = [...recorded, ...(endedOf(world).get(channel.id) ?? []), ...present];
  const byStart = new Map<string, StreamSession>(sessions.map((session) => [session.startedAt, session]));
  return [...byStart.values()].sort((a, b) => b.startedAt.localeCompare(a.startedAt));
}
