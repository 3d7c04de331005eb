import { type ChatEvent, type ChatLineEntry, isChatMessage, isRepliableMessage } from '../events';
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

/** Filters a line by the block list: null for a blocked author, except that moderators keep a hidden copy. */
export function passBlockedGate(line: ChatEvent, gate: BlockedGate): ChatEvent | null {
  if (gate.blockedUserIds.size === 0) return line;
  const redacted = redactReplyParent(line, gate);
  if (!isChatMessage(redacted) || !isBlockedUser(redacted.userId, gate)) return redacted;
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
