/*
 * Checks the alpha read from colour texts, including clamping (1.7 gives 1) and doubled short-hex
 * digits (8 becomes 88, or 136).
 */
import { expect, it } from 'vitest';
import { stopOpacity } from './gradient-fill';

it.each([
  ['RGBA( 255, 0, 0, .25 )', 0.25],
  ['rgba(255, 0, 0, 1.7)', 1],
  ['rgb(255, 0, 0)', 1],
  ['#ff000080', 128 / 255],
  ['#f008', 136 / 255],
])('stopOpacity: %s', (color, opacity) => {
  expect(stopOpacity(color)).toBe(opacity);
});
