/*
 * Exercises the comments store through its public actions, without React. The cases interleave the
 * viewer's pending comments and replies with pages that arrive before or after a confirmation.
 * They pin down the display order, the counts, and that an action without effect does not notify
 * subscribers.
 */
import { expect, it, vi } from 'vitest';
import type { ClipComment } from '../model';
import { createClipCommentsStore } from './store';

/**
 * The cast lets a test give only the fields it needs; the id doubles as the body.
 */
const comment = (id: string, more: Partial<ClipComment> = {}) =>
  ({ id, body: id, parentCommentID: null, replyCount: 0, ...more }) as ClipComment;

/**
 * A last page by default, since `nextCursor` is null; tests that need a further page override it.
 */
const page = (...comments: ClipComment[]) => ({ comments, nextCursor: null, pageCount: comments.length });

/**
 * The spread supplies the actions, which stay valid. The state values in it are only a snapshot,
 * so tests read current state by calling `state()`.
 */
function setUp(initialCommentCount = 0) {
  const store = createClipCommentsStore({ clipSlug: 'clip', initialCommentCount });
  return { store, state: store.getState, ...store.getState() };
}

// With 12, two insertions make 14, the page keeps 14, and two discards return to 12. With 0, the
// page's own two comments become the base, so the count is 4 and then 2.
it.each([
  [12, 12],
  [0, 2],
])('createClipCommentsStore counts pending comments on top of the initial count %i', (initial, stored) => {
  const { state, insertPendingComment, receiveFirstPage, discardPendingComment } = setUp(initial);
  insertPendingComment(comment('local_1'));
  insertPendingComment(comment('local_2'));
  receiveFirstPage(page(comment('a'), comment('b')));
  expect(state()).toMatchObject({ commentIds: ['local_1', 'local_2', 'a', 'b'], commentCount: stored + 2 });
  discardPendingComment('local_1');
  discardPendingComment('local_2');
  expect(state()).toMatchObject({ commentIds: ['a', 'b'], commentCount: stored });
});

// In the first row, 30 plus the sent comment is 31, and `theirs` and `overtaken`, new ahead of the
// known `a`, make 33. The comment after `a` adds nothing, as it may simply not have been loaded.
// In the second row the page holds both comments, so the count is 2.
it.each([
  [30, 'more', ['a'], ['theirs', 'mine', 'overtaken', 'a', 'not loaded before'], 33],
  [0, null, [], ['mine', 'overtaken'], 2],
])(
  'createClipCommentsStore: of %i comments a reloaded first page keeps the sent one in the count, and adds those of others',
  (initial, nextCursor, before, after, count) => {
    const { state, insertPendingComment, confirmPendingComment, receiveFirstPage } = setUp(initial);
    const pageOf = (ids: string[]) => page(...ids.map((id) => comment(id)));
    receiveFirstPage({ ...pageOf(before), nextCursor });
    insertPendingComment(comment('local_1'));
    confirmPendingComment('local_1', comment('mine'));
    receiveFirstPage(pageOf(after));
    expect(state().commentCount).toBe(count);
  },
);

// Confirmation does not touch the count, so the page has to settle it while the local copy is
// still pending: 30 plus `theirs` and `mine` is 32. The other author's comment has the same body,
// so the body alone cannot identify the viewer's.
it.each([
  ['a reloaded', 30, 32],
  ['the first', 0, 3],
])(
  'createClipCommentsStore counts a comment once that %s page has before its response',
  (_, initial, count) => {
    const { state, insertPendingComment, confirmPendingComment, receiveFirstPage } = setUp(initial);
    const mine = { authorID: 'me', body: 'Hi' };
    if (initial) receiveFirstPage(page(comment('a')));
    insertPendingComment(comment('local_1', mine));
    receiveFirstPage(
      page(comment('theirs', { authorID: 'ada', body: 'Hi' }), comment('mine', mine), comment('a')),
    );
    confirmPendingComment('local_1', comment('mine', mine));
    expect(state()).toMatchObject({ commentIds: ['theirs', 'mine', 'a'], commentCount: count });
  },
);

// The reply count of 2 is the 1 from the reloaded parent plus the pending reply.
it('createClipCommentsStore: a first page leaves a thread only its pending replies, and lets it load again', () => {
  const { state, receiveFirstPage, receiveReplies, insertPendingReply } = setUp();
  const parent = comment('a', { replyCount: 1 });
  const replies = page(comment('r', { parentCommentID: 'a' }));
  receiveFirstPage(page(parent));
  receiveReplies('a', replies);
  insertPendingReply('a', comment('local_1'));
  receiveFirstPage(page(parent));
  expect(state().repliesByCommentID.get('a')).toMatchObject({ ids: ['local_1'], hasLoaded: false });
  expect(state().commentsById.get('a')?.replyCount).toBe(2);
  receiveReplies('a', replies);
  expect(state().repliesByCommentID.get('a')?.ids).toEqual(['r', 'local_1']);
});

// Until a page lists it, `mine` stays in the thread's `unlistedIds`, so reply `2` is placed above
// it. The last page then fixes its position between `3` and `4`.
it('createClipCommentsStore keeps a sent reply below older ones, until a page has it in its place', () => {
  const { state, receiveFirstPage, receiveReplies, insertPendingReply, confirmPendingReply } = setUp();
  const ids = () => state().repliesByCommentID.get('a')?.ids;
  const pageOf = (...replies: string[]) =>
    page(...replies.map((id) => comment(id, { parentCommentID: 'a' })));
  receiveFirstPage(page(comment('a', { replyCount: 4 })));
  receiveReplies('a', { ...pageOf('1'), nextCursor: 'more' });
  insertPendingReply('a', comment('local_1'));
  confirmPendingReply('a', 'local_1', comment('mine'));
  receiveReplies('a', { ...pageOf('2'), nextCursor: 'more' });
  expect(ids()).toEqual(['1', '2', 'mine']);
  receiveReplies('a', pageOf('3', 'mine', '4'));
  expect(ids()).toEqual(['1', '2', '3', 'mine', '4']);
});

// The confirmation finds `mine` already listed and only drops the local id. The later page still
// refreshes the stored fields, here `likeCount`.
it('createClipCommentsStore lists a comment once, whether a page or the confirmation brings it first', () => {
  const { state, insertPendingComment, confirmPendingComment, receiveNextPage } = setUp();
  insertPendingComment(comment('local_1'));
  receiveNextPage(page(comment('mine')));
  confirmPendingComment('local_1', comment('mine'));
  receiveNextPage(page(comment('mine', { likeCount: 3 })));
  expect(state().commentIds).toEqual(['mine']);
  expect(state().commentsById.get('mine')?.likeCount).toBe(3);
});

it('createClipCommentsStore notifies nobody of late responses and unchanged values', () => {
  const { store, ...actions } = setUp();
  // Revealed before the listener subscribes, so that the same call below has nothing left to
  // change.
  actions.revealComment('a');
  const listener = vi.fn();
  store.subscribe(listener);
  actions.revealComment('a');
  actions.receiveEligibility({ kind: 'loading' });
  // The parent is not stored, so nothing is inserted and `local_1` never becomes pending for the
  // two calls after it.
  actions.insertPendingReply('gone', comment('local_1'));
  actions.confirmPendingReply('gone', 'local_1', comment('r'));
  actions.discardPendingReply('gone', 'local_1');
  actions.confirmPendingComment('local_2', comment('b'));
  actions.discardPendingComment('local_2');
  expect(listener).not.toHaveBeenCalled();
});
