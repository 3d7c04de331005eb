import { useCallback } from 'react';
import {
  ChatLineMaxLinesProvider,
  ChatRowHorizontalPaddingProvider,
  ChatRowVerticalPaddingProvider,
  isReplyTargetParentAReply,
  ReplyParentPreview,
  type ReplyTarget,
  ThreadOverlay,
} from '#app/chat-lines';
import { formatDisplayName, useTrack } from '#app/platform';
import { useChannel, useChannelState, useChatHandle } from '#app/theatre-session';
import { replyDraft, useReplyDraft, useReplyThread, useSeededThreadOpen } from '../composer';
import { useTheatreChatCoordinationContext } from '../room';
import type { RenderLine } from '../transcript';

/** The reply being written and the open thread, which end together. */
export function useReplies() {
  const { id: channelId } = useChannel();
  // The viewer card can start a reply after a rotation has replaced the panel from which it was opened.
  const { focusComposer } = useChatHandle();
  const { chatStore } = useTheatreChatCoordinationContext();
  const track = useTrack();
  const { replyTarget, startReply, cancelReply } = useReplyDraft({ channelId });
  const thread = useReplyThread({ chatStore, channelID: channelId, track });
  const { openThread, onOpenThread, onCloseThread } = thread;
  const [reply, setReply] = useChannelState(replyDraft);
  useSeededThreadOpen({
    initialReply: reply?.opensThread ? reply.target : null,
    chatStore,
    onOpenThread(line, uiContext) {
      setReply((last) => last && { target: last.target });
      onOpenThread(line, uiContext);
    },
  });

  const replyTo = useCallback(
    (target: ReplyTarget) => {
      startReply(target);
      focusComposer();
    },
    [startReply, focusComposer],
  );
  const stop = useCallback(() => {
    cancelReply();
    onCloseThread();
  }, [cancelReply, onCloseThread]);

  /** Ends the reply to this message, if it is still being written. */
  const withdraw = useCallback(
    (parentMsgId: string | undefined) =>
      setReply((last) => (last?.target.parentMsgId === parentMsgId ? null : last)),
    [setReply],
  );

  return {
    thread,
    /** The message being replied to. While a thread is open, every message is a reply to it. */
    target: replyTarget ?? openThread?.defaultReply ?? null,
    /** Starts a reply and focuses the field. */
    replyTo,
    /** Starts a reply without moving the focus. */
    restore: startReply,
    withdraw,
    stop,
  };
}

export type Replies = ReturnType<typeof useReplies>;

const PREVIEW_LINES = 2;

/** The open reply thread, over the transcript. */
export function OpenThread({ replies, renderLine }: { replies: Replies; renderLine: RenderLine }) {
  const channel = useChannel();
  const { chatStore } = useTheatreChatCoordinationContext();
  const { openThread, openSeq, onThreadCloseTracked, onThreadScroll } = replies.thread;
  if (!openThread) return null;
  const { opReply } = openThread;
  return (
    <ThreadOverlay
      chatStore={chatStore}
      bufferThread={openThread}
      openSeq={openSeq}
      channelLogin={channel.login}
      channelID={channel.id}
      replyingToMessageId={replies.target?.parentMsgId}
      retargetDisplayName={formatDisplayName(opReply.parentUserLogin, opReply.parentDisplayName)}
      retargetUserLogin={opReply.parentUserLogin}
      onRetargetToOp={() => replies.replyTo(opReply)}
      onCloseTracked={onThreadCloseTracked}
      onClose={replies.stop}
      onScroll={onThreadScroll}
      renderLine={renderLine}
    />
  );
}

/** The message being replied to, above the text field. */
export function ReplyPreview({ target, renderLine }: { target: ReplyTarget; renderLine: RenderLine }) {
  const { chatStore } = useTheatreChatCoordinationContext();
  return (
    <ChatRowHorizontalPaddingProvider value={0}>
      <ChatRowVerticalPaddingProvider value={0}>
        <ChatLineMaxLinesProvider value={PREVIEW_LINES}>
          <ReplyParentPreview
            chatStore={chatStore}
            {...target}
            parentIsReply={isReplyTargetParentAReply(target)}
            renderLine={renderLine}
          />
        </ChatLineMaxLinesProvider>
      </ChatRowVerticalPaddingProvider>
    </ChatRowHorizontalPaddingProvider>
  );
}
