/*
 * Decodes what moderators do and what it means for the channel, the target and the moderation log.
 * readAction decodes the common moderation_action message once, then separate parsers choose the
 * actions they handle and interpret the positional arguments, whose meaning depends on the action.
 * Many topics share one prefix, so a single message can produce a value in several of them and
 * null in the rest. The last part rebuilds the text of messages held by VodeDer, along with the
 * positions of flagged passages and emotes.
 */
import { isRecord, parseTimeOrZero } from '#app/platform';
import { factTopic, pushTopic, viewerInChannelTopic } from './push-topic';
import {
  asRecord,
  asText,
  choice,
  filledText,
  flag,
  from,
  id,
  inside,
  isPositive,
  jsonBoolean,
  jsonNumber,
  jsonText,
  listOf,
  type MessageOf,
  map,
  maybe,
  message,
  need,
  only,
  type Parser,
  readString,
  shape,
  text,
  toText,
  type WireRecord,
  when,
} from './wire';

/**
 * The StrikeAction type, the log's user actions and the viewer's own moderation messages all build
 * on this list, so an added value is accepted in each of them at once.
 */
const STRIKE_ACTIONS = ['ban', 'unban', 'timeout', 'untimeout', 'warn', 'acknowledge_warning'] as const;
type StrikeAction = (typeof STRIKE_ACTIONS)[number];

/**
 * Narrows a plain string to one of the listed literals without a cast, by returning the list's own
 * element. The match is exact, so 'Ban' gives null against 'ban'.
 */
const oneOf = <const T extends string>(values: readonly T[], value: string): T | null =>
  values.find((known) => known === value) ?? null;

// What moderators do in a channel. One message serves several readers, and this is the only place that decodes it.

const readAction = only(
  'moderation_action',
  shape(
    from('data', {
      id: text('id'),
      action: text('moderation_action'),
      /** The arguments of the moderator's command, usually a login first. Null stands for a missing one. */
      args: ({ args }): (string | null)[] =>
        Array.isArray(args) ? args.map((arg) => (arg === null ? null : toText(arg))) : [],
      moderatorLogin: text('created_by'),
      moderatorUserID: text('created_by_user_id'),
      targetUserID: text('target_user_id'),
      targetUserLogin: text('target_user_login'),
    }),
  ),
);

/**
 * The optional fields go with one action each: durationSeconds with a timeout and targetMessageID
 * with a delete. Either may be missing even then, if the command had no such argument.
 */
export interface ChatModerationAction {
  /** Only what takes lines away: the store marks every line that an action names as deleted. */
  actionType: 'ban' | 'timeout' | 'delete';
  moderatorLogin: string;
  moderatorUserID: string;
  targetLogin: string;
  durationSeconds?: string;
  targetMessageID?: string;
}

/**
 * Arguments are read by position. A timeout with ['Viewer1', '600', 'spam'] gives targetLogin
 * 'viewer1' and durationSeconds '600'. For a delete the third argument is the message id. The
 * login is lowercased for comparison, and a missing one becomes an empty string.
 */
export const parseChatModerationAction: Parser<ChatModerationAction> = (payload) => {
  const sent = readAction(payload);
  const actionType = sent && oneOf(['ban', 'timeout', 'delete'], sent.action);
  // A non-null actionType implies that the payload was decoded, so sent can be used below. An
  // action that names no moderator is refused as well.
  if (!actionType || sent.moderatorLogin === '') return null;
  const [target, second, third] = sent.args;
  return {
    actionType,
    moderatorLogin: sent.moderatorLogin,
    moderatorUserID: sent.moderatorUserID,
    targetLogin: (target ?? '').toLowerCase(),
    ...(actionType === 'timeout' && typeof second === 'string' && { durationSeconds: second }),
    ...(actionType === 'delete' && typeof third === 'string' && { targetMessageID: third }),
  };
};

/**
 * Narrow on kind first: a targeted delete carries the message body, while a self-status carries
 * the strike with its duration and reason.
 */
export type SelfModerationStatus =
  | { kind: 'targeted-delete'; messageBody: string; targetUserID: string }
  | {
      kind: 'self-status';
      action: StrikeAction;
      durationSeconds: number | null;
      reason: string | null;
      targetUserID: string;
    };

