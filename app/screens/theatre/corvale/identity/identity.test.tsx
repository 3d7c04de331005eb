import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { resolveCorvaleSupportButtons } from './support';
import { useCorvaleTopBarState } from './top-bar-state';

const VIEWER = {
  isCreator: false,
  hasSubscriptionProducts: true,
  isFollowing: false,
  isSubscribed: false,
  isUpgradeEligible: false,
  acceptsGift: true,
};
const SUBSCRIBER = { isSubscribed: true, isUpgradeEligible: true };

it.each([
  [{ isCreator: true }, {}, ''],
  [{ hasSubscriptionProducts: false }, {}, 'follow'],
  [{ hasSubscriptionProducts: false, isFollowing: true }, {}, ''],
  [{}, {}, 'follow (subscribe)'],
  [{ isFollowing: true }, {}, 'subscribe'],
  [{ isFollowing: true }, { isExpanded: true }, 'follow gift subscribe'],
  [SUBSCRIBER, {}, 'follow upgrade (gift)'],
  [{ ...SUBSCRIBER, isFollowing: true, acceptsGift: false }, {}, 'upgrade'],
  [{ ...SUBSCRIBER, isFollowing: true }, { isLargeAccessibilityText: true }, 'upgrade gift'],
])('resolveCorvaleSupportButtons: %o with %o gives "%s" (icons in brackets)', (state, options, expected) => {
  const buttons = resolveCorvaleSupportButtons({ ...VIEWER, ...state }, options);
  expect(buttons.map(({ kind, iconOnly }) => (iconOnly ? `(${kind})` : kind)).join(' ')).toBe(expected);
});

it('useCorvaleTopBarState: rests 6 s after the last change of key, unless pinned', () => {
  vi.useFakeTimers();
  const { result, rerender } = renderHook(({ isPinned, key }) => useCorvaleTopBarState(isPinned, key), {
    initialProps: { isPinned: false, key: 'juniper' },
  });
  act(() => vi.advanceTimersByTime(4000));
  rerender({ isPinned: false, key: 'tamsin' });
  act(() => vi.advanceTimersByTime(5999));
  expect(result.current).toEqual({ expanded: true, actionButtonSet: 'load-in' });
  act(() => vi.advanceTimersByTime(1));
  expect(result.current).toEqual({ expanded: false, actionButtonSet: 'default' });
  rerender({ isPinned: true, key: 'tamsin' });
  expect(result.current).toEqual({ expanded: true, actionButtonSet: null });
});
