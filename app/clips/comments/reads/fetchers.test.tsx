/*
 * Runs the fetchers against a real store and scripted GraphQL answers, to check what the list
 * holds when requests overlap, fail or bring nothing new. Each test renders the hook in its own
 * provider, starts loads that return nothing, and polls the store until the outcome shows. The
 * order of answers is controlled by promises that a test resolves by hand. `result.current` can be
 * taken apart once, because the fetchers stay the same across renders.
 */
import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { REGISTERED_MS } from '#app/platform';
import { type GraphQLAnswers, TestProviders } from '#test/kit';
import type { ClipComment } from '../model';
import { ClipCommentsStoreProvider, threadOf, useClipCommentsStoreApi } from '../store';
import { useClipCommentsFetchers } from './fetchers';
import { createOpenGuard } from './open-guard';

/**
 * Shared by the tests, which works because none of them calls `abandon`: every response stays
 * current.
 */
const guard = createOpenGuard();

const node = (id: string) => ({
  __typename: 'ClipComment',
  id,
  body: id,
  likeCount: 0,
  replyCount: 3,
  isHeartedByCreator: false,
  isLikedByViewer: false,
  isDownvotedByViewer: false,
  isCollapsedByCommunity: false,
  createdAt: null,
  editedAt: null,
  author: { __typename: 'User', id: 'u', login: 'mira', displayName: 'Mira', profileImageURL: null },
  authorBadges: null,
  emotes: null,
  parentComment: null,
});

/** Pages of two from a list that can grow at its head. Cursors are ids. */
function pageOf(ids: readonly string[], after: string | undefined) {
  // Counts from the cursor's present place, so a page after `b` still starts behind `b` when the
  // list has grown at its head.
  const start = after === undefined ? 0 : ids.indexOf(after) + 1;
  const page = ids.slice(start, start + 2);
  return {
    edges: page.map((id) => ({ node: node(id) })),
    pageInfo: { hasNextPage: start + 2 < ids.length, endCursor: page.at(-1) },
  };
}

/**
 * Store and fetchers come from one hook call, so both belong to the same provider.
 */
const renderFetchers = (graphql: GraphQLAnswers) =>
  renderHook(() => ({ store: useClipCommentsStoreApi(), ...useClipCommentsFetchers(guard) }), {
    wrapper: ({ children }) => (
      <TestProviders graphql={graphql}>
        <ClipCommentsStoreProvider clipSlug="slug" initialCommentCount={30}>
          {children}
        </ClipCommentsStoreProvider>
      </TestProviders>
    ),
  });

// The viewer's comment is confirmed while the first page is under way. That page was put together
// without it, so showing it would take the comment off the list.
it('useClipCommentsFetchers keeps a comment that the next first pages may still lack', async () => {
  const comments = ['a', 'b'];
  const waiting: (() => void)[] = [];
  const { result } = renderFetchers({
    ClipCommentsQuery() {
      // The copy fixes the answer at the time of the request; a later change to `comments` doesn't
      // reach a page that is already waiting.
      const clip = { __typename: 'Clip', id: 'clip', comments: pageOf([...comments], undefined) };
      return new Promise((resolve) => waiting.push(() => resolve({ clip })));
    },
  });
  const { store, loadFirstPage } = result.current;
  const { insertPendingComment, confirmPendingComment } = store.getState();
  loadFirstPage();
  await expect.poll(() => waiting.length).toBe(1);
  insertPendingComment({ id: 'local', parentCommentID: null } as ClipComment);
  confirmPendingComment('local', { id: 'mine', parentCommentID: null } as ClipComment);
  // A real service answers as before for a moment.
  setTimeout(() => comments.unshift('mine'), 300);
  // The page `a b` arrives, but the pending comments have changed since its request, so it is
  // dropped and requested again.
  waiting[0]?.();
  // The second request first waits until the service should list the new comment, hence the longer
  // timeout.
  await expect.poll(() => waiting.length, { timeout: 2 * REGISTERED_MS }).toBe(2);
  waiting[1]?.();
  await expect.poll(() => store.getState().isLoading).toBe(false);
  // A page holds two, so `b` has moved to the next one. The count is the initial 30 plus the
  // viewer's own comment.
  expect(store.getState()).toMatchObject({ commentIds: ['mine', 'a'], commentCount: 31 });
});