export const parseSelfModerationStatus: Parser<SelfModerationStatus> = (payload) => {
  const sent = readAction(payload);
  if (!sent) return null;
  const { targetUserID, args } = sent;
  // This must come before the strike check, as delete_notification is no strike and would be
  // refused there. Its first argument is the message text, where strikes have a login.
  if (sent.action === 'delete_notification') {
    return { kind: 'targeted-delete', messageBody: args[0] ?? '', targetUserID };
  }
  const action = oneOf(STRIKE_ACTIONS, sent.action);
  if (!action) return null;
  const isTimeout = action === 'timeout';
  // NaN stands for no duration and becomes null in the result. The reason's position shifts with
  // the action: ['viewer1', '600', 'spam'] for a timeout gives 600 and 'spam', while ['viewer1',
  // 'spam'] for a ban gives null and 'spam'. An empty reason also becomes null.
  const seconds = isTimeout ? Number.parseInt(args[1] ?? '', 10) : Number.NaN;
  return {
    kind: 'self-status',
    action,
    durationSeconds: Number.isNaN(seconds) ? null : seconds,
    reason: args[isTimeout ? 2 : 1] || null,
    targetUserID,
  };
};

/**
 * In args, missing arguments are empty strings and not nulls, so positions still match the
 * original command.
 */
export interface StrikeStatusMessage {
  actionType: StrikeAction;
  id: string;
  targetUserID: string;
  targetLogin: string;
  moderatorLogin: string;
  moderatorUserID: string;
  args: string[];
}

/**
 * Requires a target user id, which the notice parser below does not. The login comes from the
 * message's own field first and from the first argument otherwise, with its case unchanged.
 */
const parseStrikeStatus: Parser<StrikeStatusMessage> = (payload) => {
  const sent = readAction(payload);
  const actionType = sent && oneOf(STRIKE_ACTIONS, sent.action);
  if (!actionType || sent.targetUserID === '') return null;
  const args = sent.args.map((arg) => arg ?? '');
  return {
    actionType,
    id: sent.id,
    targetUserID: sent.targetUserID,
    targetLogin: sent.targetUserLogin || (args[0] ?? ''),
    moderatorLogin: sent.moderatorLogin,
    moderatorUserID: sent.moderatorUserID,
    args,
  };
};

/**
 * An absent reason differs from an empty one. Bans and warnings have a reason even if it is '', a
 * timeout has one only if the argument was sent, and the other strikes have none.
 */
export interface ModerationActionNotice {
  actionType: StrikeAction;
  targetUserID: string;
  moderatorLogin: string;
  moderatorUserID: string;
  targetLogin: string;
  reason?: string;
  durationSeconds?: string;
}

export const parseModerationActionNotice: Parser<ModerationActionNotice> = (payload) => {
  const sent = readAction(payload);
  const actionType = sent && oneOf(STRIKE_ACTIONS, sent.action);
  if (!actionType) return null;
  const [target, second, third] = sent.args;
  const notice: ModerationActionNotice = {
    actionType,
    targetUserID: sent.targetUserID,
    moderatorLogin: sent.moderatorLogin,
    moderatorUserID: sent.moderatorUserID,
    targetLogin: (sent.targetUserLogin || (target ?? '')).toLowerCase(),
  };
  if (actionType === 'ban' || actionType === 'warn') notice.reason = second ?? '';
  if (actionType === 'timeout') {
    if (typeof third === 'string') notice.reason = third;
    // A missing duration turns into Number('') = 0, which is not positive, so the field is left
    // out. Writing the number back normalises it: '0600' becomes '600'.
    const seconds = Number(second ?? '');
    if (isPositive(seconds)) notice.durationSeconds = String(seconds);
  }
  return notice;
};

// The log of a channel's moderators

export interface ModLogEntry {
  /**
   * Changes to terms and room modes are logged at channel level, with no target. Role changes and
   * actions on a person are logged at user level.
   */
  level: 'channel' | 'user';
  action: string;
  moderatorLogin: string;
  targetLogin: string;
  targetUserID: string;
  args: string[];
  duration: string;
  reason: string;
}

