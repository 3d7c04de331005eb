import type { ChatEmoteRange } from '#app/chat';

/** A chatter's badges: version by badge set. */
export type ChatBadges = Readonly<Record<string, string>>;

/** A pinned message, as its card, its entry in the events bar and that entry's sheet show it. */
export interface PinnedChatHighlightPayload {
  pinID: string;
  channelID: string;
  msgID: string;
  msgSenderID: string;
  pinnerDisplayName: string;
  pinnerBadges: ChatBadges;
  senderDisplayName: string;
  senderLogin: string;
  senderColor?: string;
  senderBadges: ChatBadges;
  body: string;
  emotes: readonly ChatEmoteRange[];
  hasZibs?: true;
  reply?: {
    parentDisplayName: string;
    parentBody: string;
    parentEmotes: readonly ChatEmoteRange[];
    threadParentMessageID: string;
  };
  sentAtMs: number;
  startsAtMs?: number;
  endsAtMs?: number;
  /** When the countdown to `endsAtMs` starts. */
  durationStartMs?: number;
}
