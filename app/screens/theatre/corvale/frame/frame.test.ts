import { expect, it } from 'vitest';
import { CORVALE_PORTRAIT_ASPECT_RATIO, resolveCorvaleViewMode, tallVideoMargin } from './view-mode';

it.each([
  [1920, 1080, 'split'],
  [900, 1000, 'split'],
  [899, 1000, 'vertical'],
  [1920, 0, 'vertical'],
  [0, 0, 'vertical'],
])('resolveCorvaleViewMode: a video of %i by %i is shown %s', (widthPx, heightPx, mode) => {
  expect(resolveCorvaleViewMode({ widthPx, heightPx })).toBe(mode);
});

it.each([
  ['a phone', 390, 797, 0],
  ['a short phone, whose status bar costs a few points', 375, 647, 0],
  ['an open foldable', 720, 800, 135],
  ['half a screen', 390, 430, 74],
])('tallVideoMargin: %s', (_name, width, height, margin) => {
  expect(tallVideoMargin(CORVALE_PORTRAIT_ASPECT_RATIO, { width, height })).toBe(margin);
});
