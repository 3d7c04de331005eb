/*
 * Drives one mounted relay through tab changes and shows that the handlers taken from the first
 * render keep acting on the latest target.
 */
import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import type { FeedTabKey } from '../model';
import { useFollowingRefreshRelay } from './refresh-relay';

it('useFollowingRefreshRelay refreshes the tab that is shown, and Following only while it is registered', () => {
  const refreshed: string[] = [];
  const { result, rerender } = renderHook(
    (target: FeedTabKey) =>
      useFollowingRefreshRelay({ target, refetchLiveFeed: () => refreshed.push('live') }),
    { initialProps: 'live' },
  );
  const { onRefreshHandle, handleShelfPullRefresh } = result.current;
  const pullOn = (tab: FeedTabKey) => {
    rerender(tab);
    handleShelfPullRefresh();
    // Emptying the log while returning it lets each pull see only its own calls, so [] means that
    // the pull reached nobody.
    return refreshed.splice(0);
  };

  onRefreshHandle(() => refreshed.push('following'));
  expect([pullOn('following'), pullOn('live'), pullOn('clips')]).toEqual([['following'], ['live'], []]);
  onRefreshHandle(null);
  expect(pullOn('following')).toEqual([]);
});
