/*
 * Parses the lines that concern a room as a whole: NOTICE, CLEARCHAT, CLEARMSG and ROOMSTATE. Each
 * parser returns null for a command that isn't its own, so a line can be offered to them in turn.
 * Room modes reach the chat in two ways: parseNoticeLine maps known notice ids to mode lines, and
 * roomStateModeChanges compares two states from parseRoomState. Both build their lines with
 * modeLine, which gives them the same shape.
 */
import type {
  ChatLineBase,
  ChatModerationEvent,
  ChatRoomState,
  RoomModeLine,
  RoomModsLine,
  ServerNoticeLine,
} from '../events';
import { lineText } from './chat-message';
import { channelName, type ParsedIrcLine } from './line';
import { flagTag, numberTag, textTag } from './tags';

/** The id, time and channel of a line, and where a shared chat has it from. */
export const lineBase = ({ tags, params }: ParsedIrcLine): ChatLineBase => ({
  id: textTag(tags, 'id'),
  vmxSentTs: numberTag(tags, 'vmx-sent-ts'),
  channel: channelName(params[0]),
  sourceRoomID: tags.get('source-room-id') || undefined,
});

/** Notices that announce a room mode. The mode's duration comes in the following ROOMSTATE. */
const MODE_NOTICES = new Map<string, Pick<RoomModeLine, 'type' | 'enabled'>>([
  ['slow_on', { type: 'slowmode', enabled: true }],
  ['slow_off', { type: 'slowmode', enabled: false }],
  ['emote_only_on', { type: 'emoteonlymode', enabled: true }],
  ['emote_only_off', { type: 'emoteonlymode', enabled: false }],
  ['followers_on', { type: 'followeronlymode', enabled: true }],
  ['followers_on_zero', { type: 'followeronlymode', enabled: true }],
  ['followers_off', { type: 'followeronlymode', enabled: false }],
  ['subs_on', { type: 'subonlymode', enabled: true }],
  ['subs_off', { type: 'subonlymode', enabled: false }],
  ['r9k_on', { type: 'r9kmode', enabled: true }],
  ['r9k_off', { type: 'r9kmode', enabled: false }],
]);

/**
 * Only slow mode and follower-only mode have a length, so the others leave the field out. A notice
 * carries no duration, so its line gets the default of 0.
 */
function modeLine({ type, enabled }: Pick<RoomModeLine, 'type' | 'enabled'>, base: ChatLineBase, length = 0) {
  return type === 'slowmode' || type === 'followeronlymode'
    ? { type, ...base, enabled, length }
    : { type, ...base, enabled };
}

/** Reads the logins from a notice such as "The moderators of this channel are: ada, Ben". */
function moderatorLogins(text: string): string[] {
  // Without a colon there is no list, and the result is empty. The example above gives "ada" and
  // "ben".
  const colon = text.indexOf(':');
  const logins = colon < 0 ? [] : text.slice(colon + 1).split(',');
  return logins.map((login) => login.trim().toLowerCase()).filter((login) => login !== '');
}

/**
 * Known mode ids are tried first, then the moderator lists; any other id, even an empty one,
 * becomes a plain notice. Null therefore means only that the command was a different one.
 */
export function parseNoticeLine(line: ParsedIrcLine): RoomModeLine | RoomModsLine | ServerNoticeLine | null {
  if (line.command !== 'NOTICE') return null;
  const base = lineBase(line);
  const noticeId = textTag(line.tags, 'msg-id');
  const body = lineText(line);
  const mode = MODE_NOTICES.get(noticeId);
  if (mode) return modeLine(mode, base);
  if (noticeId === 'room_mods' || noticeId === 'no_mods') {
    return { type: 'roommods', ...base, moderatorLogins: moderatorLogins(body) };
  }
  return { type: 'notice', ...base, noticeId, body };
}

