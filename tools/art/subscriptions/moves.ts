import { both, keys, type Point, type Transform } from './lottie';

/** The length of every loop. A loop ends in its resting pose, which is the frame that reduce motion shows. */
export const LOOP_FRAMES = 240;

/** Swings to `away` and back, `times` in a loop. */
export const swing = <T extends number | Point>(rest: T, away: T, times = 1) =>
  keys(
    ...Array.from({ length: 2 * times + 1 }, (_, index): [number, T] => [
      (index * LOOP_FRAMES) / (2 * times),
      index % 2 ? away : rest,
    ]),
  );

/** Crouches, jumps and lands, from frame `start`. */
export const hop = ([x, y]: Point, start: number, height: number): Transform => ({
  at: keys([start + 12, [x, y]], [start + 30, [x, y - height]], [start + 46, [x, y]]),
  scale: keys(
    [start, both(100)],
    [start + 12, [110, 86]],
    [start + 24, [94, 108]],
    [start + 44, both(100)],
    [start + 50, [108, 90]],
    [start + 62, both(100)],
  ),
  rotation: keys([start + 12, 0], [start + 26, -6], [start + 38, 4], [start + 46, 0]),
});

/** Flies from one point to another in 70 frames, turning, and is hidden before and after. */
export const toss = (from: Point, to: Point, start: number): Transform => ({
  at: keys([start, from], [start + 34, to], [start + 70, [to[0] + (to[0] - from[0]) * 0.15, to[1] + 30]]),
  scale: keys([start, both(30)], [start + 24, both(100)]),
  rotation: keys([start, 0], [start + 70, to[0] < from[0] ? -140 : 140]),
  opacity: keys([start, 0], [start + 6, 100], [start + 52, 100], [start + 70, 0]),
});

/** Flares up once in a loop, from frame `start`. `size` is the resting scale. */
export const twinkle = (at: Point, start: number, size = 60): Transform => ({
  at,
  scale: keys([start, both(size)], [start + 25, both(size * 1.9)], [start + 60, both(size)]),
  rotation: keys([start, 0], [start + 60, 90]),
});