// A further page is tied to the cursor it was requested with. Here the reload replaces that cursor
// before the page comes.
it('useClipCommentsFetchers leaves no gap when a reload of the list overtakes a page', async () => {
  let comments = ['a', 'b', 'c', 'd', 'e'];
  const replies = ['r1', 'r2', 'r3'];
  let release = () => {};
  /** Holds back the pages after the first until `release` is called. */
  const later = new Promise<void>((resolve) => {
    release = resolve;
  });
  const graphql: GraphQLAnswers = {
    async ClipCommentsQuery({ after }: { after?: string }) {
      // Waits before it reads `comments`, so a held page is cut from the list as it stands after
      // the release.
      if (after) await later;
      return { clip: { __typename: 'Clip', id: 'clip', comments: pageOf(comments, after) } };
    },
    async ClipCommentRepliesQuery({ after }: { after?: string }) {
      if (after) await later;
      return { clipComment: { __typename: 'ClipComment', id: 'a', replies: pageOf(replies, after) } };
    },
  };
  const { result } = renderFetchers(graphql);
  const { store, loadFirstPage, loadNextPage, loadReplies } = result.current;
  const ids = () => store.getState().commentIds.join('');
  const replyIds = () => threadOf(store.getState(), 'a').ids.join(' ');

  loadFirstPage();
  await expect.poll(ids).toBe('ab');
  loadReplies('a');
  await expect.poll(replyIds).toBe('r1 r2');

  // Both requests are now held: comments after `b` and replies after `r2`.
  loadNextPage();
  loadReplies('a');
  comments = ['x', ...comments];
  loadFirstPage();
  // The reload must have landed before the release, or the held page would still fit.
  await expect.poll(ids).toBe('xa');
  release();
  // The held page after `b` holds `c d`; added to `x a` it would skip `b`. The cursor is now `a`,
  // so the page is requested again from there and brings `b c`.
  await expect.poll(ids).toBe('xabc');
  // The held page of replies has `r3` alone, which mustn't stand without the two before it.
  await expect.poll(replyIds).toBe('r1 r2');
});

// One call of `loadNextPage` must go through page 1, which is empty, and page 2, which repeats
// `b`, up to page 3. Stopping earlier would leave the list stuck, as it asks for more only after
// it has grown.
it('useClipCommentsFetchers reads past pages that add no comment', async () => {
  const pages: Record<string, string[]> = { '0': ['a', 'b'], '1': [], '2': ['b'], '3': ['c'] };
  const { result } = renderFetchers({
    // The first request has no `after`, so the default picks page 0.
    ClipCommentsQuery({ after = '0' }: { after?: string }) {
      const edges = pages[after]?.map((id) => ({ node: node(id) }));
      const pageInfo = { hasNextPage: after !== '3', endCursor: String(Number(after) + 1) };
      return { clip: { __typename: 'Clip', id: 'clip', comments: { edges, pageInfo } } };
    },
  });
  const { store, loadFirstPage, loadNextPage } = result.current;
  const ids = () => store.getState().commentIds.join('');
  loadFirstPage();
  await expect.poll(ids).toBe('ab');
  loadNextPage();
  await expect.poll(ids).toBe('abc');
});

it('useClipCommentsFetchers leaves out a comment that fails, and lists the others', async () => {
  // The first entry is null and the error's path points at it, as when a service fails on one node
  // but answers the rest.
  const comments = { ...pageOf(['a'], undefined), edges: [{ node: null }, { node: node('a') }] };
  const { result } = renderFetchers({
    ClipCommentsQuery: {
      data: { clip: { __typename: 'Clip', id: 'clip', comments } },
      errors: [{ message: 'timeout', path: ['clip', 'comments', 'edges', 0, 'node'] }],
    },
  });
  const { store, loadFirstPage } = result.current;
  loadFirstPage();
  await expect.poll(() => store.getState().isLoading).toBe(false);
  // A failed entry doesn't count as a failed load.
  expect(store.getState()).toMatchObject({ commentIds: ['a'], error: null });
});

it('useClipCommentsFetchers repeats the threads that have failed', async () => {
  let isDown = true;
  const { result } = renderFetchers({
    async ClipCommentRepliesQuery() {
      if (isDown) throw new Error('offline');
      return { clipComment: { __typename: 'ClipComment', id: 'a', replies: pageOf(['r'], undefined) } };
    },
  });
  const { store, loadReplies, retryFailed } = result.current;
  const thread = () => threadOf(store.getState(), 'a');
  loadReplies('a');
  await expect.poll(() => thread().hasError).toBe(true);
  // Changed only after the failure is in the store, so the reply can come from nothing but
  // `retryFailed`.
  isDown = false;
  retryFailed();
  await expect.poll(() => thread().ids).toEqual(['r']);
});
