import type { ChatAuthor, ChatEvent, ChatGoalInfo, ChatLineBase } from '../../events';
import {
  createChatMessage,
  createUser,
  type LibraryChatMessage,
  type LibraryChatUser,
} from '../chat-message';
import { channelName, type ParsedIrcLine } from '../line';
import { flagTag, numberTag, parseSharedChatTags, textTag } from '../tags';

/** Tag readers for one USERNOTICE. Most of a kind's data is in its "msg-param-" tags. */
export function readNotice(line: ParsedIrcLine) {
  const { tags, params } = line;
  const body = params[1] ?? '';
  return {
    tags,
    body,
    channel: channelName(params[0]),
    text: (param: string) => textTag(tags, `msg-param-${param}`),
    number: (param: string, fallback = 0) => numberTag(tags, `msg-param-${param}`, fallback),
    flag: (param: string) => flagTag(tags, `msg-param-${param}`),
    user: () => createUser(line),
    message: () => createChatMessage(line, body),
    sharedChat: () => parseSharedChatTags(tags),
  };
}

export type NoticeReader = ReturnType<typeof readNotice>;

/** The fields of a notice line that don't come from its payload. */
export interface NoticeContext {
  base: ChatLineBase;
  systemMessage: string;
}

/** One kind of USERNOTICE: how its event's payload is read, and the line it becomes. */
export interface UserNotice<Payload> {
  read(notice: NoticeReader): Payload;
  toLine(payload: Payload, context: NoticeContext): ChatEvent | null;
}

export const userNotice = <Payload>(notice: UserNotice<Payload>): UserNotice<Payload> => notice;

export const noticeUser = (user: LibraryChatUser): ChatAuthor => ({
  user: user.username.toLowerCase(),
  displayName: user.displayName || user.username,
  color: user.color,
  badges: user.badges,
});

/** The fields of a notice line that come from its chat message. */
export const messageFields = (message: LibraryChatMessage, { base }: NoticeContext) => ({
  id: message.id,
  vmxSentTs: message.timestamp,
  channel: base.channel,
  sourceRoomID: base.sourceRoomID,
  ...noticeUser(message.user),
  userId: message.user.userID,
  body: message.body,
  emotes: message.user.emotes,
});

export interface GoalData extends ChatGoalInfo {
  userContributions: number;
}

/** The creator's goal that a subscription or gift counts towards. */
export function getGoalData({ text, number }: NoticeReader): GoalData | undefined {
  const targetContributions = number('goal-target-contributions');
  if (targetContributions === 0) return undefined;
  return {
    contributionType: text('goal-contribution-type'),
    currentContributions: number('goal-current-contributions'),
    description: text('goal-description'),
    targetContributions,
    userContributions: number('goal-user-contributions'),
  };
}

export const getRecipient = ({ text }: NoticeReader) => ({
  recipientID: text('recipient-id'),
  recipientLogin: text('recipient-user-name'),
  // As with authors, the login names an account without a display name.
  recipientName: text('recipient-display-name') || text('recipient-user-name'),
});

export function getMethods({ text }: NoticeReader) {
  const plan = text('sub-plan');
  return { plan, planName: text('sub-plan-name'), aurix: plan.includes('Aurix') };
}

export function getMultiMonthData({ number }: NoticeReader) {
  const multiMonthDuration = number('multimonth-duration', 1);
  return multiMonthDuration > 1
    ? { multiMonthDuration, multiMonthTenure: number('multimonth-tenure', 1) }
    : undefined;
}
