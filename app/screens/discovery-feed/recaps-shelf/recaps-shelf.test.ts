import { act, waitFor } from '@testing-library/react';
import { createIntl } from 'react-intl';
import { Image } from 'react-native';
import { afterEach, expect, it, vi } from 'vitest';
import { hostNavigation } from '#app/host';
import { noop, setNetworkType } from '#app/platform';
import { createTestPlatform, renderHookWithProviders } from '#test/kit';
import { formatRecapsShelfTimeAgo } from './card/time';
import { useRecapsShelfCardThumbnail } from './card/use-thumbnail';
import { openCategoryRecapsShelfItem, openRecapsShelfItem, type RecapsShelfItem } from './data';
import { drawableClips, drawableClipsFrom } from './data/recap';
import { useCategoryRecapsShelfEnabled, useCategoryShelfArm } from './flags';
import { formatRecapClipCount } from './row/texts';

const intl = createIntl({ locale: 'en' });
const DAY = 24 * 60;

afterEach(() => vi.restoreAllMocks());

it.each([
  [0.5, 'Just now', 'just now'],
  [9, 'Just now', '9 minutes ago'],
  [61, '1h ago', '1 hour ago'],
  [47 * 60, 'Yesterday', 'Yesterday'],
  [28 * DAY, '1 month ago', '4 weeks ago'],
  [359 * DAY, '11 months ago', '11 months ago'],
  [360 * DAY, '1 year ago', '1 year ago'],
])('a recap of %d minutes ago reads "%s" on the shelf and "%s" in the row', (minutes, shelf, row) => {
  expect(formatRecapsShelfTimeAgo(intl, 0, minutes * 60_000)).toBe(shelf);
  expect(formatRecapClipCount(intl, 5, 0, minutes * 60_000)).toBe(`5 clips · ${row}`);
});

it('drawableClips skips unfinished clips and prefers portrait; drawableClipsFrom rotates them', () => {
  const wide = { thumbnailURL: 'wide', aspectRatio: 2 };
  const tall = { thumbnailURL: 'tall', aspectRatio: 0.5 };
  const assetLists = [[{ ...tall, creationState: 'CREATING' }], [wide, tall], [wide]];
  const recap = { id: '1', clips: assetLists.map((assets) => ({ clip: { assets } })) };
  expect(drawableClips(recap).map(({ thumbnailUrl }) => thumbnailUrl)).toEqual(['tall', 'wide']);
  expect(drawableClips(recap, 'first')[0]?.thumbnailUrl).toBe('wide');
  expect(drawableClipsFrom(recap, 2).map(({ index }) => index)).toEqual([2, 1]);
  expect(drawableClipsFrom(recap, 5).map(({ index }) => index)).toEqual([1, 2]);
});

it('useRecapsShelfCardThumbnail tries each thumbnail once, and again when one can be loaded', async () => {
  const item = { thumbnailUrl: 'a', thumbnailFallbackUrls: ['a', 'b'] } as unknown as RecapsShelfItem;
  const { result } = renderHookWithProviders(() => useRecapsShelfCardThumbnail(item));
  const failNext = () => act(() => result.current.onError());
  failNext();
  expect(result.current).toMatchObject({ src: 'b', failed: false });
  failNext();
  expect(result.current.failed).toBe(true);
  vi.spyOn(Image, 'prefetch').mockRejectedValueOnce(new Error('404')).mockResolvedValue(true);
  act(() => setNetworkType('none'));
  act(() => setNetworkType('wifi'));
  await waitFor(() => expect(result.current).toMatchObject({ src: 'a', failed: false }));
});

it.each([
  ['recaps', true, 'recaps', true],
  ['clips', true, 'clips', false],
  ['Recaps', true, 'control', false],
  ['recaps', false, 'control', false],
])('useCategoryShelfArm of the flag "%s", with enabled %s, is %s', (value, enabled, arm, hasRecaps) => {
  const { platform } = createTestPlatform({ flags: { 'pemmaro-category-recaps-experiment': value } });
  const { result } = renderHookWithProviders(
    () => [useCategoryShelfArm(enabled), useCategoryRecapsShelfEnabled(enabled)],
    { platform },
  );
  expect(result.current).toEqual([arm, hasRecaps]);
});

it('openRecapsShelfItem falls back to the stories viewer, and warns when the host has none', () => {
  const openStories = vi
    .spyOn(hostNavigation, 'openStories')
    .mockReturnValueOnce(true)
    .mockReturnValue(false);
  const warn = vi.spyOn(console, 'warn').mockImplementation(noop);
  const story = { id: 'story_p', kind: 'story', storyId: 's', creatorId: '1' } as RecapsShelfItem;
  openRecapsShelfItem(story, [story]);
  openCategoryRecapsShelfItem({ recapId: 'r', creatorId: null });
  openCategoryRecapsShelfItem({ recapId: 'r', creatorId: '2' });
  expect(openStories.mock.calls).toEqual([
    ['1', 's'],
    ['2', null],
  ]);
  expect(warn.mock.calls).toEqual([
    ['[DiscoveryFeed] Category recaps-shelf card tapped (2) but no host stories viewer is available.'],
  ]);
});
