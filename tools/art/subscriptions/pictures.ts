import { dataUri, png } from './png';

const clamp = (value: number) => Math.min(1, Math.max(0, value));

/** How much of a pixel a shape covers, given the distance to its edge (negative inside). */
const coverage = (distance: number) => clamp(0.5 - distance);

const circle = (x: number, y: number, radius: number) => Math.hypot(x, y) - radius;

/** A four-pointed sparkle. */
const sparkle = (x: number, y: number, radius: number) =>
  ((Math.abs(x) ** 0.6 + Math.abs(y) ** 0.6) ** (1 / 0.6) - radius) / 2;

export const GLOW_SIDE = 32;
export const GLOW = dataUri(
  png(GLOW_SIDE, GLOW_SIDE, (x, y) => [255, 240, 255, clamp(1 - Math.hypot(x - 16, y - 16) / 15.5) ** 1.4]),
);

export const SPARKLE_SIDE = 40;
export const SPARKLE = dataUri(
  png(SPARKLE_SIDE, SPARKLE_SIDE, (x, y) => [255, 246, 200, coverage(sparkle(x - 20, y - 20, 20))]),
);

export const KERNEL = dataUri(
  png(48, 48, (x, y) => {
    const puffs = [circle(x - 16, y - 19, 12), circle(x - 31, y - 17, 13), circle(x - 25, y - 32, 13)];
    const butter = clamp(1 - Math.hypot(x - 24, y - 25) / 12);
    return [255, 248 - 50 * butter, 225 - 150 * butter, coverage(Math.min(...puffs))];
  }),
);

export const DEFAULT_BADGE = dataUri(
  png(36, 36, (x, y) => {
    const tile = circle(Math.max(Math.abs(x - 18) - 11, 0), Math.max(Math.abs(y - 18) - 11, 0), 7);
    const white = coverage(sparkle(x - 18, y - 18, 14));
    return [145 + 110 * white, 71 + 184 * white, 255, coverage(tile)];
  }),
);

/** A round head over a body with a wavy hem, and holes for the eyes. */
function ghost(x: number, y: number): number {
  const body = Math.max(circle(x, Math.min(y, 0), 11), y - 13 - 1.8 * Math.cos(x * 0.857));
  return Math.max(body, -circle(Math.abs(x) - 4.2, y + 1, 2.1));
}

const TILE_DENSITY = 2;
const TILE_GHOSTS = [
  { left: 37, top: 19, tilt: 0.25 },
  { left: 112, top: 53, tilt: -0.25 },
];

/** The ghost motif's tile of 150 by 74 points, in a grey level. */
export const ghostTile = (level: number): Buffer =>
  png(150 * TILE_DENSITY, 74 * TILE_DENSITY, (pixelX, pixelY) => {
    const distances = TILE_GHOSTS.map(({ left, top, tilt }) => {
      const [x, y] = [pixelX / TILE_DENSITY - left, pixelY / TILE_DENSITY - top];
      return ghost(x * Math.cos(tilt) + y * Math.sin(tilt), y * Math.cos(tilt) - x * Math.sin(tilt));
    });
    return [level, level, level, 0.16 * coverage(Math.min(...distances) * TILE_DENSITY)];
  });
