/*
 * Tests both stores directly, without rendering. Fake page fetchers drive the moderated channels
 * through filtering, paging, failure and a change of viewer, and a single sequence of calls covers
 * the unfollowed channels.
 */
import { describe, expect, it, vi } from 'vitest';
import { createLiveModChannelsStore, type LiveModChannelsPage } from './live-mod-channels';
import { createUnfollowedChannelsStore } from './unfollowed-channels';

/**
 * Live, moderated and followed by default. A null count takes the channel offline, and self
 * overrides one relation at a time.
 */
const channel = (login: string, viewersCount: number | null, self = {}) => ({
  id: login,
  login,
  self: { isModerator: true, follower: { followedAt: '2020-01-01T00:00:00Z' }, ...self },
  stream: viewersCount === null ? null : { id: login, viewersCount },
});

/**
 * Each channel's id doubles as its cursor, so the last channel in the list decides which page
 * comes next.
 */
const page = (nodes: ReturnType<typeof channel>[], hasNextPage = false, viewer = 'me') =>
  ({
    currentUser: { id: viewer },
    moderatedChannels: { pageInfo: { hasNextPage }, edges: nodes.map((node) => ({ cursor: node.id, node })) },
  }) as unknown as LiveModChannelsPage;

describe('createLiveModChannelsStore', () => {
  it('keeps the live, followed and moderated channels of all pages, by viewers and then login', async () => {
    // The channels off and a, and b on the next page, each fail exactly one condition: live,
    // followed or moderated.
    const first = page(
      [channel('beta', 10), channel('off', null), channel('a', 1, { follower: null })],
      true,
    );
    const second = page([channel('alpha', 10), channel('big', 20), channel('b', 1, { isModerator: false })]);
    // The first page ends with channel a, so its cursor asks for the second.
    const store = createLiveModChannelsStore(async (after) => (after === 'a' ? second : first));
    await store.getState().refresh('me');
    expect(store.getState().channels.map(({ id }) => id)).toEqual(['big', 'alpha', 'beta']);

    // The second refresh returns equal fields, so it must not notify anyone.
    const listener = vi.fn();
    store.subscribe(listener);
    await store.getState().refresh('me');
    expect(listener).not.toHaveBeenCalled();
  });

  // The last value is the number of channels left after the failure. The old one survives, except
  // when the response belongs to another viewer. In the pagination case, each page ends with
  // cursor x, so the second one repeats it.
  it.each([
    ['Moderated channels pagination did not advance', page([channel('x', 1)], true), 1],
    ['Moderated channels returned a different viewer', page([], false, 'other'), 0],
    ['Moderated channels unavailable', { ...page([]), moderatedChannels: null }, 1],
  ])('fails with "%s"', async (message, failing, kept) => {
    const fetchPage = vi
      .fn()
      .mockResolvedValueOnce(page([channel('old', 1)]))
      .mockResolvedValue(failing);
    const store = createLiveModChannelsStore(fetchPage);
    await store.getState().refresh('me');
    await store.getState().refresh('me');
    expect(store.getState().error?.message).toBe(message);
    expect(store.getState().channels).toHaveLength(kept);
  });

  it('ignores the response for a previous viewer', async () => {
    // The second viewer's load never finishes, so any channel in the state could only come from
    // the first response.
    const fetchPage = vi
      .fn()
      .mockResolvedValueOnce(page([channel('mine', 1)]))
      .mockReturnValue(new Promise(() => {}));
    const store = createLiveModChannelsStore(fetchPage);
    const first = store.getState().refresh('me');
    void store.getState().refresh('other');
    await first;
    expect(store.getState()).toMatchObject({ viewerID: 'other', channels: [], error: null });
  });
});

it('createUnfollowedChannelsStore clears only settled channels', () => {
  const store = createUnfollowedChannelsStore();
  // These functions read the current state when called, so they still work after later updates.
  // The id sets are replaced on each change and must be read afresh.
  const { markUnfollowed, settle, restore, clear, settledIds } = store.getState();
  for (const id of ['pending', 'settled', 'failed']) markUnfollowed(id);
  settle('settled');
  restore('failed');
  expect([...settledIds()]).toEqual(['settled']);
  clear(['pending', 'settled']);
  // The clear skips the pending channel, and the failed one was already shown again by its
  // restore.
  expect([...store.getState().unfollowedIds]).toEqual(['pending']);
});