const TERM_ACTIONS = [
  'add_blocked_term',
  'delete_blocked_term',
  'add_permitted_term',
  'delete_permitted_term',
];
const ROLE_ACTIONS = ['mod', 'unmod', 'leadmod', 'unleadmod'];
/** The actions on the whole room. The chat commands that cause them have the same names. */
export const ROOM_MODE_ACTIONS: readonly string[] = [
  'clear',
  'emoteonly',
  'emoteonlyoff',
  'followers',
  'followersoff',
  'subscribers',
  'subscribersoff',
  'slow',
  'slowoff',
  'uniquechat',
  'uniquechatoff',
];
/**
 * Promotions such as mod and unmod are deliberately not in this list: they reach the log through
 * parseRoleAction, from another message type. A moderation_action outside this list and the room
 * modes is not logged.
 */
const USER_ACTIONS = [
  ...STRIKE_ACTIONS,
  'delete',
  'vip',
  'unvip',
  'monitor',
  'unmonitor',
  'restrict',
  'unrestrict',
];

/**
 * Fills in the blanks so that log entries have every field. The given values are spread last and
 * win, even if one is explicitly undefined, so leave a field out to keep its default.
 */
const entry = (given: Partial<ModLogEntry> & Pick<ModLogEntry, 'level' | 'action'>): ModLogEntry => ({
  moderatorLogin: '',
  targetLogin: '',
  targetUserID: '',
  args: [],
  duration: '',
  reason: '',
  ...given,
});

/**
 * The term becomes the entry's only argument, so the log can treat it like the arguments of a
 * command.
 */
const parseTermAction = only(
  'channel_terms_action',
  map(
    shape(
      from('data', {
        action: need(choice(TERM_ACTIONS, 'type')),
        moderatorLogin: text('requester_login'),
        term: text('text'),
      }),
    ),
    ({ term, ...given }) => entry({ level: 'channel', args: [term], ...given }),
  ),
);

/**
 * The action is taken from the payload and not from the event name, since two event names have to
 * cover four role actions.
 */
const parseRoleAction = only(
  ['moderator_added', 'moderator_removed'],
  map(
    shape(
      from('data', {
        action: need(choice(ROLE_ACTIONS, 'moderation_action')),
        moderatorLogin: text('created_by'),
        targetLogin: id('target_user_login'),
        targetUserID: text('target_user_id'),
      }),
    ),
    (given) => entry({ level: 'user', ...given }),
  ),
);

/**
 * The first argument, the target, is skipped. A timeout with ['viewer1', '600', 'spam'] gives
 * duration '600' and reason 'spam'. Missing arguments default to empty strings, so a plain vip
 * command gives two blanks.
 */
function durationAndReason(action: string, [, second = '', third = '']: readonly string[]) {
  // The arguments of a delete are the message's text and id.
  if (action === 'delete') return { duration: '', reason: '' };
  // These have no duration, so the second argument is already the reason. Falling through would
  // show the reason as a duration.
  if (action === 'ban' || action === 'warn') return { duration: '', reason: second };
  return { duration: second, reason: third };
}

const parseLoggedAction: Parser<ModLogEntry> = (payload) => {
  const sent = readAction(payload);
  if (!sent) return null;
  const { action, moderatorLogin, targetUserID } = sent;
  const args = sent.args.map((arg) => arg ?? '');
  // Room modes are handled first because their arguments name no target. A slow command with
  // ['30'] keeps '30' in args only and leaves the target blank.
  if (ROOM_MODE_ACTIONS.includes(action)) return entry({ level: 'channel', action, moderatorLogin, args });
  if (!USER_ACTIONS.includes(action)) return null;
  // The login typed in the command wins here and the message's own field is the fallback, the
  // reverse of parseStrikeStatus.
  return entry({
    level: 'user',
    action,
    moderatorLogin,
    targetLogin: args[0] || sent.targetUserLogin,
    targetUserID,
    args,
    ...durationAndReason(action, args),
  });
};

/**
 * The three parsers look for different message types, so a later one runs only when the earlier
 * ones gave null.
 */
