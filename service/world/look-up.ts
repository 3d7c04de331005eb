import type { World, WorldUser } from './types';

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
