/*
 * Holds the reply being written and the open thread, each in its own channel state, and reports
 * the viewer's steps through them to analytics. A reply begins as a `ReplyTarget`, is kept in a
 * draft, and becomes `ChatReplyDetails` when the message is sent. A thread is resolved from the
 * chat store's lines at the moment of opening; a composer that starts with a reply therefore
 * listens to the store until its message is there. Deletion is read from the store too, on top of
 * what the target itself records.
 */
import { useCallback, useEffect, useMemo, useRef } from 'react';
import {
  type ChatEvent,
  type ChatReplyDetails,
  type ChatStore,
  isDeletedMessage,
  rawTextOf,
  useChatSelector,
} from '#app/chat';
import {
  isReplyTargetParentAReply,
  type ReplyTarget,
  type ResolvedThread,
  resolveThread,
} from '#app/chat-lines';
import { type AnalyticsClient, useLatestRef, useTrack } from '#app/platform';
import { channelState, useChannelState } from '#app/theatre-session';

export interface ReplyDraft {
  target: ReplyTarget;
  /** Whether the thread of a reply to a reply is still to be opened. */
  opensThread?: boolean;
}

export const replyDraft = channelState<ReplyDraft | null>(null);

/** The message that the viewer is replying to. */
export function useReplyDraft({ channelId }: { channelId?: string | null } = {}) {
  const [reply, setReply] = useChannelState(replyDraft);
  const track = useTrack();
  const startReply = useCallback(
    (target: ReplyTarget) => {
      // Replaces the whole draft, so an `opensThread` of an earlier reply doesn't carry over.
      setReply({ target });
      // Sent even without a channel, with an empty `channel_id`. The thread events below are
      // skipped in that case.
      track('chat_client_reply_tray_view_click', {
        msg_id: target.parentMsgId,
        is_introduction: false,
        channel_id: channelId ?? '',
      });
    },
    [setReply, track, channelId],
  );
  const cancelReply = useCallback(() => setReply(null), [setReply]);
  return { replyTarget: reply?.target ?? null, startReply, cancelReply };
}

/**
 * The two sets of fields differ when the viewer answers a reply: a target with parent m2 and
 * thread parent m1 gives `replyParentMsgId` m2 and `replyThreadParentMsgId` m1.
 */
export const toReplyDetails = (target: ReplyTarget): ChatReplyDetails => ({
  replyParentMsgId: target.parentMsgId,
  replyParentDisplayName: target.parentDisplayName,
  replyParentUserLogin: target.parentUserLogin,
  replyParentUserId: target.parentUid,
  replyParentMsgBody: rawTextOf(target.parentMessageBody),
  replyThreadParentMsgId: target.threadParentMsgId,
  replyThreadParentDisplayName: target.threadParentDisplayName,
  replyThreadParentUserLogin: target.threadParentUserLogin,
});

/**
 * Values of `ui_context`, which tell analytics where a thread was opened from. This one is the
 * default of `onOpenThread`; the next is passed for a seeded opening.
 */
const FROM_MESSAGE = 'minumum_context_pill';
const FROM_REPLY = 'message_thread_icon';

interface ThreadState {
  openThread: ResolvedThread | null;
  /**
   * Closing leaves the number as it is, so opening, closing and opening the same thread again
   * gives 1, 1, 2.
   */
  openSeq: number;
}

const replyThread = channelState<ThreadState>({ openThread: null, openSeq: 0 });

/** The threads whose scrolling has been tracked. */
const scrolled = new WeakSet<ResolvedThread>();

