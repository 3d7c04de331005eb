import { expect, it } from 'vitest';
import { resolveCorvaleViewMode } from './view-mode';

it.each([
  [1920, 1080, 'split'],
  [900, 1000, 'split'],
  [899, 1000, 'vertical'],
  [1920, 0, 'vertical'],
  [0, 0, 'vertical'],
])('resolveCorvaleViewMode: a video of %i by %i is shown %s', (widthPx, heightPx, mode) => {
  expect(resolveCorvaleViewMode({ widthPx, heightPx })).toBe(mode);
});
