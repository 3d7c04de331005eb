import type { Domain } from '../../part';
import { perWorld, requireChannel, requireUser, type World, type WorldUser } from '../../world';

const HOUR = 3_600_000;

interface Streak {
  channel: WorldUser;
  value: number;
  /** The stream that interrupted the streak. */
  missed?: { broadcastId: string; isRecovered: boolean };
}

/** By viewer id. */
const streaksByViewer = perWorld(() => new Map<string, Streak[]>());
const streaksOf = (world: World, viewer: WorldUser | null) =>
  streaksByViewer(world).get(viewer?.id ?? '') ?? [];

/** Names the broadcast that a channel's clips were cut from. */
const lastBroadcastOf = (channel: WorldUser) => `broadcast-${channel.id}01`;

function seed(world: World): void {
  for (const clip of world.clips.values()) clip.broadcast = { id: lastBroadcastOf(clip.broadcaster) };
  const sable = requireChannel(world, 'sable');
  streaksByViewer(world).set(requireUser(world, 'me').id, [
    { channel: requireChannel(world, 'orla'), value: 4 },
    { channel: requireChannel(world, 'marlow'), value: 12 },
    { channel: sable, value: 5, missed: { broadcastId: lastBroadcastOf(sable), isRecovered: false } },
  ]);
}

function missedStreamOf(world: World, { channel, missed }: Streak) {
  if (!missed) return [];
  const inHours = (hours: number) => new Date(world.now() + hours * HOUR).toISOString();
  return {
    channel,
    broadcastIdentifiers: [{ id: missed.broadcastId }],
    startedAt: inHours(-22),
    endedAt: inHours(-19),
    state: missed.isRecovered ? 'RECOVERED' : 'SUSPENDED',
    expiresAt: missed.isRecovered ? null : inHours(5),
  };
}

export const watchStreaks: Domain = {
  title: 'Watch streaks',
  seed,
  resolvers: {
    Query: {
      batchGetWatchStreaks: (_source, _args, { world, viewer }) => streaksOf(world, viewer),
      suspendedWatchStreaks: (_source, _args, { world, viewer }) =>
        streaksOf(world, viewer).flatMap((streak) => missedStreamOf(world, streak)),
    },
  },
  beforePlay: {
    'streak-recovered'({ viewer, channel }, { world }) {
      const missed = streaksOf(world, viewer).find((streak) => streak.channel === channel)?.missed;
      if (missed) missed.isRecovered = true;
    },
  },
  flags: { pemmaro_ws_indicators: 'treatment' },
  thingsToTry: [
    {
      title: 'Watch streaks in the feed',
      hint: 'Orla’s card shows a streak. On Clips, find one of Sable’s, then play "streak-recovered" for sable on /service.',
    },
  ],
};
