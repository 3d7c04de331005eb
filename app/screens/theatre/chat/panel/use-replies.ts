import { type RefObject, useCallback, useEffect, useState } from 'react';
import type { ReplyTarget } from '#app/chat-lines';
import { noop, usePlatformOrNull } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { type ComposerHandle, useReplyDraft, useReplyThread, useSeededThreadOpen } from '../composer';
import { useTheatreChatCoordinationContext } from '../room';

export interface ReplyOptions {
  /** The reply that was in progress in the panel that this one replaces. */
  initialReply?: ReplyTarget | null;
  /** Reports the reply in progress, for a panel that replaces this one. */
  onReplyChange?(target: ReplyTarget | null): void;
}

/** The reply being written and the open thread, which end together. */
export function useReplies(
  composer: RefObject<ComposerHandle | null>,
  { initialReply, onReplyChange }: ReplyOptions,
) {
  const { id: channelId, login } = useChannel();
  const { chatStore } = useTheatreChatCoordinationContext();
  const track = usePlatformOrNull()?.analytics.track ?? noop;
  const { replyTarget, startReply, cancelReply } = useReplyDraft({ channelId, initialReply });
  useEffect(() => onReplyChange?.(replyTarget), [onReplyChange, replyTarget]);
  const thread = useReplyThread({ chatStore, channelID: channelId, track });
  const { openThread, onOpenThread, onCloseThread } = thread;
  useSeededThreadOpen({ initialReply, chatStore, onOpenThread });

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

  // The panel stays mounted when the theatre changes channel.
  const [repliesIn, setRepliesIn] = useState(login);
  if (repliesIn !== login) {
    setRepliesIn(login);
    stop();
  }
  return {
    thread,
    /** The message being replied to. While a thread is open, every message is a reply to it. */
    target: replyTarget ?? openThread?.defaultReply ?? null,
    /** Starts a reply and focuses the field. */
    replyTo,
    /** Starts a reply without moving the focus. */
    restore: startReply,
    stop,
  };
}

export type Replies = ReturnType<typeof useReplies>;
