import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { type BlockedGate, type ChatEvent, isChatMessage } from '#app/chat';
import type { ResolvedThread } from '../model/threads';
import { CHAT_REPLIES_QUERY, flattenChatReplies, toMessageLine } from './chat-replies';

export interface ThreadRepliesInput {
  bufferThread: ResolvedThread;
  channelLogin: string;
  channelID?: string;
  deletedIds: ReadonlySet<string>;
  blockedGate: BlockedGate;
}

export interface ThreadReplies {
  parent: ChatEvent;
  replies: ChatEvent[];
}

/** Applies the transcript's rules to a fetched line: marks deletions and filters blocked users. */
function gate(line: ChatEvent, deletedIds: ReadonlySet<string>, blocked: BlockedGate): ChatEvent[] {
  if (!isChatMessage(line)) return [line];
  const isBlocked =
    blocked.blockedUserIds.has(line.userId) && !blocked.revealedBlockedUserIds.has(line.userId);
  if (isBlocked && !blocked.isModerator) return [];
  const deleted = line.deleted || deletedIds.has(line.id);
  if (deleted === Boolean(line.deleted) && isBlocked === Boolean(line.hidden)) return [line];
  return [{ ...line, deleted, hidden: isBlocked }];
}

/**
 * A thread's lines: the transcript's at once, and older ones once fetched. For a line in both, the
 * transcript's version wins.
 */
export function useThreadReplies({
  bufferThread,
  channelLogin,
  channelID,
  deletedIds,
  blockedGate,
}: ThreadRepliesInput): ThreadReplies | null {
  const { threadId, op, replies } = bufferThread;
  const { data, loading } = useQuery(CHAT_REPLIES_QUERY, {
    variables: { messageID: threadId, channelID },
    fetchPolicy: 'cache-and-network',
  });
  const known = useMemo(() => flattenChatReplies(data), [data]);
  return useMemo(() => {
    const hasRoot = op.id === threadId;
    // The root has left the transcript, so there is nothing to show until the query returns it.
    if (!hasRoot && !known && loading) return null;
    const parent = hasRoot || !known ? op : toMessageLine(known.op, channelLogin);
    const lines = new Map<string, ChatEvent>();
    for (const reply of known?.replies ?? []) lines.set(reply.id, toMessageLine(reply, channelLogin));
    for (const { line } of replies) lines.set(line.id, line);
    lines.delete(parent.id);
    const ordered = [...lines.values()].sort((a, b) => a.vmxSentTs - b.vmxSentTs);
    const [shownParent] = gate(parent, deletedIds, blockedGate);
    if (!shownParent) return null;
    return { parent: shownParent, replies: ordered.flatMap((line) => gate(line, deletedIds, blockedGate)) };
  }, [threadId, op, replies, known, loading, channelLogin, deletedIds, blockedGate]);
}
