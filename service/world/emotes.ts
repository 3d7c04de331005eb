import { perWorld } from './per-world';
import type { World, WorldEmote, WorldUser } from './types';

/** The ids of the emotes that each user has won, by the user's id. */
const wonEmotesOf = perWorld(() => new Map<string, Set<string>>());

export function grantEmote(world: World, user: WorldUser, emoteId: string): void {
  const won = wonEmotesOf(world);
  won.set(user.id, new Set(won.get(user.id)).add(emoteId));
}

/** The emotes that somebody may use: everybody's, their subscriptions', their own, and those they have won. */
export function usableEmotesOf(world: World, user: WorldUser | null): WorldEmote[] {
  const setIds = ['0', ...(user ? [...(world.subscriptions.get(user.id)?.keys() ?? []), user.id] : [])];
  const won = user && wonEmotesOf(world).get(user.id);
  return [
    ...setIds.flatMap((id) => world.emotes.filter(({ setID }) => setID === id)),
    ...(won ? world.emotes.filter(({ id }) => won.has(id)) : []),
  ];
}
