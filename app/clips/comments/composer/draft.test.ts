import { expect, it } from 'vitest';
import { createClipCommentsStore } from '../store/store';
import { createDraft, restoreDraft } from './draft';

const targetOf = (commentID: string | null) =>
  commentID ? { commentID, displayName: 'Ada', isReplyToReply: false } : null;

it.each([
  // The failed comment's thread, the input since then, and the input afterwards.
  { failed: 'a', typed: '', thread: null, expected: ['failed', 'a'] },
  { failed: null, typed: '', thread: 'b', expected: ['failed', null] },
  { failed: 'a', typed: 'more', thread: 'a', expected: ['failed more', 'a'] },
  { failed: 'a', typed: 'more', thread: null, expected: ['more', null] },
  { failed: null, typed: 'more', thread: 'b', expected: ['more', 'b'] },
])('restoreDraft keeps each text with its thread: %j', ({ failed, typed, thread, expected }) => {
  const store = createClipCommentsStore({ clipSlug: 'clip' });
  const draft = createDraft();
  store.setState({ replyTarget: targetOf(thread) });
  draft.setState(typed);
  restoreDraft(draft, store, { text: 'failed', replyTarget: targetOf(failed) });
  expect([draft.getState(), store.getState().replyTarget?.commentID ?? null]).toEqual(expected);
});
