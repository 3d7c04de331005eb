import { randomUUID } from 'node:crypto';
import { perWorld, type World, type WorldUser } from '../../world';

/** Who acts against whom, and where. */
export interface Act {
  user: WorldUser;
  channel: WorldUser;
  by: WorldUser | null;
}

export interface RecordedAction extends Act {
  id: string;
  /** The action's name, such as "ban", "timeout" or "delete". */
  action: string;
  /** What follows the login in the moderators' push: seconds, a reason, a message's text and id. */
  args: string[];
  timestamp: string;
}

const historyOf = perWorld((): RecordedAction[] => []);

/** Keeps an action for the mod logs, and returns its id. */
export function recordAction(
  world: World,
  action: string,
  act: Act,
  args: string[] = [],
  at = world.now(),
): string {
  const id = randomUUID();
  historyOf(world).push({ ...act, id, action, args, timestamp: new Date(at).toISOString() });
  return id;
}

/** What was done to a user in a channel, in the order of recording. */
export const actionsAgainst = (world: World, user: WorldUser, channel: WorldUser): RecordedAction[] =>
  historyOf(world).filter((done) => done.user === user && done.channel === channel);

/** A channel's moderation actions, newest first. */
export const actionsIn = (world: World, channel: WorldUser): RecordedAction[] =>
  historyOf(world)
    .filter((done) => done.channel === channel)
    .sort((a, b) => a.timestamp.localeCompare(b.timestamp))
    .reverse();