export const parseModLogEntry: Parser<ModLogEntry> = (payload) =>
  parseTermAction(payload) ?? parseRoleAction(payload) ?? parseLoggedAction(payload);

// The viewer's own role

const parseSelfRoleChange = message(
  ['moderator_added', 'moderator_removed', 'vip_added', 'vip_removed'],
  from('data', { targetUserID: id('target_user_id') }),
);

/**
 * The same event is also read by parseSelfRoleChange. This reader adds who made the change.
 */
const parseModeratorAdded = message(
  'moderator_added',
  from('data', { targetUserID: id('target_user_id'), createdBy: text('created_by') }),
);

/**
 * Readers with different results share this prefix and filter for themselves. One
 * 'moderator_added' message can therefore reach the log, the role change and the moderatorAdded
 * listeners together.
 */
const ACTIONS = 'moderation-actions-v1.';
export const moderationActionsStrikeStatus = factTopic(viewerInChannelTopic(ACTIONS, parseStrikeStatus));
export const chatModerationActions = viewerInChannelTopic(ACTIONS, parseChatModerationAction);
export const selfModerationStatus = viewerInChannelTopic(ACTIONS, parseSelfModerationStatus);
export const moderationActionNotices = viewerInChannelTopic(ACTIONS, parseModerationActionNotice);
export const modLog = viewerInChannelTopic(ACTIONS, parseModLogEntry);
export const selfRoleChange = factTopic(viewerInChannelTopic(ACTIONS, parseSelfRoleChange));
export const moderatorAdded = viewerInChannelTopic(ACTIONS, parseModeratorAdded);

// What moderators did to the viewer, in all channels

const parseUserModerationAction = message(
  'user_moderation_action',
  from('data', {
    action: need(choice(STRIKE_ACTIONS, 'action')),
    targetID: id('target_id'),
    channelID: id('channel_id'),
    expiresInMs: jsonNumber('expires_in_ms'),
    reason: jsonText('reason'),
    chatRulesCited: inside('chat_rules_cited', listOf(asText)),
    strikeID: jsonText('id'),
  }),
);

/**
 * The expiry here is a number of milliseconds, while the durations parsed from command arguments
 * are in seconds. Convert before comparing them.
 */
export type UserModerationAction = MessageOf<typeof parseUserModerationAction>;
export const chatRoomsUser = factTopic(pushTopic('chatrooms-user-v1.', parseUserModerationAction));

/**
 * Builds the same reader for two message types. The const type parameter keeps the literal name,
 * so each topic's message has its own exact type.
 */
const consequence = <const T extends string>(type: T) =>
  message(type, {
    kind: need(choice(['CHAT', 'STREAMING'], 'data.consequence_type')),
    expiresAt: maybe(filledText('data.expires_at')),
  });

export const userFLCIssued = factTopic(pushTopic('user-flc-v1.', consequence('user-flc-update')));
export const channelFLCIssued = factTopic(pushTopic('channel-flc-v1.', consequence('channel-flc-update')));

export const parseUnbanRequestUpdate = only(
  'update_unban_request',
  shape(
    from('data', {
      requestID: id('id'),
      status: need(choice(['PENDING', 'APPROVED', 'ACKNOWLEDGED', 'DENIED'], 'status')),
      resolverMessage: jsonText('resolver_message'),
    }),
  ),
);

export type UnbanRequestUpdate = MessageOf<typeof parseUnbanRequestUpdate>;
export const unbanRequestUpdates = factTopic(
  viewerInChannelTopic('unban-requests-v1.', parseUnbanRequestUpdate),
);

/**
 * False is a meaningful value here: it reports that the mode is off, so consumers must not treat
 * it as missing.
 */
export const parseShieldModeUpdate = message('UPDATE_CHANNEL_MODERATION_MODE', {
  isActive: need(jsonBoolean('data.is_shield_mode_active')),
});

export const shieldMode = factTopic(pushTopic('shield-mode-v1.', parseShieldModeUpdate));

// Messages that VodeDer holds

const heldStatus = (data: WireRecord) =>
  oneOf(['ALLOWED', 'DENIED', 'EXPIRED'], toText(data.status).toUpperCase()) ?? 'PENDING';

