import type { DocumentType } from '#app/graphql';
import { type FirstResponse, toPhoneTime } from '#app/platform';
import { useQueriedFact } from '../client';
import { type PinnedChatFragment, type PinnedChatMessage, pinnedChat } from '../topics';
import { GET_PINNED_CHAT_QUERY } from './pinned-chat-query';

type Pin = Extract<PinnedChatMessage, { type: 'pin-message' }>['data'];

export interface PinnedChatParent {
  id: string;
  senderDisplayName: string;
  body: string;
}

/** All times are epoch milliseconds. */
export interface PinnedChatEvent {
  pinID: string;
  msgID: string;
  msgSenderID: string;
  type?: 'MOD' | 'CHEER' | 'PAID';
  pinnerID: string;
  pinnerDisplayName: string;
  senderDisplayName: string;
  senderLogin?: string;
  senderColor?: string;
  senderBadges?: Record<string, string>;
  body: string;
  fragments?: PinnedChatFragment[];
  replyParent?: PinnedChatParent;
  threadParent?: PinnedChatParent;
  sentAtMs: number;
  startsAtMs?: number;
  endsAtMs?: number;
  /** When the pin's countdown starts; absent when the pin has no end. */
  durationStartMs?: number;
  metadata?: { level?: string; zibsAmount?: number };
}

export type PinnedChatUpdate = Pick<PinnedChatEvent, 'endsAtMs' | 'durationStartMs'>;

/** The topic sends times in seconds, and may send 0 for none. */
const toMs = (seconds: number | undefined) => (seconds ? toPhoneTime(seconds * 1000) : undefined);

const toParent = (parent: Pin['parent_message']): PinnedChatParent | undefined =>
  parent && { id: parent.id, senderDisplayName: parent.sender.display_name, body: parent.content.text };

function toEvent({ id, pinned_by, message, parent_message, thread_parent_message }: Pin): PinnedChatEvent {
  const { sender, content } = message;
  return {
    pinID: id,
    msgID: message.id,
    msgSenderID: sender.id,
    type: message.type,
    pinnerID: pinned_by.id,
    pinnerDisplayName: pinned_by.display_name,
    senderDisplayName: sender.display_name,
    senderLogin: sender.login,
    senderColor: sender.chat_color,
    senderBadges: sender.badges,
    body: content.text,
    fragments: content.fragments,
    replyParent: toParent(parent_message),
    threadParent: toParent(thread_parent_message),
    sentAtMs: message.sent_at * 1000,
    startsAtMs: toMs(message.starts_at),
    endsAtMs: toMs(message.ends_at),
    durationStartMs:
      message.ends_at === undefined ? undefined : toMs(message.updated_at ?? message.starts_at),
    metadata: message.metadata,
  };
}

export interface PinnedChatServiceProps {
  channelId: string;
  /** The caller's own query, which has loaded the pin at first. */
  firstResponse: FirstResponse;
  onPinned(pin: PinnedChatEvent): void;
  onPinUpdated(pinID: string, update: PinnedChatUpdate): void;
  onUnpinned(pinID: string): void;
  /** Called after missed messages, with the channel's moderator pin as it is now. */
  onReread(answer: DocumentType<typeof GET_PINNED_CHAT_QUERY>): void;
}

export function PinnedChatService(props: PinnedChatServiceProps) {
  const { channelId, onReread } = props;
  useQueriedFact(pinnedChat(channelId), {
    query: GET_PINNED_CHAT_QUERY,
    channelId,
    firstResponse: props.firstResponse,
    newStreamOf: null,
    fold(message) {
      if (message.type === 'pin-message') return props.onPinned(toEvent(message.data));
      const { id } = message.data;
      if (message.type === 'unpin-message') return props.onUnpinned(id);
      const { ends_at, updated_at } = message.data;
      props.onPinUpdated(id, { endsAtMs: toMs(ends_at), durationStartMs: toMs(updated_at) });
    },
    onReread,
  });
  return null;
}
