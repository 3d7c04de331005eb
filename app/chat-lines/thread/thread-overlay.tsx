import { StyleSheet, View } from 'react-native';
import { type ChatStore, useChatSelector } from '#app/chat';
import type { ResolvedThread } from '../model/threads';
import { ThreadView, type ThreadViewProps } from './thread-view';
import { useThreadReplies } from './use-thread-replies';

export interface ThreadOverlayProps
  extends Omit<ThreadViewProps, 'parent' | 'replies' | 'highlightMessageId' | 'threadId'> {
  chatStore: ChatStore;
  bufferThread: ResolvedThread;
  /** Incremented on each opening, to reset the overlay. */
  openSeq: number;
  channelLogin: string;
  channelID?: string;
}

/** Lies over the transcript while a thread is open. */
export function ThreadOverlay({
  chatStore,
  bufferThread,
  openSeq,
  channelLogin,
  channelID,
  ...view
}: ThreadOverlayProps) {
  const deletedIds = useChatSelector(chatStore, (state) => state.deletedIds);
  const blockedGate = useChatSelector(chatStore, (state) => state.blockedGate);
  const thread = useThreadReplies({ bufferThread, channelLogin, channelID, deletedIds, blockedGate });
  if (!thread) return null;
  const { threadId, highlightMessageId } = bufferThread;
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
