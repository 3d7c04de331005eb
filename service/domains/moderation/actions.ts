/*
 * Carries out moderation actions once the caller has decided they are allowed; nothing here checks
 * permissions. An action typically changes the room's state, says so in chat where chat must show
 * it, tells the person concerned on their own topic and then the channel's moderators on theirs.
 * The moderators' push and the mod logs stay in step because the push is built around the id of
 * the entry just recorded.
 */
import { chatRoomsUser, modLog } from '#app/pubsub/topics';
import { ban, deleteMessage } from '../../chat/commands';
import type { ServiceContext } from '../../part';
import type { Ban, WorldUser } from '../../world';
import { type Act, recordAction } from './history';
import { addWarning, removeWarning, type Warning } from './warnings';

/** Pushes an entry of the mod log to everybody who moderates the channel. */
function tellModerators(
  { world, publish }: ServiceContext,
  action: string,
  { user, channel, by }: Act,
  ...args: string[]
): void {
  // The history leaves the login out, the push puts it first: a timeout is recorded with "600",
  // "spam" and pushed with "mira", "600", "spam".
  const data = {
    id: recordAction(world, action, { user, channel, by }, args),
    moderation_action: action,
    args: [user.login, ...args],
    created_by: by?.login,
    created_by_user_id: by?.id,
    target_user_id: user.id,
    target_user_login: user.login,
  };
  for (const id of new Set([channel.id, ...world.roomOf(channel.id).moderators])) {
    publish(modLog(id, channel.id), { type: 'moderation_action', data });
  }
}

/** Pushes the action to the person concerned. */
function tellUser(
  { publish }: ServiceContext,
  action: string,
  { user, channel }: Act,
  more: Record<string, unknown> = {},
): void {
  const data = {
    action,
    target_id: user.id,
    channel_id: channel.id,
    id: `${user.id}-${channel.id}`,
    ...more,
  };
  publish(chatRoomsUser(user.id), { type: 'user_moderation_action', data });
}

/** Bans a user; with `seconds` it is a timeout. */
export function banUser(
  service: ServiceContext,
  act: Act,
  seconds: number | undefined,
  reason: string,
): void {
  service.sayInChat(act.channel.login, ban(service.world, act.user, act.channel, seconds, reason));
  // A timeout of 600 seconds is pushed as 600000 milliseconds, a ban as 0.
  tellUser(service, seconds ? 'timeout' : 'ban', act, { reason, expires_in_ms: (seconds ?? 0) * 1000 });
  if (seconds) tellModerators(service, 'timeout', act, String(seconds), reason);
  else tellModerators(service, 'ban', act, reason);
}

/** Lifts a ban or a timeout and returns it, or null if there was none. */
export function unbanUser(service: ServiceContext, act: Act): Ban | null {
  const { bans } = service.world.roomOf(act.channel.id);
  // Expiry isn't looked at, so a timeout that has run out but is still in the map is lifted and
  // returned too.
  const strike = bans.get(act.user.id);
  if (!strike) return null;
  bans.delete(act.user.id);
  // Only a timeout has an expiry, so this tells which of the two was lifted.
  const action = strike.expiresAt ? 'untimeout' : 'unban';
  tellUser(service, action, act);
  tellModerators(service, action, act);
  return strike;
}

/** Warns a user, who can't chat until they acknowledge the warning. */
export function warnUser(service: ServiceContext, act: Act, reason: string, rules: string[]): Warning {
  // Stored before the pushes, so a client that reacts by asking for its warning finds it.
  const warning = addWarning(service.world, act.user, act.channel.id, { reason, chatRulesCited: rules });
  tellUser(service, 'warn', act, { reason, chat_rules_cited: rules });
  tellModerators(service, 'warn', act, reason);
  return warning;
}

export function acknowledgeWarning(service: ServiceContext, user: WorldUser, channel: WorldUser): void {
  // Without a warning to remove nothing is recorded or pushed, so a repeated call leaves no second
  // entry.
  if (!removeWarning(service.world, user, channel.id)) return;
  // Recorded directly rather than through `tellModerators`: it shows in the mod logs, but
  // moderators get no push.
  recordAction(service.world, 'acknowledge_warning', { user, channel, by: user });
  tellUser(service, 'acknowledge_warning', { user, channel, by: user });
}

export function removeMessage(
  service: ServiceContext,
  channel: WorldUser,
  id: string,
  by: WorldUser | null,
): void {
  const { world } = service;
  const { archive, messages } = world.roomOf(channel.id);
  const archived = archive.find((said) => said.id === id);
  // The app asks again after a lost response.
  if (archived?.deletedAt) return;
  // This mark is what stops a repeated call above, before it could announce the deletion twice.
  if (archived) archived.deletedAt = new Date(world.now()).toISOString();
  // The archived copy is preferred, then the live one. An id found in neither leaves the fields
  // empty, and the deletion is still said in chat.
  const { login = '', text = '', userId = '' } = archived ?? messages.find((said) => said.id === id) ?? {};
  service.sayInChat(channel.login, deleteMessage(world, channel, id, login, text));
  // Moderators are told only if the author is a known user, as the push has to name one.
  const user = world.users.get(userId);
  if (user) tellModerators(service, 'delete', { user, channel, by }, text, id);
}
