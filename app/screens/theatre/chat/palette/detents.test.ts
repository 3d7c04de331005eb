import { expect, it } from 'vitest';
import { paletteDetents, snapsToLarge } from './detents';

it.each([
  [0, 300, 300],
  [600, 300, 600],
  [200, 200, 200],
])('paletteDetents in a frame of %i are %i and %i', (available, compact, large) => {
  expect(paletteDetents(available, 300)).toEqual({ compact, large });
});

it.each([
  [0.6, 0, true],
  [0.6, 600, false],
  [0.3, -600, true],
  [0.5, -500, false],
])('snapsToLarge at %f with velocity %i is %s', (progress, velocity, expected) => {
  expect(snapsToLarge(progress, velocity)).toBe(expected);
});
