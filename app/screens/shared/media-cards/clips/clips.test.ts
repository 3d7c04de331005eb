/*
 * Pins down the tile arithmetic and the choice of clip thumbnails with fixed inputs. The thumbnail
 * cases build the expected fallback from the same static asset host as the code, so they hold for
 * any configured endpoint.
 */
import { expect, it } from 'vitest';
import { endpoints } from '#app/platform';
import { type ClipCard, clipLandscapeThumbnailURL, portraitThumbnailURL } from './clip-card';
import { clipsGridGeometry } from './geometry';

// The widths 519 and 520 sit on either side of the step to a fourth column; 1000 would fit seven
// but stops at six.
it.each([
  [0, 3, 0],
  [519, 3, 172.33],
  [520, 4, 129.25],
  [1000, 6, 165.83],
])('clipsGridGeometry(%d) has %d columns of %d', (width, columns, tileWidth) => {
  expect(clipsGridGeometry(width)).toMatchObject({ columns, tileWidth: expect.closeTo(tileWidth, 1) });
});

it('clipLandscapeThumbnailURL fills every placeholder, and replaces what is missing or processing', () => {
  const fallback = `${endpoints().staticAssets}/vxr-static/404_preview-480x272.jpg`;
  expect(['/{width}/{width}x{height}', '/processing.jpg', '', null].map(clipLandscapeThumbnailURL)).toEqual([
    '/480/480x272',
    fallback,
    fallback,
    fallback,
  ]);
});

it('portraitThumbnailURL takes the newest portrait cut that has a thumbnail', () => {
  const asset = (thumbnailURL: string, aspectRatio: number | null, day: number) => ({
    id: thumbnailURL,
    thumbnailURL,
    aspectRatio,
    createdAt: `2026-01-0${day}T00:00:00Z`,
  });
  const of = (...assets: ReturnType<typeof asset>[]) => portraitThumbnailURL({ assets } as ClipCard);
  // The first two are newer than any usable cut, so choosing by date alone would fail here.
  const unusable = [asset('wide', 1.78, 9), asset('square', 1, 9), asset('', 0.56, 9)];
  expect(of(...unusable)).toBeUndefined();
  expect(of(...unusable, asset('old', 0.56, 1), asset('new', null, 2))).toBe('new');
});
