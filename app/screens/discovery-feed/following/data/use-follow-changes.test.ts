import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { reportCategoryFollowCommitted, reportFollowCommitted } from '#app/follow';
import { createUnfollowedChannelsStore } from '../stores';
import { useReloadOnFollowChanges } from './use-follow-changes';

it('useReloadOnFollowChanges reloads when the tab is next shown, until a reload succeeds', async () => {
  vi.useFakeTimers();
  const reload = vi.fn(async () => ({})).mockRejectedValueOnce(new Error('offline'));
  const settle = () => act(() => vi.advanceTimersByTimeAsync(1));
  const unfollowed = createUnfollowedChannelsStore();
  const { result, rerender } = renderHook(
    (isFocused: boolean) => useReloadOnFollowChanges({ viewerId: 'me', isFocused, unfollowed, reload }),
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
  expect(reloads).toEqual([0, 1, 1, 2, 2, 2]);
  expect(lacks).toEqual([true, true, true, false, false, false]);

  // The tab also lists the followed categories.
  act(() => reportCategoryFollowCommitted());
  await settle();
  expect(reload).toHaveBeenCalledTimes(3);
});
