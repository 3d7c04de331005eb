import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { type ChatEvent, type MessageGate, passMessageGate } from '#app/chat';
import { ALLOWS_FAILED_ENTRIES } from '#app/graphql';
import type { ResolvedThread } from '../model/threads';
import { CHAT_REPLIES_QUERY, flattenChatReplies, toMessageLine } from './chat-replies';

export interface ThreadRepliesInput extends MessageGate {
  bufferThread: ResolvedThread;
  channelLogin: string;
  channelID?: string;
}

export interface ThreadReplies {
  /** The message that began the thread. Null while it loads, and if its author is blocked. */
  parent: ChatEvent | null;
  replies: ChatEvent[];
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
  deletedUntil,
  blockedGate,
}: ThreadRepliesInput): ThreadReplies {
  const { threadId, op, replies } = bufferThread;
  const { data, loading } = useQuery(CHAT_REPLIES_QUERY, {
    variables: { messageID: threadId, channelID },
    fetchPolicy: 'cache-and-network',
    context: ALLOWS_FAILED_ENTRIES,
  });
  const known = useMemo(() => flattenChatReplies(data), [data]);
  return useMemo(() => {
    const gate = { deletedIds, deletedUntil, blockedGate };
    const hasRoot = op.id === threadId;
    const root = known ? toMessageLine(known.op, channelLogin) : null;
    // Without its root, a thread that doesn't load begins with the message that it was opened from.
    const parent = hasRoot ? op : (root ?? (loading ? null : op));
    const lines = new Map<string, ChatEvent>();
    for (const reply of known?.replies ?? []) lines.set(reply.id, toMessageLine(reply, channelLogin));
    for (const { line } of replies) lines.set(line.id, line);
    if (parent) lines.delete(parent.id);
    const ordered = [...lines.values()].sort((a, b) => a.vmxSentTs - b.vmxSentTs);
    return {
      parent: parent && passMessageGate(parent, gate),
      replies: ordered.flatMap((line) => passMessageGate(line, gate) ?? []),
    };
  }, [threadId, op, replies, known, loading, channelLogin, deletedIds, deletedUntil, blockedGate]);
}
