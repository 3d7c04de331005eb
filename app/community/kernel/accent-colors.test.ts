import { expect, it } from 'vitest';
import { contrastRatio, relativeLuminance } from '#app/platform';
import { accentColorGenerator, creatorAccentProgressColor, type Rgb } from './accent-colors';

it.each<Rgb>([
  [145, 71, 255],
  [255, 0, 0],
  [0, 200, 83],
  [255, 255, 0],
  [0, 0, 0],
])('accentColorGenerator: the shades of %i, %i, %i are ordered and readable', (...rgb) => {
  const shades = accentColorGenerator(rgb);
  const luminances = shades.map(relativeLuminance);
  expect(luminances).toEqual([...luminances].sort((a, b) => a - b));
  expect(luminances[4]).toBeGreaterThanOrEqual(0.3);
  expect(contrastRatio(shades[2], [255, 255, 255])).toBeGreaterThanOrEqual(4.5);
  expect(contrastRatio(shades[1], shades[4])).toBeGreaterThanOrEqual(4.5);
});

it.each([
  ['FFF', false, '#ffffff'],
  [' #fff ', true, '#767676'],
  ['000000', false, '#959595'],
  ['00C853', false, '#00c853'],
  ['rgb(0, 200, 83)', false, '#00c853'],
  ['ffff', false, null],
  ['nonsense', true, null],
  ['  ', true, null],
])('creatorAccentProgressColor(%j, dark: %s) is %s', (color, dark, accent) => {
  expect(creatorAccentProgressColor(color, dark)).toBe(accent);
});
