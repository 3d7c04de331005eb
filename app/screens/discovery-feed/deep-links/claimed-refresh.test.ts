/*
 * Checks when a link to a clip causes a load and which clip then heads the Clips session. The
 * tests run the real refresh function against a real store, with the query, the clock and the
 * linked clip's lookup replaced. Each test builds its own store, so claims and sessions don't
 * carry over.
 */
import { expect, it, vi } from 'vitest';
import { MAX_AGE_AFTER_COVER_MS } from '#app/platform';
import { createFeedStore, feedKey, linkedClipSlug } from '../store';
import { clipEdge } from '../testing/edges';
import { answerOf, createTestDeps } from '../testing/store';
import { runClaimedClipRefresh } from './claimed-refresh';

function setUp() {
  const query = vi.fn(async () => answerOf([clipEdge(9)]));
  const now = vi.fn(() => 0);
  // The fake lookup takes the edge's number from the slug's last character, so "clip-1" gives edge
  // 1 and the tests must keep to single digits.
  const store = createFeedStore(
    createTestDeps({ query, now, fetchLinkedClip: async (slug) => clipEdge(Number(slug.at(-1))) }),
  );
  return {
    query,
    now,
    reload: () => store.getState().refresh(feedKey('clips')),
    open: (n: number) => runClaimedClipRefresh(store, { clipSlug: `clip-${n}` }),
    head: () => linkedClipSlug(store.getState().sessions[feedKey('clips')]),
  };
}

it('runClaimedClipRefresh loads a link once while it is loading or its clip heads the session', async () => {
  const { query, open, reload, head } = setUp();
  await Promise.all([open(1), open(1)]);
  await open(1);
  // Three opens so far, two overlapping and one after the clip had reached the head, share one
  // query.
  expect(query).toHaveBeenCalledOnce();
  await reload();
  expect(head()).toBeNull();
  await open(1);
  expect(head()).toBe('clip-1');
});

it('runClaimedClipRefresh loads the clip at the head of an old session again', async () => {
  const { query, now, open, head } = setUp();
  await open(1);
  // The session was loaded at time 0, so its age now equals the limit exactly, which already
  // counts as old.
  now.mockReturnValue(MAX_AGE_AFTER_COVER_MS);
  await open(1);
  expect(query).toHaveBeenCalledTimes(2);
  expect(head()).toBe('clip-1');
});

it('runClaimedClipRefresh puts clip A first after links to A, B and A, also when the links overlap', async () => {
  const { open, head } = setUp();
  for (const n of [1, 2, 1]) await open(n);
  expect(head()).toBe('clip-1');
  await Promise.all([3, 4, 3].map(open));
  expect(head()).toBe('clip-3');
});

it.each(['reload', 'open'] as const)(
  'runClaimedClipRefresh still leads to the clip when a failed load is tried again by %s',
  async (retry) => {
    const feed = setUp();
    feed.query.mockRejectedValueOnce(new Error('offline'));
    // Awaited without a catch, so the test also requires that a failed query doesn't reject the
    // call.
    await feed.open(1);
    expect(feed.head()).toBeNull();
    await feed[retry](1);
    expect(feed.head()).toBe('clip-1');
  },
);