/** Parses CLEARCHAT and CLEARMSG. A deletion without a target must not clear the whole chat. */
export function parseModerationEvent({ command, tags, params }: ParsedIrcLine): ChatModerationEvent | null {
  const channel = channelName(params[0]);
  if (command === 'CLEARMSG') {
    const targetMsgId = tags.get('target-msg-id');
    const userLogin = textTag(tags, 'login').toLowerCase();
    return targetMsgId ? { kind: 'delete', channel, targetMsgId, userLogin } : null;
  }
  if (command !== 'CLEARCHAT') return null;
  // The second parameter names the user whose messages go. Without it the event clears the whole
  // channel, so this check must come before the ban and timeout cases.
  const userLogin = (params[1] ?? '').trim().toLowerCase();
  const sentTs = numberTag(tags, 'vmx-sent-ts');
  if (userLogin === '') return { kind: 'clear', channel, sentTs };
  // A missing or empty duration means a permanent ban. The tag is tested as text, so "600" gives a
  // timeout of 600 seconds and even "0" counts as a timeout.
  if (!tags.get('ban-duration')) return { kind: 'ban', channel, userLogin, sentTs };
  return { kind: 'timeout', channel, userLogin, durationSeconds: numberTag(tags, 'ban-duration'), sentTs };
}

/**
 * Sets only the fields whose tags are present. An absent field stays undefined, meaning that the
 * line says nothing about that mode, which is different from false.
 */
export function parseRoomState({ command, tags, params }: ParsedIrcLine): ChatRoomState | null {
  if (command !== 'ROOMSTATE') return null;
  const state: ChatRoomState = { channel: channelName(params[0]) };
  if (tags.has('emote-only')) state.emoteOnly = flagTag(tags, 'emote-only');
  if (tags.has('r9k')) state.r9k = flagTag(tags, 'r9k');
  if (tags.has('subs-only')) state.subsOnly = flagTag(tags, 'subs-only');
  if (tags.has('slow')) {
    // The mode follows from the duration: 30 is on, while 0 or a negative number is off with a
    // duration of 0.
    state.slowModeDuration = Math.max(0, numberTag(tags, 'slow'));
    state.slowMode = state.slowModeDuration > 0;
  }
  if (tags.has('followers-only')) {
    // -1 is off; 0 is on and admits any follower.
    const minutes = numberTag(tags, 'followers-only', -1);
    // The marker -1 doesn't leave this function: 10 gives on with 10 minutes, 0 gives on with 0,
    // and -1 gives off with 0.
    state.followersOnly = minutes !== -1;
    state.followersOnlyRequirement = state.followersOnly ? minutes : 0;
  }
  return state;
}

/** One line for each room mode that changed. The first snapshot yields none. */
export function roomStateModeChanges(
  previous: ChatRoomState | null,
  next: ChatRoomState,
  base: ChatLineBase,
): RoomModeLine[] {
  if (!previous) return [];
  const lines: RoomModeLine[] = [];
  const compare = (
    type: RoomModeLine['type'],
    [before, now]: (boolean | undefined)[],
    [lengthBefore = 0, length = 0]: (number | undefined)[] = [],
  ) => {
    // A mode that next doesn't mention yields no line. A new length counts as a change even if the
    // mode stays on: slow mode going from 30 to 60 yields a line with length 60. A mode unknown in
    // previous but set in next counts as changed too, even when it is false, so previous should
    // hold all that is known so far.
    if (now === undefined || (now === before && length === lengthBefore)) return;
    // Each line copies the same base, so lines from one comparison share their id and can't be
    // told apart by it.
    lines.push(modeLine({ type, enabled: now }, base, length));
  };
  // The order of these calls is the order of the lines. The first three modes pass no lengths, so
  // both default to 0 and only the flags are compared.
  compare('emoteonlymode', [previous.emoteOnly, next.emoteOnly]);
  compare('subonlymode', [previous.subsOnly, next.subsOnly]);
  compare('r9kmode', [previous.r9k, next.r9k]);
  compare('slowmode', [previous.slowMode, next.slowMode], [previous.slowModeDuration, next.slowModeDuration]);
  compare(
    'followeronlymode',
    [previous.followersOnly, next.followersOnly],
    [previous.followersOnlyRequirement, next.followersOnlyRequirement],
  );
  return lines;
}
