import type { ChatBadges, ChatEmoteRange, ChatMessageEvent, ChatReply, ChatTextLine } from '../events';
import { NO_CONTENT_FLAGS, NO_FLAG_RANGES, parseContentFlagRanges, parseContentFlags } from './content-flags';
import { channelName, type ParsedIrcLine, prefixNick } from './line';
import { NONCE_TAG } from './protocol';
import {
  flagTag,
  type GifRange,
  numberTag,
  parseBadges,
  parseEmotes,
  parseGifsTag,
  parseReply,
  parseSharedChatTags,
  type SharedChatOrigin,
  textTag,
} from './tags';

/** A message's author, from the frame's tags. */
export interface LibraryChatUser {
  /** The author's name as received, letter case included; empty when the frame names nobody. */
  username: string;
  displayName: string;
  userID: string;
  userType: string;
  color: string;
  badges: ChatBadges;
  /** The emotes in the message's body. */
  emotes: readonly ChatEmoteRange[];
  zibs: number;
  nimbo: boolean;
}

export interface LibraryChatMessage {
  id: string;
  timestamp: number;
  body: string;
  user: LibraryChatUser;
  /** The "flags" tag; read with `parseContentFlags` and `parseContentFlagRanges`. */
  flags: string;
  gifs: readonly GifRange[];
  reply: ChatReply | null;
  sharedChat: SharedChatOrigin | undefined;
  /** The client nonce of a message that the viewer sent. */
  nonce: string;
  isFirstMsg: boolean;
  isReturningChatter: boolean;
  isSubscriber: boolean;
  isVip: boolean;
}

/** The author's name as received; empty when the frame names nobody. */
export const usernameOf = (line: ParsedIrcLine): string =>
  line.tags.get('username') || line.tags.get('login') || prefixNick(line);

export function createUser(line: ParsedIrcLine): LibraryChatUser {
  const { tags } = line;
  const username = usernameOf(line);
  const displayName = tags.get('display-name');
  return {
    username,
    displayName: displayName ? displayName.trim() : username,
    userID: textTag(tags, 'user-id'),
    userType: textTag(tags, 'user-type'),
    color: textTag(tags, 'color'),
    badges: parseBadges(tags.get('badges')),
    emotes: parseEmotes(tags.get('emotes')),
    zibs: numberTag(tags, 'zibs'),
    nimbo: flagTag(tags, 'nimbo'),
  };
}

export function createChatMessage(line: ParsedIrcLine, body: string): LibraryChatMessage {
  const { tags } = line;
  return {
    id: textTag(tags, 'id'),
    timestamp: numberTag(tags, 'vmx-sent-ts'),
    body,
    user: createUser(line),
    flags: textTag(tags, 'flags'),
    gifs: parseGifsTag(tags.get('gifs')),
    reply: parseReply(tags),
    sharedChat: parseSharedChatTags(tags),
    nonce: tags.get(NONCE_TAG) || textTag(tags, 'nonce'),
    isFirstMsg: flagTag(tags, 'first-msg'),
    isReturningChatter: flagTag(tags, 'returning-chatter'),
    isSubscriber: flagTag(tags, 'subscriber'),
    isVip: flagTag(tags, 'vip'),
  };
}

const ACTION_START = '\u0001ACTION ';
const ACTION_END = '\u0001';

export const wrapAction = (text: string): string => ACTION_START + text + ACTION_END;

/** The text between the wrapper of a "/me" message, or null for any other text. */
export function actionText(text: string): string | null {
  const hasText = text.length > ACTION_START.length + ACTION_END.length;
  const isWrapped = hasText && text.startsWith(ACTION_START) && text.endsWith(ACTION_END);
  return isWrapped ? text.slice(ACTION_START.length, -ACTION_END.length) : null;
}

export const lineText = ({ params }: ParsedIrcLine): string => params.at(-1) ?? '';

/** Converts a message into its chat line. */
export function toMessageLine(message: LibraryChatMessage, channel: string, isAction: boolean): ChatTextLine {
  const { user, flags, sharedChat } = message;
  const contentFlags = parseContentFlags(flags);
  const contentFlagRanges = parseContentFlagRanges(flags);
  return {
    type: 'chat',
    id: message.id,
    vmxSentTs: message.timestamp,
    channel,
    user: user.username.toLowerCase(),
    userId: user.userID,
    displayName: user.displayName || user.username,
    body: message.body,
    color: user.color,
    badges: user.badges,
    emotes: user.emotes,
    isAction,
    isFirstMessage: message.isFirstMsg,
    zibs: user.zibs > 0 ? user.zibs : undefined,
    reply: message.reply ?? undefined,
    sourceRoomID: sharedChat?.sourceRoomID,
    sourceOnly: sharedChat?.sourceOnly || undefined,
    contentFlags: contentFlags.size > 0 ? contentFlags : undefined,
    contentFlagRanges: contentFlagRanges.length > 0 ? contentFlagRanges : undefined,
    clientNonce: message.nonce || undefined,
    // Declare the store's marks up front: copying an object is far slower when the copy gains a field.
    hasReply: undefined,
    deleted: undefined,
  };
}

/** The "msg-id" of a message whose last emote is shown enlarged. */
export const GIGANTIFIED_EMOTE = 'gigantified-emote-message';

export function parsePrivmsgLine(line: ParsedIrcLine): ChatMessageEvent | null {
  if (line.command !== 'PRIVMSG') return null;
  const { tags } = line;
  const text = lineText(line);
  const action = actionText(text);
  const message = createChatMessage(line, action ?? text);
  const parsed = toMessageLine(message, channelName(line.params[0]), action !== null);
  if (!tags.get('display-name')?.trim()) parsed.displayName = parsed.user;
  parsed.contentFlags ??= NO_CONTENT_FLAGS;
  parsed.contentFlagRanges ??= NO_FLAG_RANGES;
  if (tags.get('zibs')) parsed.zibs = message.user.zibs;
  const rewardId = tags.get('custom-reward-id');
  if (rewardId) {
    const animationId = tags.get('animation-id') || undefined;
    return { ...parsed, type: 'channelpointsreward', rewardId, animationId };
  }
  if (tags.get('msg-id') === GIGANTIFIED_EMOTE) parsed.gigantifiedEmote = true;
  if (parsed.isFirstMessage) parsed.type = 'firstchatter';
  return parsed;
}
