import type { ChatTextLine } from '#app/chat';
import type { DocumentType } from '#app/graphql';
import { clock, parseTimeOrZero, toPhoneTimeText } from '#app/platform';
import type { GET_PINNED_CHAT_QUERY, PinnedChatEvent } from '#app/pubsub';
import type { ChatBadges, PinnedChatHighlightPayload } from '../../../kernel';
import type { HighlightCountdown } from '../../registry';
import { pinnedFragmentsToBody, pubsubFragmentsToBody } from './body';

type PinnedChatData = DocumentType<typeof GET_PINNED_CHAT_QUERY>;

export function pinnerRoleBadges(pinnerID: string | null | undefined, channelID: string): ChatBadges {
  if (!pinnerID) return {};
  return pinnerID === channelID ? { broadcaster: '1' } : { moderator: '1' };
}

export const pinnedDisplayBadges = (
  badges: readonly ({ setID: string | null; version: string | null } | null)[] | null | undefined,
): ChatBadges =>
  Object.fromEntries(
    (badges ?? []).flatMap((badge) => (badge?.setID && badge.version ? [[badge.setID, badge.version]] : [])),
  );

/** Converts a pin's time to epoch milliseconds of the phone; 0 for a time that is missing or doesn't parse. */
const pinnedTimeToMs = (time: string | null | undefined): number => parseTimeOrZero(toPhoneTimeText(time));

export const currentPinnedChat = (data: PinnedChatData | undefined) =>
  data?.channel?.pinnedChatMessages?.edges?.find((edge) => edge.node?.pinnedMessage)?.node ?? null;

export function payloadFromEvent(event: PinnedChatEvent, channelID: string): PinnedChatHighlightPayload {
  const { replyParent, endsAtMs } = event;
  const { hasZibs, ...body } = pubsubFragmentsToBody(event.fragments, event.body, Boolean(replyParent));
  return {
    pinID: event.pinID,
    channelID,
    msgID: event.msgID,
    msgSenderID: event.msgSenderID,
    pinnerDisplayName: event.pinnerDisplayName,
    pinnerBadges: pinnerRoleBadges(event.pinnerID, channelID),
    senderDisplayName: event.senderDisplayName,
    senderLogin: event.senderLogin ?? '',
    senderColor: event.senderColor,
    senderBadges: event.senderBadges ?? {},
    ...body,
    ...(hasZibs && { hasZibs }),
    reply: replyParent && {
      parentDisplayName: replyParent.senderDisplayName,
      parentBody: replyParent.body,
      parentEmotes: [],
      threadParentMessageID: event.threadParent?.id ?? replyParent.id,
    },
    sentAtMs: event.sentAtMs,
    startsAtMs: event.startsAtMs,
    ...(endsAtMs !== undefined && { endsAtMs, durationStartMs: event.durationStartMs }),
  };
}

const nameOf = (user: { displayName: string | null; login: string | null } | null): string =>
  user?.displayName || user?.login || '';

/** The pin in a response to `GET_PINNED_CHAT_QUERY`, if there is one. */
export function payloadFromQuery(
  data: PinnedChatData | undefined,
  channelID: string,
): PinnedChatHighlightPayload | null {
  const pin = currentPinnedChat(data);
  if (!pin?.pinnedMessage) return null;
  const { id, sender, content, parentMessage, threadParentMessage, sentAt } = pin.pinnedMessage;
  const { hasZibs, ...body } = pinnedFragmentsToBody(content, Boolean(parentMessage));
  const endsAtMs = pinnedTimeToMs(pin.endsAt);
  const durationStartMs = pinnedTimeToMs(pin.updatedAt) || pinnedTimeToMs(pin.startsAt) || undefined;
  return {
    pinID: pin.id,
    channelID,
    msgID: id,
    msgSenderID: sender?.id ?? '',
    pinnerDisplayName: nameOf(pin.pinnedBy),
    pinnerBadges: pinnerRoleBadges(pin.pinnedBy?.id, channelID),
    senderDisplayName: nameOf(sender),
    senderLogin: sender?.login ?? '',
    senderColor: sender?.chatColor ?? undefined,
    senderBadges: pinnedDisplayBadges(sender?.displayBadges),
    ...body,
    ...(hasZibs && { hasZibs }),
    ...(parentMessage && {
      reply: {
        parentDisplayName: nameOf(parentMessage.sender),
        parentBody: parentMessage.content?.text ?? '',
        parentEmotes: [],
        threadParentMessageID: threadParentMessage?.id ?? parentMessage.id,
      },
    }),
    sentAtMs: parseTimeOrZero(sentAt),
    startsAtMs: pinnedTimeToMs(pin.startsAt) || undefined,
    ...(endsAtMs > 0 && { endsAtMs, durationStartMs }),
  };
}

/** The pinned message as a chat line. The transcript may have dropped it long ago. */
export function pinnedLine(pin: PinnedChatHighlightPayload, channel: string): ChatTextLine {
  const { reply } = pin;
  return {
    type: 'chat',
    id: pin.msgID,
    vmxSentTs: pin.sentAtMs,
    channel,
    user: pin.senderLogin,
    userId: pin.msgSenderID,
    displayName: pin.senderDisplayName,
    color: pin.senderColor ?? '',
    badges: new Map(Object.entries(pin.senderBadges)),
    body: pin.body,
    emotes: pin.emotes,
    isAction: false,
    isFirstMessage: false,
    reply: reply && {
      parentMsgId: reply.threadParentMessageID,
      parentDisplayName: reply.parentDisplayName,
      parentUserLogin: '',
      parentUserId: '',
      parentMessageBody: reply.parentBody,
      threadParentMsgId: reply.threadParentMessageID,
      threadParentDisplayName: '',
      threadParentUserLogin: '',
    },
  };
}

/** The time left of a pin; null for one that has no end, or has ended. */
export function pinCountdown({
  endsAtMs,
  durationStartMs,
}: PinnedChatHighlightPayload): HighlightCountdown | null {
  const now = clock().now();
  if (endsAtMs === undefined || endsAtMs <= now) return null;
  const start = Math.min(durationStartMs ?? now, now);
  return {
    duration: (endsAtMs - start) / 1000,
    durationRemaining: (endsAtMs - now) / 1000,
    endTimeMs: endsAtMs,
  };
}
