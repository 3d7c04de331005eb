import { randomUUID } from 'node:crypto';
import { perWorld, type World, type WorldUser } from '../../world';

const HOUR = 3_600_000;
const MILESTONES = [3, 5, 7, 10];
const LATER_MILESTONE_STEP = 5;

export interface Streak {
  channel: WorldUser;
  value: number;
  /** The milestone's id, which changes with each count. */
  milestoneId: string;
  isShared: boolean;
  /** The stream that interrupted the streak. */
  missed?: { broadcastId: string; missedAt: number; isRecovered: boolean };
}

/** Streaks by viewer id, then by channel id. */
const streaksByViewer = perWorld(() => new Map<string, Map<string, Streak>>());

export const streaksOf = (world: World, viewer: WorldUser | null): Streak[] => [
  ...(streaksByViewer(world)
    .get(viewer?.id ?? '')
    ?.values() ?? []),
];

export const streakOf = (world: World, viewer: WorldUser | null, channel: WorldUser) =>
  streaksOf(world, viewer).find((streak) => streak.channel.id === channel.id);

/** Replaces a viewer's streak in a channel by an active one. */
export function setStreak(world: World, viewer: WorldUser, channel: WorldUser, value: number): Streak {
  const streak = { channel, value, milestoneId: randomUUID(), isShared: false };
  const all = streaksByViewer(world);
  all.set(viewer.id, new Map(all.get(viewer.id)).set(channel.id, streak));
  return streak;
}

/** The first milestone that a count has not passed. */
export const thresholdOf = (value: number): number =>
  MILESTONES.find((count) => count >= value) ??
  Math.ceil(value / LATER_MILESTONE_STEP) * LATER_MILESTONE_STEP;

export const bonusOf = (value: number): number => (thresholdOf(value) === MILESTONES[0] ? 350 : 450);

export function shareStatusOf({ value, isShared }: Streak) {
  if (isShared) return 'SHARED';
  return value === thresholdOf(value) ? 'CAN_SHARE' : 'CAN_NOT_SHARE';
}

export function missedStreamsOf({ channel, missed }: Streak) {
  if (!missed) return [];
  const inHours = (hours: number) => new Date(missed.missedAt + hours * HOUR).toISOString();
  return [
    {
      channel,
      broadcastIdentifiers: [{ id: missed.broadcastId }],
      startedAt: inHours(-22),
      endedAt: inHours(-19),
      state: missed.isRecovered ? 'RECOVERED' : 'SUSPENDED',
      expiresAt: missed.isRecovered ? null : inHours(5),
    },
  ];
}
