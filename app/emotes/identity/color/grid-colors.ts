/*
 * Computes the hex colours of a colour grid once, when the module loads. One row runs through
 * grays, and each entry of the shade table gives a row with every hue at that saturation and
 * brightness. All rows map over the same hue list, so a column keeps its hue from row to row and
 * the gray row has as many cells as the others.
 */
import { rgbToHex } from './hex';

const HUES = [205, 225, 250, 275, 310, 350, 15, 35, 55, 85, 120];

/** Saturation and brightness of each row, in per cent. */
const SHADES = [
  [100, 28],
  [100, 43],
  [100, 58],
  [95, 73],
  [85, 88],
  [58, 95],
  [30, 97],
] as const;

function hsvToHex(hue: number, saturation: number, brightness: number): string {
  const c = (brightness / 100) * (saturation / 100);
  const sector = hue / 60;
  const x = c * (1 - Math.abs((sector % 2) - 1));
  const m = brightness / 100 - c;
  const sectors = [
    [c, x, 0],
    [x, c, 0],
    [0, c, x],
    [0, x, c],
    [x, 0, c],
  ] as const;
  // The index counts steps of 60 degrees. Hue 310 gives 5, past the end of the table, so the
  // fallback supplies the last sector; hue 205 gives 3, which is [0, x, c].
  const [r, g, b] = sectors[Math.floor(sector)] ?? ([c, 0, x] as const);
  return rgbToHex({ red: (r + m) * 255, green: (g + m) * 255, blue: (b + m) * 255 });
}

export const GRAY_ROW: readonly string[] = HUES.map((_hue, column) => {
  // Falls evenly from 255 in the first column to 0 in the last, so the row starts at #FFFFFF and
  // ends at #000000.
  const value = 255 * (1 - column / (HUES.length - 1));
  return rgbToHex({ red: value, green: value, blue: value });
});

export const COLOR_ROWS: readonly (readonly string[])[] = SHADES.map(([saturation, brightness]) =>
  HUES.map((hue) => hsvToHex(hue, saturation, brightness)),
);
