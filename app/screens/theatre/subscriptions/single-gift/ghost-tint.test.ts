import { expect, test } from 'vitest';
import { resolveGhostTileTint } from './ghost-tint';

test.each([
  ['#9147FF', '#2300ff', '#ff8eff'],
  [' fff', '#ffffff', '#ffffff'],
  ['#12345', '#000000', '#ffffff'],
])('resolveGhostTileTint of %j', (color, light, dark) => {
  expect([resolveGhostTileTint(color, 'light'), resolveGhostTileTint(color, 'dark')]).toEqual([light, dark]);
});
