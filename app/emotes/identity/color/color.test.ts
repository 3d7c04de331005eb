import { expect, it } from 'vitest';
import { COLOR_ROWS, GRAY_ROW } from './grid-colors';
import { hexToRgb, normalizeHexColor, rgbToHex } from './hex';

it.each([
  [' 9146ff ', '#9146FF'],
  ['#9146ff', '#9146FF'],
  ['#abc', null],
  ['9146FG', null],
  ['##9146FF', null],
  ['', null],
])('normalizeHexColor(%j) is %j', (text, hex) => expect(normalizeHexColor(text)).toBe(hex));

it('rgbToHex clamps, rounds and pads', () => {
  expect(rgbToHex({ red: 300, green: -5, blue: 127.5 })).toBe('#FF0080');
  expect(rgbToHex({ red: 0.4, green: 15, blue: 16 })).toBe('#000F10');
});

it('rgbToHex: the grid has 88 different colours, each of which survives the sliders', () => {
  const colors = [GRAY_ROW, ...COLOR_ROWS].flat();
  expect(new Set(colors).size).toBe(88);
  expect(colors.map((hex) => rgbToHex(hexToRgb(hex)))).toEqual(colors);
  expect([GRAY_ROW[7], GRAY_ROW[9], COLOR_ROWS[0]?.[10]]).toEqual(['#4D4D4D', '#191919', '#004700']);
});
