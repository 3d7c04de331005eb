import { createStore, type StoreApi } from 'zustand/vanilla';
import type { ClipCommentReplyTarget } from '../model';
import type { ClipCommentsStore } from '../store';

/** The text being typed. A store, so that it outlives the closed sheet and a keystroke renders only the input. */
export type Draft = StoreApi<string>;

export const createDraft = (): Draft => createStore(() => '');

export interface FailedComment {
  text: string;
  replyTarget: ClipCommentReplyTarget | null;
}

/**
 * Puts a failed comment back into the input with its reply target, in front of whatever was typed since.
 * A draft for another thread is left alone: joined, one of the two texts would be posted in the wrong place.
 */
export function restoreDraft(draft: Draft, store: ClipCommentsStore, failed: FailedComment): void {
  const { replyTarget, startReply, cancelReply } = store.getState();
  const typed = draft.getState().trim();
  if (typed && replyTarget?.commentID !== failed.replyTarget?.commentID) return;
  draft.setState(typed ? `${failed.text} ${draft.getState()}` : failed.text);
  if (failed.replyTarget) startReply(failed.replyTarget);
  else cancelReply();
}
