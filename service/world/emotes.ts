import { perWorld } from './per-world';
import type { World, WorldEmote, WorldUser } from './types';

/** The id of the emotes that a subscription of this tier adds. */
export const emoteSetId = ({ id }: { id: string }, tier = '1000'): string => `${id}-${tier}`;

/** The ids of the emotes that each user has won, by the user's id. */
const wonEmotesOf = perWorld(() => new Map<string, Set<string>>());

export function grantEmote(world: World, user: WorldUser, emoteId: string): void {
  const won = wonEmotesOf(world);
  won.set(user.id, (won.get(user.id) ?? new Set<string>()).add(emoteId));
}

/** The modifier codes that a user may apply to a set's emotes, by the ids of both. */
const modifiersOf = perWorld(() => new Map<string, readonly string[]>());

/** Lets a user modify the emotes that every subscriber of a channel has. */
export function grantEmoteModifiers(
  world: World,
  user: WorldUser,
  channel: WorldUser,
  codes: readonly string[],
): void {
  modifiersOf(world).set(`${user.id}:${emoteSetId(channel)}`, codes);
}

export const modifierCodesOf = (
  world: World,
  user: WorldUser | null,
  { setID }: WorldEmote,
): readonly string[] => modifiersOf(world).get(`${user?.id}:${setID}`) ?? [];

/**
 * The emotes that somebody may use: everybody's, their subscriptions', their own, and those they have won. In a
 * channel that they follow, its follower emotes too.
 */
export function usableEmotesOf(world: World, user: WorldUser | null, channel?: WorldUser): WorldEmote[] {
  const channelIds = user ? [...(world.subscriptions.get(user.id)?.keys() ?? []), user.id] : [];
  const followedIds = user && channel && world.follows.get(user.id)?.has(channel.id) ? [channel.id] : [];
  const localSetIds = [...new Set([...channelIds, ...followedIds])].map((id) => `local-${id}`);
  const setIds = ['0', ...channelIds.map((id) => emoteSetId({ id })), ...localSetIds];
  const won = user && wonEmotesOf(world).get(user.id);
  return [
    ...setIds.flatMap((id) => world.emotes.filter(({ setID }) => setID === id)),
    ...(won ? world.emotes.filter(({ id }) => won.has(id)) : []),
  ];
}
