import { type RefObject, useCallback } from 'react';
import type { ReplyTarget } from '#app/chat-lines';
import { noop, usePlatformOrNull } from '#app/platform';
import { useChannel, useChannelState } from '#app/theatre-session';
import {
  type ComposerHandle,
  replyDraft,
  useReplyDraft,
  useReplyThread,
  useSeededThreadOpen,
} from '../composer';
import { useTheatreChatCoordinationContext } from '../room';

/** The reply being written and the open thread, which end together. */
export function useReplies(composer: RefObject<ComposerHandle | null>) {
  const { id: channelId } = useChannel();
  const { chatStore } = useTheatreChatCoordinationContext();
  const track = usePlatformOrNull()?.analytics.track ?? noop;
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
      composer.current?.focus();
    },
    [startReply, composer],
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
