import type { World, WorldClip, WorldGame, WorldStream, WorldUser } from './types';

/** The user that a control's input names. Throws for an unknown login. */
export function requireUser(world: World, login: unknown): WorldUser {
  const user = world.userByLogin(String(login));
  if (!user) throw new Error(`Nobody is called "${login}"`);
  return user;
}

/** The channel that a control's input names. Throws for a login that never streams. */
export function requireChannel(world: World, login: unknown): WorldUser {
  const channel = world.userByLogin(String(login));
  if (!channel?.broadcastSettings) throw new Error(`No channel "${login}"`);
  return channel;
}

export const liveStreams = (world: World): WorldStream[] =>
  world.liveChannels().flatMap(({ stream }) => stream ?? []);

export const clipBySlug = (world: World, slug: string | undefined): WorldClip | undefined =>
  [...world.clips.values()].find((clip) => clip.slug === slug);

export const gameBySlug = (world: World, slug: string | undefined): WorldGame | undefined =>
  [...world.games.values()].find((game) => game.slug === slug);

/** The category that a control's input names. Throws for an unknown slug. */
export function requireGame(world: World, slug: unknown): WorldGame {
  const game = gameBySlug(world, String(slug));
  if (!game) throw new Error(`No category "${slug}"`);
  return game;
}
