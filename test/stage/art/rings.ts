/*
 * Builds a two-second Lottie animation, 120 frames at 60 a second, from two `ring` layers that
 * turn opposite ways around the centre of a 120 by 120 canvas.
 */
import type { LottieDocument } from '#app/components/lottie';

const FRAMES = 120;
const fixed = (k: unknown) => ({ a: 0, k });

/** An open ring that turns once. */
function ring(nm: string, diameter: number, degrees: number) {
  const linear = { i: { x: [1], y: [1] }, o: { x: [0], y: [0] } };
  // The callers pass 360 and -360, so a ring ends where it began and a looping player shows no
  // jump.
  const rotation = [
    { t: 0, s: [0], ...linear },
    { t: FRAMES, s: [degrees] },
  ];
  return {
    nm,
    ty: 4,
    ip: 0,
    op: FRAMES,
    st: 0,
    ks: {
      p: fixed([60, 60, 0]),
      a: fixed([0, 0, 0]),
      s: fixed([100, 100, 100]),
      o: fixed(100),
      r: { a: 1, k: rotation },
    },
    shapes: [
      { ty: 'el', p: fixed([0, 0]), s: fixed([diameter, diameter]) },
      { ty: 'tm', s: fixed(0), e: fixed(70), o: fixed(0), m: 1 },
      { ty: 'st', c: fixed([0.6, 0.4, 1, 1]), o: fixed(100), w: fixed(10), lc: 2, lj: 2 },
    ],
  };
}

export const RINGS: LottieDocument = {
  v: '5.9.6',
  fr: 60,
  ip: 0,
  op: FRAMES,
  w: 120,
  h: 120,
  layers: [ring('Inner', 56, -360), ring('Outer', 100, 360)],
};
