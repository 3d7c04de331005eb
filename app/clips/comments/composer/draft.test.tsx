import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { endUnnamedViewer } from '#app/platform';
import { createTestPlatform, TestProviders } from '#test/kit';
import { ClipCommentsStoreProvider, useClipCommentsStoreApi } from '../store';
import { createClipCommentsStore } from '../store/store';
import { createDraft, restoreDraft, useCommentDraft, useReturnComment } from './draft';

const targetOf = (commentID: string | null) =>
  commentID ? { commentID, login: 'ada', displayName: 'Ada', isReplyToReply: false } : null;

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

/** The input of a clip's comments. `showTo` returns what somebody finds there; null is nobody. */
function renderInput() {
  let viewer: string | null | undefined = null;
  const { result, rerender } = renderHook(
    () => {
      const [store, draft] = [useClipCommentsStoreApi(), useCommentDraft()];
      return { store, draft, returnComment: useReturnComment(draft) };
    },
    {
      wrapper: ({ children }) => (
        <TestProviders
          platform={
            createTestPlatform({ session: { isLoggedIn: viewer !== null, userId: viewer ?? undefined } })
              .platform
          }
        >
          <ClipCommentsStoreProvider clipSlug="clip">{children}</ClipCommentsStoreProvider>
        </TestProviders>
      ),
    },
  );
  const showTo = (next: string | null | undefined) => {
    viewer = next;
    rerender();
    const { draft, store } = result.current;
    return [draft.getState(), store.getState().replyTarget?.commentID];
  };
  return { result, showTo };
}

it('useCommentDraft drops the comment of a viewer who leaves before the service has named them', () => {
  const { result, showTo } = renderInput();
  showTo(undefined);
  act(() => result.current.draft.setState('half a'));
  const { returnComment } = result.current;
  act(endUnnamedViewer);
  expect([showTo(null)[0], showTo('ben')[0]]).toEqual(['', '']);
  returnComment({ text: 'failed', replyTarget: null });
  expect([showTo(null)[0], showTo('ben')[0]]).toEqual(['', '']);
});

it('useCommentDraft keeps an unsent or failed comment for its author, with its reply target', () => {
  const { result, showTo } = renderInput();
  showTo('me');
  act(() => {
    result.current.store.getState().startReply(targetOf('a') as never);
    result.current.draft.setState('half a');
  });
  const { returnComment } = result.current;
  expect(showTo(null)).toEqual(['', 'a']);
  act(() => result.current.store.getState().reset());
  expect(showTo('ben')).toEqual(['', undefined]);
  expect(showTo('me')).toEqual(['half a', 'a']);

  act(() => result.current.draft.setState(''));
  showTo(null);
  returnComment({ text: 'failed', replyTarget: null });
  expect(showTo('ben')[0]).toBe('');
  expect(showTo('me')[0]).toBe('failed');
});