/**
 * Positions start at 0. Text of three code points that begins at 4 has start 4 and end 6, so add 1
 * to end before slicing, and slice by code point.
 */
export interface TextRange {
  start: number;
  /** The range's last position, inclusive. */
  end: number;
}

/** Joins a held message's fragments into its text, with the flagged ranges and emotes. Positions count code points. */
export function walkVodeDerFragments(fragments: unknown) {
  // The position runs separately from the body's length, because they drift apart after an emoji.
  // The fragments 'hi ' and '😀x' give the second range start 3 and end 4, although the body then
  // has a string length of 6.
  let body = '';
  let position = 0;
  const moderatedRanges: TextRange[] = [];
  const emotes: (TextRange & { id: string })[] = [];
  // Fragments that can't be read as a list count as none, which gives an empty body and no ranges.
  for (const fragment of listOf(asRecord)(fragments) ?? []) {
    const part = readString(fragment, 'text') ?? '';
    // Spreading a string splits it by code point, so an emoji stored as a surrogate pair counts
    // once. Using length directly would shift the ranges after it.
    const length = [...part].length;
    const range = { start: position, end: position + length - 1 };
    // An empty fragment would get an end one before its start, so it adds no range. A fragment can
    // be both flagged and an emote, and then appears in both lists.
    if (length > 0) {
      if (isRecord(fragment.vodeder)) moderatedRanges.push(range);
      const emoteID = isRecord(fragment.emoticon) && readString(fragment.emoticon, 'emoticonID');
      if (emoteID) emotes.push({ id: emoteID, ...range });
    }
    body += part;
    position += length;
  }
  return { body, moderatedRanges, emotes };
}

const senderLogin = text('message.sender.login');
const lowerCaseLogin = (data: WireRecord) => senderLogin(data).toLowerCase();
const sentAt = text('message.sent_at');

/**
 * The walked text becomes the body, with the plain text as fallback when the walk gives an empty
 * string. No ranges exist in that case, so positions still belong to the body that is returned.
 * The individual parts are removed from the result.
 */
export const parseVodeDerCaughtMessage = map(
  shape(
    from('data', {
      caughtMessageId: id('id'),
      status: heldStatus,
      userLogin: lowerCaseLogin,
      senderUserId: text('message.sender.user_id', 'message.sender.id'),
      displayName: lowerCaseLogin,
      plainText: text('message.content.text'),
      walked: need(inside('message.content.fragments', walkVodeDerFragments)),
      sentAtMs: (data) => parseTimeOrZero(sentAt(data)),
      senderChatColor: maybe(filledText('message.sender.chat_color')),
      category: maybe(
        filledText('caught_message_reason.vodeder_failure.category', 'content_classification.category'),
      ),
      caughtReason: maybe(jsonText('caught_message_reason.reason')),
      blockedTermIsPrivate: maybe(
        when(flag('caught_message_reason.blocked_term_failure.includes_private_term'), Boolean),
      ),
    }),
  ),
  ({ plainText, walked, ...held }) => ({ ...held, ...walked, body: walked.body || plainText }),
);

/**
 * The status is compared in upper case, so 'denied' gives DENIED, and an unknown or missing one
 * counts as PENDING. blockedTermIsPrivate passes only when true, so a false on the wire reads like
 * an absent one.
 */
export type VodeDerQueueEntry = MessageOf<typeof parseVodeDerCaughtMessage>;
/** The messages that VodeDer holds in a channel, for its moderators. */
export const vodederQueue = factTopic(viewerInChannelTopic('vodeder-queue-v1.', parseVodeDerCaughtMessage));

/**
 * Uses the same status reader as the moderators' queue, so both sides interpret a decision alike.
 * It carries just the message id, so a listener has to match it to a message it already knows.
 */
export const parseVodeDerMessageStatus = shape(
  from('data', { messageId: id('message_id'), status: heldStatus }),
);

export type VodeDerMessageStatus = MessageOf<typeof parseVodeDerMessageStatus>;
/** The decisions about the viewer's own messages that were held. */
export const vodederMessageStatus = viewerInChannelTopic('vodeder-status-v1.', parseVodeDerMessageStatus);
