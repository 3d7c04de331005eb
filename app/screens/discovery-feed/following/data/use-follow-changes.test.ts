/*
 * Tests the two hooks that keep the Following tab in step with follows made elsewhere. The reload
 * hook runs against real follow and stream end reports with a mocked reload, and the other against
 * a real store and follow memory. Changes of focus are played through `rerender`.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { reportCategoryFollowCommitted, reportFollowCommitted } from '#app/follow';
import { useReportStreamEnd } from '#app/theatre-session/entry';
import { createFollowMemory } from '../../context';
import { createUnfollowedChannelsStore } from '../stores';
import { useReloadOnFollowChanges, useReturnOfUnfollowed } from './use-follow-changes';

it('useReloadOnFollowChanges reloads when the tab is next shown, until a reload succeeds', async () => {
  vi.useFakeTimers();
  // The first reload fails, which must leave the tab marked as outdated.
  const reload = vi.fn(async () => ({})).mockRejectedValueOnce(new Error('offline'));
  // Advancing the timers asynchronously also lets the reload's promise settle, and `act` applies
  // the state that follows.
  const settle = () => act(() => vi.advanceTimersByTimeAsync(1));
  const unfollowed = createUnfollowedChannelsStore();
  let hasChannels = true;
  const { result, rerender } = renderHook(
    (isFocused: boolean) =>
      useReloadOnFollowChanges({ viewerId: 'me', isFocused, unfollowed, hasChannels, reload }),
    { initialProps: false },
  );
  act(() => reportFollowCommitted('me', 'kestrel'));
  const reloads = [];
  const lacks = [];
  for (const isFocused of [false, true, false, true, false, true]) {
    rerender(isFocused);
    await settle();
    reloads.push(reload.mock.calls.length);
    lacks.push(result.current);
  }
  // The follow came while the tab was hidden, so the first step reloads nothing. The first showing
  // makes call 1, which fails, and the flag stays true. The second showing makes call 2, which
  // succeeds and clears it, so the third adds none.
  expect(reloads).toEqual([0, 1, 1, 2, 2, 2]);
  expect(lacks).toEqual([true, true, true, false, false, false]);

  // The tab also lists the followed categories.
  act(() => reportCategoryFollowCommitted());
  // The tab is still focused after the loop, so this change reloads at once.
  await settle();
  expect(reload).toHaveBeenCalledTimes(3);

  // An unfollow in the tab itself matters only if it was the last channel.
  unfollowed.getState().markUnfollowed('kestrel');
  for (const count of [3, 4]) {
    // On the first pass other channels remain, so the unfollow is ignored and the count stays at
    // 3. On the second none remain, and the same report brings it to 4.
    hasChannels = count === 3;
    rerender(true);
    act(() => reportFollowCommitted('me', 'kestrel'));
    await settle();
    expect(reload).toHaveBeenCalledTimes(count);
  }
});

it.each([true, false])(
  'useReloadOnFollowChanges reloads after an ended stream if it lists channels: %s',
  (hasChannels) => {
    const unfollowed = createUnfollowedChannelsStore();
    const reload = async () => ({});
    const { result } = renderHook(() =>
      useReloadOnFollowChanges({ viewerId: 'me', isFocused: false, unfollowed, hasChannels, reload }),
    );
    // Unmounting this hook is what reports the end of a stream. The tab isn't focused, so the
    // change shows in the returned flag and not in a reload.
    const theatre = renderHook(() => useReportStreamEnd(true));
    act(() => theatre.unmount());
    expect(result.current).toBe(hasChannels);
  },
);

it('useReturnOfUnfollowed shows only the channels that were followed again', () => {
  const unfollowed = createUnfollowedChannelsStore();
  const follows = createFollowMemory();
  renderHook(() => useReturnOfUnfollowed(unfollowed, follows));
  const { markUnfollowed, settle } = unfollowed.getState();
  // What the memory holds of heron is older than the unfollow.
  follows.set('heron', true);
  for (const id of ['kestrel', 'heron']) {
    markUnfollowed(id);
    settle(id);
  }
  // An unfollow report is ignored, and the follow after it clears kestrel. Heron's follow was
  // reported before it was marked, so nothing clears it.
  follows.set('kestrel', false);
  follows.set('kestrel', true);
  expect([...unfollowed.getState().unfollowedIds]).toEqual(['heron']);
});
