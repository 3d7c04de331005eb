import {
  type ChatEvent,
  type ChatMessageEvent,
  type ChatReply,
  isChatMessage,
  isRepliableMessage,
} from '../events';
import { passBlockedGate } from './blocked';
import type { ChatStoreState, DeletedUntil } from './types';

/** What decides whether a message may still be read: a part of a store's state. */
export type MessageGate = Pick<ChatStoreState, 'blockedGate' | 'deletedIds' | 'deletedUntil'>;

/** Whether everything that somebody had sent by then is deleted. A time of 0 is unknown. */
const isBeforeDeletion = ({ everybody, byLogin }: DeletedUntil, login: string, sentTs: number): boolean =>
  sentTs > 0 && sentTs <= Math.max(everybody, byLogin.get(login) ?? 0);

/** Whether moderators have deleted a message, which may have left the transcript long ago. */
export const isDeletedMessage = (
  { id, user, vmxSentTs, clientNonce }: Pick<ChatMessageEvent, 'id' | 'user' | 'vmxSentTs' | 'clientNonce'>,
  { deletedIds, deletedUntil }: Omit<MessageGate, 'blockedGate'>,
): boolean =>
  // The time of the viewer's own messages is an estimate, some seconds off.
  deletedIds.has(id) || (!clientNonce && isBeforeDeletion(deletedUntil, user, vmxSentTs));

/**
 * Takes the text of a deleted message out of an answer to it. An answer doesn't say when its parent was sent, only that
 * it was earlier, by `parentAgeMs` at most.
 */
export function redactDeletedParent(
  line: ChatEvent,
  gate: Omit<MessageGate, 'blockedGate'>,
  parentAgeMs = 0,
): ChatEvent {
  if (!isRepliableMessage(line) || !line.reply?.parentMessageBody) return line;
  const { parentMsgId, parentUserLogin } = line.reply;
  const { clientNonce } = line;
  const vmxSentTs = line.vmxSentTs - parentAgeMs;
  if (!isDeletedMessage({ id: parentMsgId, user: parentUserLogin, vmxSentTs, clientNonce }, gate))
    return line;
  const reply: ChatReply = { ...line.reply, parentMessageBody: '' };
  return { ...line, reply };
}

/**
 * Judges a message by the latest blocks and deletions: for one that the transcript doesn't hold, or no longer. Returns
 * null for a blocked author's, except that moderators get a hidden copy.
 */
export function passMessageGate<Line extends ChatEvent>(line: Line, gate: MessageGate): Line | null {
  const passed = passBlockedGate(line, gate.blockedGate);
  if (!passed || !isChatMessage(passed)) return passed as Line | null;
  const redacted = redactDeletedParent(passed, gate) as ChatMessageEvent;
  const deleted = redacted.deleted || isDeletedMessage(redacted, gate);
  const hidden = redacted.hidden && !gate.blockedGate.revealedBlockedUserIds.has(redacted.userId);
  if (Boolean(deleted) === Boolean(redacted.deleted) && hidden === redacted.hidden) return redacted as Line;
  return { ...redacted, deleted, hidden } as Line;
}
