/*
 * Turns moderation commands into changes to a channel's room and into the protocol lines that
 * announce them. `setModes` looks a command up in a table, merges the resulting modes into the
 * room that the world holds and returns the lines; `ban` stores its entry in the same room.
 * Clearing the chat and deleting a message store nothing here, they just build a line. Nothing is
 * sent from here either: the caller has to deliver the returned strings.
 */
import type { ChatRoom, World, WorldUser } from '../world';
import { noticeLine, roomStateLine, serverLine } from './lines';

type Modes = ChatRoom['modes'];

interface ModeCommand {
  notice: string;
  text: string;
  modes(argument: string): Partial<Modes>;
}

const DEFAULT_SLOW_SECONDS = 30;
const UNIT_SECONDS: Record<string, number> = { s: 1, m: 60, h: 3_600, d: 86_400, w: 604_800, mo: 2_592_000 };
/**
 * `mo` has to come before the single letters, or "2mo" would match as 2 `m` with the "o" swallowed
 * by `[a-z]*`, which gives 120 seconds instead of 5,184,000.
 */
const DURATION_PART = /(\d+)\s*(mo|[smhdw])[a-z]*\s*/gi;

/** Reads "1m30s" or "2 hours" as seconds, and a plain number in units of `unitSeconds`. NaN for anything else. */
export function readSeconds(text: string, unitSeconds: number): number {
  const typed = text.trim();
  // An empty text passes this test too and gives 0, because `Number('')` is 0.
  if (/^\d*$/.test(typed)) return Number(typed) * unitSeconds;
  if (typed.replace(DURATION_PART, '') !== '') return Number.NaN;
  return [...typed.matchAll(DURATION_PART)].reduce(
    (seconds, [, count, unit = '']) => seconds + Number(count) * (UNIT_SECONDS[unit.toLowerCase()] ?? 0),
    0,
  );
}

/** The chat protocol's own names for commands. */
const ALIASES = new Map([
  ['r9kbeta', 'uniquechat'],
  ['r9kbetaoff', 'uniquechatoff'],
]);

const MODE_COMMANDS = new Map<string, ModeCommand>([
  [
    'slow',
    {
      notice: 'slow_on',
      text: 'Slow mode is on.',
      // `||` sends 0 and NaN alike to the default, so "", "0" and "abc" all give 30 seconds.
      modes: (argument) => ({ slow: readSeconds(argument, 1) || DEFAULT_SLOW_SECONDS }),
    },
  ],
  ['slowoff', { notice: 'slow_off', text: 'Slow mode is off.', modes: () => ({ slow: 0 }) }],
  [
    'followers',
    {
      notice: 'followers_on',
      text: 'Only followers may chat.',
      // A plain number counts as minutes: "10" becomes 600 seconds and then 10. Parts of a minute
      // are dropped, so "90s" gives 1. Unreadable text gives 0, which still differs from the -1 of
      // `followersoff`.
      modes: (argument) => ({ followersOnly: Math.floor(readSeconds(argument, 60) / 60) || 0 }),
    },
  ],
  [
    'followersoff',
    { notice: 'followers_off', text: 'Everybody may chat again.', modes: () => ({ followersOnly: -1 }) },
  ],
  [
    'subscribers',
    { notice: 'subs_on', text: 'Only subscribers may chat.', modes: () => ({ subscribersOnly: true }) },
  ],
  [
    'subscribersoff',
    { notice: 'subs_off', text: 'Everybody may chat again.', modes: () => ({ subscribersOnly: false }) },
  ],
  [
    'emoteonly',
    { notice: 'emote_only_on', text: 'Only emotes may be sent.', modes: () => ({ emoteOnly: true }) },
  ],
  [
    'emoteonlyoff',
    { notice: 'emote_only_off', text: 'Words are welcome again.', modes: () => ({ emoteOnly: false }) },
  ],
  [
    'uniquechat',
    { notice: 'r9k_on', text: 'Everything may be said only once.', modes: () => ({ uniqueChat: true }) },
  ],
  [
    'uniquechatoff',
    { notice: 'r9k_off', text: 'Repeats are fine again.', modes: () => ({ uniqueChat: false }) },
  ],
]);

/** Sets room modes and announces them: first the notice, then the room state. */
export function setModes(world: World, channel: WorldUser, command: string, argument = ''): string[] | null {
  const found = MODE_COMMANDS.get(ALIASES.get(command) ?? command);
  if (!found) return null;
  const modes = found.modes(argument);
  // Merging leaves the other modes as they were, and the state line below carries just this
  // change.
  Object.assign(world.roomOf(channel.id).modes, modes);
  return [noticeLine(channel.login, found.notice, found.text), roomStateLine(channel.login, modes)];
}

export const clearChat = (world: World, channel: WorldUser): string =>
  serverLine('CLEARCHAT', channel.login, { 'vmx-sent-ts': world.now() });

/** Bans a user; with `seconds` it is a timeout. */
export function ban(
  world: World,
  user: WorldUser,
  channel: WorldUser,
  seconds?: number,
  reason = '',
): string {
  const now = world.now();
  // Keyed by user, so a new ban or timeout replaces the one before it.
  world.roomOf(channel.id).bans.set(user.id, {
    id: `ban-${user.id}-${now}`,
    createdAt: new Date(now).toISOString(),
    expiresAt: seconds === undefined ? null : new Date(now + seconds * 1000).toISOString(),
    reason,
  });
  const tags = { 'ban-duration': seconds, 'target-user-id': user.id, 'vmx-sent-ts': now };
  return serverLine('CLEARCHAT', channel.login, tags, user.login);
}

export const deleteMessage = (
  world: World,
  channel: WorldUser,
  id: string,
  login: string,
  text: string,
): string =>
  serverLine('CLEARMSG', channel.login, { login, 'target-msg-id': id, 'vmx-sent-ts': world.now() }, text);

export function listModerators(world: World, channel: WorldUser): string {
  const moderators = [...world.roomOf(channel.id).moderators].flatMap(
    (id) => world.users.get(id)?.login ?? [],
  );
  return moderators.length > 0
    ? noticeLine(channel.login, 'room_mods', `The moderators of this channel are: ${moderators.join(', ')}`)
    : noticeLine(channel.login, 'no_mods', 'This channel has no moderators.');
}
