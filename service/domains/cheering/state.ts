import { perWorld, type World, type WorldUser } from '../../world';

export interface Minimums {
  cheerMinimumZibs: number;
  emoteMinimumZibs: number;
}

export const cheeringOf = perWorld(() => ({
  minimums: new Map<string, Minimums>(),
  /** The Zibs that a viewer has cheered in a channel, by both ids. */
  totals: new Map<string, number>(),
  /** The transaction ids that have been charged, each behind its viewer's id. */
  booked: new Set<string>(),
}));

export const minimumsOf = (world: World, channel: WorldUser): Minimums =>
  cheeringOf(world).minimums.get(channel.id) ?? { cheerMinimumZibs: 1, emoteMinimumZibs: 1 };

export const totalOf = (world: World, viewer: WorldUser, channel: WorldUser): number =>
  cheeringOf(world).totals.get(`${viewer.id}:${channel.id}`) ?? 0;

export const takesCheers = (channel: WorldUser): boolean => channel.login !== 'plain_jane';

export const GLOBAL_PREFIXES = ['Cheer', 'Hooray', 'Spark'];

/** Partners have a cheermote of their own. */
export const ownPrefixesOf = ({ isPartner, login }: WorldUser): string[] =>
  isPartner ? [login.replace(/\W|_|\d/g, '')] : [];

/** Reads a word such as "Cheer100" as a cheermote of the channel, or returns null. */
export function readCheermote(word: string, channel: WorldUser) {
  const token = new RegExp(`^(${[...GLOBAL_PREFIXES, ...ownPrefixesOf(channel)].join('|')})(\\d+)$`, 'i');
  const [, prefix = '', amount] = token.exec(word) ?? [];
  return Number(amount) > 0 ? { prefix, zibsAmount: Number(amount) } : null;
}
