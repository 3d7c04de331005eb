import {
  type ChatEvent,
  type ChatLineEntry,
  type ChatMessageEvent,
  isChatMessage,
  isRepliableMessage,
} from '../events';
import { changeEntries, changeLine } from './transcript';
import type { BlockedGate } from './types';

export const isBlockedUser = (
  userId: string,
  { blockedUserIds, revealedBlockedUserIds }: BlockedGate,
): boolean => userId !== '' && blockedUserIds.has(userId) && !revealedBlockedUserIds.has(userId);

/** Blanks a blocked user's text in replies that quote it. Revealing the user doesn't restore the text. */
function redactReplyParent(line: ChatEvent, { blockedUserIds }: BlockedGate): ChatEvent {
  if (!isRepliableMessage(line) || !line.reply || line.reply.parentBlocked) return line;
  if (!blockedUserIds.has(line.reply.parentUserId)) return line;
  return { ...line, reply: { ...line.reply, parentBlocked: true, parentMessageBody: '' } };
}

/** Takes out what a blocked user has written to an event, such as their resubscription. Moderators keep it. */
function redactEvent(line: ChatEvent, gate: BlockedGate): ChatEvent {
  // An announcement speaks for the channel.
  if (gate.isModerator || !('userId' in line && 'emotes' in line) || line.type === 'announcement')
    return line;
  return line.body && isBlockedUser(line.userId ?? '', gate) ? { ...line, body: '', emotes: [] } : line;
}

/**
 * Filters a line by the block list: null for a message of a blocked user, and for a shout-out to them. Moderators keep both,
 * the message as a hidden copy.
 */
export function passBlockedGate(line: ChatEvent, gate: BlockedGate): ChatEvent | null {
  if (gate.blockedUserIds.size === 0) return line;
  if (line.type === 'shoutout' && !gate.isModerator && gate.blockedUserIds.has(line.targetUserId))
    return null;
  if (!isChatMessage(line)) return redactEvent(line, gate);
  const redacted = redactReplyParent(line, gate) as ChatMessageEvent;
  if (!isBlockedUser(redacted.userId, gate)) return redacted;
  if (!gate.isModerator) return null;
  return redacted.hidden ? redacted : { ...redacted, hidden: true };
}

export const gateEntries = (entries: readonly ChatLineEntry[], gate: BlockedGate): readonly ChatLineEntry[] =>
  changeEntries(entries, (entry) => changeLine(entry, passBlockedGate(entry.line, gate)));

export const gateHistoryLines = (
  entries: readonly ChatLineEntry[],
  blockedUserIds: ReadonlySet<string>,
  revealedBlockedUserIds: ReadonlySet<string>,
  isModerator: boolean,
): readonly ChatLineEntry[] => gateEntries(entries, { blockedUserIds, revealedBlockedUserIds, isModerator });
