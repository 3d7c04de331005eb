import { ANONYMOUS_GIFTER_ID, type ChatEvent } from '../../events';
import type { ParsedIrcLine } from '../line';
import { lineBase } from '../room';
import { textTag } from '../tags';
import { type NoticeContext, readNotice, type UserNotice } from './kind';
import { momentNotices } from './moments';
import { oneTapNotices } from './one-tap';
import { sponsoredNotices } from './sponsored';
import { subscriptionNotices } from './subscriptions';

/**
 * Every kind of USERNOTICE, by the name of its event. A frame names its kind in "msg-id" by the same word; only a
 * first subscription is "sub" there.
 */
const notices = { ...subscriptionNotices, ...momentNotices, ...sponsoredNotices, ...oneTapNotices };

export type UserNoticeEvent = keyof typeof notices;
export type UserNoticePayloads = { [Event in UserNoticeEvent]: ReturnType<(typeof notices)[Event]['read']> };

// The payloads differ by kind. Each kind only gets its own, which the compiler can't tell.
const byEvent = new Map(Object.entries(notices)) as unknown as ReadonlyMap<string, UserNotice<unknown>>;

export const userNoticeEvents = Object.keys(notices) as UserNoticeEvent[];

/** The event of a USERNOTICE, or null for an unknown kind. */
export function userNoticeEvent({ tags }: ParsedIrcLine): UserNoticeEvent | null {
  let event = textTag(tags, 'msg-id');
  if (event === 'sub') event = 'subscription';
  const isGift = event === 'subgift' || event === 'submysterygift';
  if (isGift && tags.get('user-id') === ANONYMOUS_GIFTER_ID) event = `anon${event}`;
  return byEvent.has(event) ? (event as UserNoticeEvent) : null;
}

export const readUserNotice = (event: UserNoticeEvent, line: ParsedIrcLine): unknown =>
  byEvent.get(event)?.read(readNotice(line));

export const userNoticeLine = (
  event: UserNoticeEvent,
  payload: unknown,
  context: NoticeContext,
): ChatEvent | null => byEvent.get(event)?.toLine(payload, context) ?? null;

export function parseUserNoticeLine(line: ParsedIrcLine): ChatEvent | null {
  const event = line.command === 'USERNOTICE' ? userNoticeEvent(line) : null;
  if (!event) return null;
  const context = { base: lineBase(line), systemMessage: textTag(line.tags, 'system-msg') };
  return userNoticeLine(event, readUserNotice(event, line), context);
}
