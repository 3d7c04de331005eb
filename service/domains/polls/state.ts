import type { Poll } from '../../push/payloads';
import { perWorld, type World, type WorldUser } from '../../world';

export interface Vote {
  id: string;
  user: WorldUser;
  choiceId: string;
  /** The points that the vote cost; 0 for the free vote. */
  points: number;
}

export interface ChannelPoll extends Poll {
  channel: WorldUser;
  /** The votes of viewers. The crowd's count only in the totals. */
  votes: Vote[];
}

/** Each channel's viewable poll, by channel id. */
export const pollsOf = perWorld(() => new Map<string, ChannelPoll>());

export const pollById = (world: World, id: string): ChannelPoll | undefined =>
  [...pollsOf(world).values()].find((poll) => poll.id === id);

export const votesBy = (poll: ChannelPoll, user: WorldUser): Vote[] =>
  poll.votes.filter((vote) => vote.user.id === user.id);

export const pointsIn = (votes: readonly Vote[]): number =>
  votes.reduce((sum, { points }) => sum + points, 0);

export function remainingMsOf(world: World, poll: Poll): number {
  const leftMs = Date.parse(poll.startedAt) + poll.durationSeconds * 1000 - world.now();
  return poll.status === 'ACTIVE' ? Math.max(0, Math.min(leftMs, poll.remainingDurationMilliseconds)) : 0;
}
