import { expect, it } from 'vitest';
import { boxArtRequestWidth, boxArtUrl, vodThumbnailUrl } from './image-templates';
import { resumeFraction } from './resume-fraction';
import { doesStreamContainSexualThemes, rowThumbnailSource } from './stream-thumbnail';

const TALL = { previewImageURL: 'wide', verticalPreviewImageURL: 'tall', width: 720, height: 1280 };

it.each([
  ['a portrait stream', {}, { uri: 'tall', vertical: true }],
  ['no portrait preview', { verticalPreviewImageURL: '' }, { uri: 'wide', vertical: false }],
  ['a dual-format stream', { isDualFormat: true }, { uri: 'wide', vertical: false }],
  ['a square stream', { height: 720 }, { uri: 'wide', vertical: false }],
  ['no size', { width: null, height: null }, { uri: 'wide', vertical: false }],
  ['no preview', { previewImageURL: null, verticalPreviewImageURL: null }, null],
])('rowThumbnailSource of %s', (_, change, source) =>
  expect(rowThumbnailSource({ ...TALL, ...change })).toEqual(source),
);

it.each([
  [null, false],
  ['', false],
  ['BLUR_NOT_REQUIRED', false],
  ['SEXUAL_THEMES', true],
])('doesStreamContainSexualThemes for the reason %j', (blurReason, isBlurred) =>
  expect(doesStreamContainSexualThemes({ previewThumbnailProperties: { blurReason } })).toBe(isBlurred),
);

it.each([
  [52, 1, 52],
  [52.5, 1, 138],
  [72, 3, 276],
  [300, 3, 832],
])('boxArtRequestWidth of %d at ratio %d', (width, ratio, asked) =>
  expect(boxArtRequestWidth(width, ratio)).toBe(asked),
);

it('boxArtUrl falls back on the generic image, in whole pixels', () =>
  expect(boxArtUrl(null, 72, 2)).toMatch(/\/vxr-static\/404_boxart-208x277\.jpg$/));

it.each([
  ['/t-{width}x{height}.jpg', 200, /^\/t-640x360\.jpg$/],
  ['/t-{width}x{height}.jpg', 900, /^\/t-1280x720\.jpg$/],
  ['/processing-{width}x{height}.jpg', 160, /404_preview-320x180\.jpg$/],
  [null, 200, /404_preview-640x360\.jpg$/],
])('vodThumbnailUrl of %s, %d wide', (template, width, url) =>
  expect(vodThumbnailUrl(template, width, 2)).toMatch(url),
);

it.each([
  [30, 120, 0.25],
  [130, 120, 1],
  [30, 0, null],
  [null, 120, null],
])('resumeFraction of %s in %s', (position, length, fraction) =>
  expect(resumeFraction(position, length)).toBe(fraction),
);
