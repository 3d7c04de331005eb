import { perWorld, type World, type WorldUser } from '../../world';
import { startBadgeCampaign } from '../drops';

export const TOP_SIZE = 10;

/** Scores by user id. Of two equal scores, the one entered first ranks higher. */
export type Scores = Map<string, number>;

export interface ChannelBoards {
  timePeriod: 'DAY' | 'WEEK';
  gifts: Scores;
  zibs: Scores;
  /** This month's subscription points, for a channel in the Velpar programme. */
  velparPoints?: number;
}

/** Leaderboards by channel id. A channel without an entry has its leaderboards off. */
export const boardsOf = perWorld(() => new Map<string, ChannelBoards>());

export const boardId = (channel: { id: string }, kind: 'gifts' | 'zibs' | 'clips' | 'supporters'): string =>
  `${channel.id}-${kind}`;

export const rankingOf = (scores: Scores) =>
  [...scores].sort(([, a], [, b]) => b - a).map(([userId, score], at) => ({ userId, score, rank: at + 1 }));

function crowdScores(world: World, skip: number, scores: number[]): Scores {
  const crowd = world.chatters().slice(skip);
  return new Map(scores.flatMap((score, at) => (crowd[at] ? [[crowd[at].id, score] as const] : [])));
}

/** Full weekly boards on which "me" is the 14th gifter, a Velpar goal and a badge campaign. */
export function openBusyBoards(world: World, channel: WorldUser): void {
  const gifts = crowdScores(world, 4, [52, 26, 15, 11, 9, 7, 6, 5, 5, 4, 4, 3, 3]);
  const me = world.userByLogin('me');
  if (me) gifts.set(me.id, 2);
  const zibs = crowdScores(world, 18, [12_500, 4300, 1500, 900, 500, 250]);
  boardsOf(world).set(channel.id, { timePeriod: 'WEEK', gifts, zibs, velparPoints: 64 });
  startBadgeCampaign(world, channel, 3).gifts = crowdScores(world, 5, [12, 8, 5, 3, 1]);
}

/** Daily boards with two gifters and no cheers. */
export function openQuietBoards(world: World, channel: WorldUser): void {
  const gifts = crowdScores(world, 9, [3, 1]);
  boardsOf(world).set(channel.id, { timePeriod: 'DAY', gifts, zibs: new Map() });
}
