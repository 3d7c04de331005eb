import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { hideChannel, unhideChannel, useWithoutHiddenChannels } from '#app/screens/shared/hidden-channels';
import { nextActiveLiveChannelId } from './active-channel';
import { selectCategoryContentNoticeVariants } from './use-content-notice';

it.each([
  ['a', ['b', 'c'], 'b'],
  ['a', ['c', 'a'], 'a'],
  ['a', [], undefined],
  [undefined, ['c', 'a'], 'c'],
])('nextActiveLiveChannelId: from %s with %j viewable is %s', (active, viewable, next) => {
  expect(nextActiveLiveChannelId(active, viewable)).toBe(next);
});

it.each([
  [true, false, false, ['may-contain-labeled']],
  [true, false, true, ['may-contain-labeled', 'content-removed']],
  [true, true, false, ['content-removed']],
  [false, true, false, []],
])(
  'selectCategoryContentNoticeVariants: banner %s, filtered %s, mature games filtered %s',
  (isBannerCategory, isContentFiltered, isMatureGamesFiltered, variants) => {
    const signals = { isBannerCategory, isContentFiltered, isMatureGamesFiltered, isGamingCategory: true };
    expect(selectCategoryContentNoticeVariants(signals)).toEqual(variants);
  },
);

it('useWithoutHiddenChannels shows a channel again, but no other one that was hidden', () => {
  const streams = ['a', 'b', 'c'].map((id) => ({ broadcaster: { id } }));
  const { result } = renderHook(() => useWithoutHiddenChannels(streams));
  const ids = () => result.current.map(({ broadcaster }) => broadcaster.id);
  act(() => ['a', 'b'].forEach(hideChannel));
  expect(ids()).toEqual(['c']);
  act(() => unhideChannel('a'));
  expect(ids()).toEqual(['a', 'c']);
});
