import type { ChatMessageEvent } from '#app/chat';
import { clock } from '#app/platform';
import type { LowTrustMessage } from './use-low-trust-users';

/** A restricted chatter's message as a chat line. Null for a monitored one's, which arrives on the socket. */
export function restrictedLineOf(event: LowTrustMessage, channel: string): ChatMessageEvent | null {
  if (event.treatment !== 'RESTRICTED' || !event.messageBody) return null;
  const login = event.targetLogin ?? '';
  return {
    type: 'chat',
    id: event.messageID ?? '',
    vmxSentTs: Date.parse(event.sentAt ?? '') || clock().now(),
    channel,
    user: login.toLowerCase(),
    userId: event.targetUserID,
    displayName: event.targetDisplayName || login,
    color: event.senderChatColor ?? '',
    badges: new Map(event.senderBadges?.map(({ setID, version }) => [setID, version])),
    body: event.messageBody,
    emotes: [],
    isAction: false,
    isFirstMessage: false,
    isUnpublished: true,
  };
}