/** The open reply thread. `openSeq` changes with each opening. */
export function useReplyThread({
  chatStore,
  channelID,
  track,
}: {
  chatStore: ChatStore;
  channelID: string | null | undefined;
  track: AnalyticsClient['track'];
}) {
  const [{ openThread, openSeq }, setState] = useChannelState(replyThread);
  // The handlers read these through a ref, so they keep their identity when the channel, the
  // tracker or the thread changes. Otherwise the effect in `useSeededThreadOpen`, which depends on
  // `onOpenThread`, would subscribe anew each time.
  const latest = useLatestRef({ channelID, track, openThread });

  return {
    openThread,
    openSeq,
    ...useMemo(
      () => ({
        onOpenThread(line: ChatEvent, uiContext = FROM_MESSAGE) {
          const thread = resolveThread(chatStore.getState().lines, line);
          if (!thread) return;
          // The thread opens even without a channel id; only the tracking below needs one.
          setState((last) => ({ openThread: thread, openSeq: last.openSeq + 1 }));
          const { channelID, track } = latest.current;
          if (!channelID) return;
          track('chat_client_thread_view_click', {
            thread_id: thread.threadId,
            channel_id: channelID,
            ui_context: uiContext,
          });
        },
        onThreadScroll() {
          const { channelID, track, openThread } = latest.current;
          // Scrolling fires many times, so each resolved thread object is tracked once at most.
          if (!openThread || !channelID || scrolled.has(openThread)) return;
          const { op, threadId, opUserId } = openThread;
          // The event names the thread's first message and its author, so it is sent only if `op`
          // is that message and the author's id is known.
          if (op.id !== threadId || opUserId === '') return;
          scrolled.add(openThread);
          track('chat_client_thread_scroll', {
            msg_id: threadId,
            channel_id: channelID,
            op_user_id: opUserId,
          });
        },
        /** Tracks that the thread was closed, without closing it. */
        onThreadCloseTracked(msgId: string) {
          const { channelID, track } = latest.current;
          if (channelID) track('chat_client_thread_close_click', { msg_id: msgId, channel_id: channelID });
        },
        onCloseThread() {
          // Gives back the same object if no thread is open, so a needless close changes nothing.
          setState((last) => (last.openThread ? { ...last, openThread: null } : last));
        },
      }),
      [chatStore, latest, setState],
    ),
  };
}

/** Opens the thread when the composer starts with a reply to a reply, once that message has loaded. */
export function useSeededThreadOpen({
  initialReply,
  chatStore,
  onOpenThread,
}: {
  initialReply: ReplyTarget | null | undefined;
  chatStore: ChatStore;
  onOpenThread(line: ChatEvent, uiContext: string): void;
}): void {
  // Stays true once the thread has been opened, so later changes in the store can't reopen a
  // thread that the viewer has closed.
  const isOpened = useRef(false);
  useEffect(() => {
    if (!initialReply || !isReplyTargetParentAReply(initialReply)) return;
    const open = () => {
      if (isOpened.current) return;
      const { lines } = chatStore.getState();
      const parent = lines.find(({ line }) => line.id === initialReply.parentMsgId);
      if (!parent) return;
      isOpened.current = true;
      onOpenThread(parent.line, FROM_REPLY);
    };
    // Tried at once, because the message may be loaded already and the store need not change again
    // soon.
    open();
    // Recent messages may come a little later.
    return chatStore.subscribe(open);
  }, [initialReply, chatStore, onOpenThread]);
}

/** Whether the message being replied to has been deleted, or the one that began its thread. */
export function useReplyDeletedState(chatStore: ChatStore, target: ReplyTarget | null) {
  // Either source is enough: the flag on the target or the store's state. Without a target the
  // answer is false.
  const parentDeleted = useChatSelector(
    chatStore,
    (state) => target !== null && (target.parentDeleted || isDeletedMessage(parentOf(target), state)),
  );
  const threadParentDeleted = useChatSelector(
    chatStore,
    (state) =>
      target !== null && (target.threadParentDeleted || isDeletedMessage(threadParentOf(target), state)),
  );
  return { parentDeleted, parentOrThreadParentDeleted: parentDeleted || threadParentDeleted };
}

/**
 * Puts the target's fields under a message's names, because `isDeletedMessage` takes a message and
 * only the target is at hand.
 */
const parentOf = ({ parentMsgId: id, parentUserLogin: user, parentSentTs: vmxSentTs }: ReplyTarget) => ({
  id,
  user,
  vmxSentTs,
});

/** The root of a thread is older than the replies in it. */
const threadParentOf = (target: ReplyTarget) => ({
  id: target.threadParentMsgId,
  user: target.threadParentUserLogin,
  vmxSentTs: target.parentSentTs,
});
