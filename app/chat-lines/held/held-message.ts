import type { ChatBadges, VodeDerLine } from '#app/chat';
import type { HoldReason } from './prompts';
import type { VodeDerAction } from './resolved-store';

export interface HeldMessagePerson {
  displayName: string;
  login?: string;
  chatColor?: string | null;
}

/** A held message as the transcript, the queue and the mod logs show it. */
export interface HeldMessage extends Pick<VodeDerLine, 'body' | 'emotes' | 'moderatedRanges' | 'category'> {
  reason: HoldReason;
  status: 'PENDING' | 'ALLOWED' | 'DENIED' | 'EXPIRED';
  sender: HeldMessagePerson & { badges?: ChatBadges };
  /** "caught": `category` is named as in GraphQL, not as in chat lines. */
  categoryKind?: 'caught';
  vodederLevel?: number;
  blockedTermIsPrivate?: boolean;
  resolver?: HeldMessagePerson;
  resolvedAtMs?: number;
}

const STATUS_AFTER = { allow: 'ALLOWED', deny: 'DENIED' } as const;

/** The message of a chat line, after the viewer's own decision if there is one. */
export const heldMessageOf = (line: VodeDerLine, action: VodeDerAction | undefined): HeldMessage => ({
  reason: line.caughtReason,
  status: action ? STATUS_AFTER[action] : 'PENDING',
  body: line.body,
  emotes: line.emotes,
  moderatedRanges: line.moderatedRanges,
  category: line.category,
  sender: { displayName: line.displayName, login: line.user, chatColor: line.senderChatColor },
});
