/*
 * Lays an open thread over the chat and keeps it up to date. useGrowingThread collects replies
 * from the store's lines, useThreadReplies merges them with the fetched ones and applies deletions
 * and blocks, and ThreadView draws the result.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ChatLineEntry, type ChatStore, useChatSelector } from '#app/chat';
import { useKeyedState } from '#app/platform';
import { type ResolvedThread, resolveThread } from '../model/threads';
import { ThreadView, type ThreadViewProps } from './thread-view';
import { useThreadReplies } from './use-thread-replies';

export interface ThreadOverlayProps
  extends Omit<ThreadViewProps, 'parent' | 'replies' | 'highlightMessageId' | 'threadId'> {
  chatStore: ChatStore;
  /**
   * The starting point for the collected replies. A different object here also renews the store
   * subscription.
   */
  bufferThread: ResolvedThread;
  /** Incremented on each opening, to reset the overlay. */
  openSeq: number;
  channelLogin: string;
  channelID?: string;
}

/** The thread as it grows. Replies that have left the transcript meanwhile stay. */
function useGrowingThread(chatStore: ChatStore, opened: ResolvedThread): ResolvedThread {
  const [thread, setThread] = useKeyedState(opened, opened);
  useEffect(() => {
    function grow(lines: readonly ChatLineEntry[]): void {
      const current = resolveThread(lines, opened.op)?.replies ?? [];
      setThread((last) => {
        // A Map keeps the place of a key that is set again, so an updated reply stays where it
        // was. With a and b known, a changed b and a new c give a, b, c.
        const known = new Map(last.replies.map((entry) => [entry.key, entry]));
        const changed = current.filter(({ key, line }) => known.get(key)?.line !== line);
        for (const entry of changed) known.set(entry.key, entry);
        // Returning the same object tells React that nothing changed, so unrelated chat lines
        // don't render the thread again.
        return changed.length > 0 ? { ...last, replies: [...known.values()] } : last;
      });
    }
    // The subscription reports later changes only, so the lines that are already there are read
    // once by hand.
    grow(chatStore.getState().lines);
    return chatStore.subscribe(({ lines }, before) => {
      if (lines !== before.lines) grow(lines);
    });
  }, [chatStore, opened, setThread]);
  return thread;
}

/** Lies over the transcript while a thread is open. */
export function ThreadOverlay({
  chatStore,
  bufferThread: opened,
  openSeq,
  channelLogin,
  channelID,
  ...view
}: ThreadOverlayProps) {
  const bufferThread = useGrowingThread(chatStore, opened);
  const deletedIds = useChatSelector(chatStore, (state) => state.deletedIds);
  const deletedUntil = useChatSelector(chatStore, (state) => state.deletedUntil);
  const blockedGate = useChatSelector(chatStore, (state) => state.blockedGate);
  const thread = useThreadReplies({
    bufferThread,
    channelLogin,
    channelID,
    deletedIds,
    deletedUntil,
    blockedGate,
  });
  const { threadId, highlightMessageId } = bufferThread;
  // The key mounts ThreadView afresh on each opening, which resets its fade and scroll state. The
  // collected replies live outside it and aren't reset by the key.
  return (
    <View style={StyleSheet.absoluteFill} testID="chat-thread-overlay">
      <ThreadView
        key={`${threadId}:${openSeq}`}
        {...view}
        {...thread}
        threadId={threadId}
        highlightMessageId={highlightMessageId}
      />
    </View>
  );
}
