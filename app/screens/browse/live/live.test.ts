import { expect, it } from 'vitest';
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
