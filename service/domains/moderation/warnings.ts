import { perWorld, type World, type WorldUser } from '../../world';

export interface Warning {
  id: string;
  createdAt: string;
  reason: string;
  chatRulesCited: string[];
}

const warningsOf = perWorld(() => new Map<string, Warning>());

/** The warning that a user has yet to acknowledge in a channel. */
export const warningOf = (world: World, user: WorldUser, channelId: string): Warning | undefined =>
  warningsOf(world).get(`${user.id}-${channelId}`);

export function addWarning(
  world: World,
  user: WorldUser,
  channelId: string,
  text: Pick<Warning, 'reason' | 'chatRulesCited'>,
): Warning {
  const id = `${user.id}-${channelId}`;
  const warning = { id, createdAt: new Date(world.now()).toISOString(), ...text };
  warningsOf(world).set(id, warning);
  return warning;
}

export const removeWarning = (world: World, user: WorldUser, channelId: string): boolean =>
  warningsOf(world).delete(`${user.id}-${channelId}`);
