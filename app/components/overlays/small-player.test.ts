import { expect, it } from 'vitest';
import { edgesUnder } from './small-player';

const UPRIGHT = { width: 390, height: 844 };
const SIDEWAYS = { width: 844, height: 390 };
const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 };
const NOTCH = { top: 0, right: 47, bottom: 21, left: 47 };
const WIDE = { width: 232, height: 131 };
const TALL = { width: 131, height: 232 };
const TAB_BAR = 49;

/** As a host places it that keeps its tab bar free on every screen, and 15 points around the player. */
function playerOn(screen: typeof UPRIGHT, size: typeof WIDE, insets: typeof NO_INSETS, x: number, y: number) {
  const [left, top] = [insets.left + 15, insets.top + 15];
  const across = screen.width - size.width - left - insets.right - 15;
  const down = screen.height - size.height - top - insets.bottom - TAB_BAR - 15;
  return { left: left + (across * x) / 100, top: top + (down * y) / 100, ...size };
}

it.each([
  ['upright', UPRIGHT, WIDE, NO_INSETS],
  ['upright, a portrait stream', UPRIGHT, TALL, NO_INSETS],
  ['upright, made large', UPRIGHT, { width: 360, height: 203 }, NO_INSETS],
  ['on a small phone', { width: 360, height: 640 }, TALL, NO_INSETS],
  ['sideways', SIDEWAYS, WIDE, NOTCH],
  ['sideways, a portrait stream', SIDEWAYS, TALL, NOTCH],
  ['sideways, as large as it gets', SIDEWAYS, { width: 555, height: 312 }, NO_INSETS],
])('edgesUnder leaves a readable snackbar beside the small player: %s', (_, screen, size, insets) => {
  for (const [xPct, yPct] of [
    [100, 100],
    [0, 100],
    [100, 0],
    [0, 0],
    [100, 50],
    [0, 70],
  ] as const)
    for (const belowSurface of [0, TAB_BAR + insets.bottom]) {
      const edges = edgesUnder({ ...size, xPct, yPct }, screen, insets, belowSurface);
      const player = playerOn(screen, size, insets, xPct, yPct);
      const bottom = screen.height - belowSurface - edges.bottom;
      const snackbar = { left: edges.left, right: screen.width - edges.right, bottom, top: bottom - 60 };
      const isCovered =
        snackbar.bottom > player.top &&
        snackbar.top < player.top + player.height &&
        snackbar.right > player.left &&
        snackbar.left < player.left + player.width;
      const place = `${xPct} ${yPct} ${belowSurface}`;
      expect([place, isCovered]).toEqual([place, false]);
      expect(snackbar.top).toBeGreaterThanOrEqual(0);
      expect(snackbar.right - snackbar.left).toBeGreaterThan(200);
    }
});
