/*
 * Builds a Lottie animation in code, in which one image serves three layers. `starLayer` gives
 * each star its own 70 frames, and `twinkle` takes its opacity and scale from rest to a peak and
 * back.
 */
import { type LottieDocument, resolveSplitImageAssetUrls } from '#app/components/lottie';
import { endpoints } from '#app/platform';

/**
 * At 60 frames a second a twinkle takes about 1.17 seconds. The last star starts at 69 and so ends
 * at 139, the end of the whole animation.
 */
const TWINKLE_FRAMES = 70;
const STAR = { id: 'star', w: 320, h: 180 };
const EASING = { o: { x: [0.4], y: [0] }, i: { x: [0.6], y: [1] } };

const still = (value: number | number[]) => ({ a: 0, k: value });

/**
 * A start of 35 puts the keyframes at 35, 70 and 105.
 */
const twinkle = (start: number, rest: number[], peak: number[]) => ({
  a: 1,
  k: [
    { t: start, s: rest, ...EASING },
    { t: start + TWINKLE_FRAMES / 2, s: peak, ...EASING },
    { t: start + TWINKLE_FRAMES, s: rest },
  ],
});

const starLayer = ([start, x, y]: readonly [number, number, number], index: number) => ({
  ty: 2,
  ind: index + 1,
  nm: `Star ${index + 1}`,
  refId: STAR.id,
  ip: start,
  op: start + TWINKLE_FRAMES,
  st: 0,
  sr: 1,
  ks: {
    o: twinkle(start, [0], [100]),
    s: twinkle(start, [0, 0, 100], [50, 50, 100]),
    p: still([x, y, 0]),
    a: still([STAR.w / 2, STAR.h / 2, 0]),
    r: still(0),
  },
});

/** First frame and position of each star. */
const STARS = [
  [0, 56, 78],
  [35, 276, 48],
  [69, 290, 160],
] as const;

/** Three stars that twinkle in turn. Pass it through `useLocalizedLottie` before playing. */
export const STARS_ANIMATION: LottieDocument = resolveSplitImageAssetUrls({
  v: '5.12.1',
  nm: 'Stars',
  fr: 60,
  ip: 0,
  op: 139,
  w: 340,
  h: 220,
  assets: [{ ...STAR, u: `${endpoints().staticAssets}/dravenne-static-assets/drops/`, p: 'star.png' }],
  layers: STARS.map(starLayer),
});
