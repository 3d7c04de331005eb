import {
  ChatLineMaxLinesProvider,
  ChatRowHorizontalPaddingProvider,
  ChatRowVerticalPaddingProvider,
  isReplyTargetParentAReply,
  ReplyParentPreview,
  type ReplyTarget,
  ThreadOverlay,
} from '#app/chat-lines';
import { useChannel } from '#app/theatre-session';
import { useReplyDeletedState } from '../composer';
import { useTheatreChatCoordinationContext } from '../room';
import type { RenderLine } from '../transcript';
import type { Replies } from './use-replies';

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
      retargetDisplayName={opReply.parentDisplayName}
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
  const { parentDeleted } = useReplyDeletedState(chatStore, target);
  return (
    <ChatRowHorizontalPaddingProvider value={0}>
      <ChatRowVerticalPaddingProvider value={0}>
        <ChatLineMaxLinesProvider value={PREVIEW_LINES}>
          <ReplyParentPreview
            chatStore={chatStore}
            parentMsgId={target.parentMsgId}
            parentDisplayName={target.parentDisplayName}
            parentMessageBody={target.parentMessageBody}
            parentDeleted={parentDeleted || target.parentDeleted}
            threadParentDisplayName={target.threadParentDisplayName}
            parentIsReply={isReplyTargetParentAReply(target)}
            renderLine={renderLine}
          />
        </ChatLineMaxLinesProvider>
      </ChatRowVerticalPaddingProvider>
    </ChatRowHorizontalPaddingProvider>
  );
}
