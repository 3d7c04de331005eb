import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { createTestPlatform, TestProviders } from '#test/kit';
import { ClipCommentsStoreProvider, useClipCommentsStoreApi } from '../store';
import { createClipCommentsStore } from '../store/store';
import { createDraft, restoreDraft, useCommentDraft, useReturnComment } from './draft';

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

it('useCommentDraft keeps an unsent or failed comment for its author, with its reply target', () => {
  let userId: string | undefined;
  const { result, rerender } = renderHook(
    () => {
      const [store, draft] = [useClipCommentsStoreApi(), useCommentDraft()];
      return { store, draft, returnComment: useReturnComment(draft) };
    },
    {
      wrapper: ({ children }) => (
        <TestProviders
          platform={createTestPlatform({ session: { isLoggedIn: Boolean(userId), userId } }).platform}
        >
          <ClipCommentsStoreProvider clipSlug="clip">{children}</ClipCommentsStoreProvider>
        </TestProviders>
      ),
    },
  );
  const showTo = (viewer?: string) => {
    userId = viewer;
    rerender();
    const { draft, store } = result.current;
    return [draft.getState(), store.getState().replyTarget?.commentID];
  };
  showTo('me');
  act(() => {
    result.current.store.getState().startReply(targetOf('a') as never);
    result.current.draft.setState('half a');
  });
  const { returnComment } = result.current;
  expect(showTo()).toEqual(['', 'a']);
  act(() => result.current.store.getState().reset());
  expect(showTo('ben')).toEqual(['', undefined]);
  expect(showTo('me')).toEqual(['half a', 'a']);

  act(() => result.current.draft.setState(''));
  showTo();
  returnComment({ text: 'failed', replyTarget: null });
  expect(showTo('ben')[0]).toBe('');
  expect(showTo('me')[0]).toBe('failed');
});
