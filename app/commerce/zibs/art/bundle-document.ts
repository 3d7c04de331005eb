import type { LottieDocument } from '#app/components/lottie';
import { endpoints } from '#app/platform';

const SMALLEST_BUNDLE = 95;
const LARGER_BUNDLES = [11_500, 5550, 2750, 1050, 510, 245];
const FRAMES = 90;
const RISE_FRAMES = 30;
const CANVAS = { w: 357, h: 177 };
const [CENTRE_X, CENTRE_Y] = [CANVAS.w / 2, CANVAS.h / 2];
const EASE_OUT = { o: { x: [0.2], y: [0.6] }, i: { x: [0.4], y: [1] } };

type Image = { id: string; w: number; h: number };
const STAR: Image = { id: 'star', w: 95, h: 158 };
const SPEED_LINES: Image = { id: 'speed-lines', w: 600, h: 338 };

const still = (value: number | number[]) => ({ a: 0, k: value });

const tween = (start: number, from: number[], end: number, to: number[]) => ({
  a: 1,
  k: [
    { t: start, s: from, ...EASE_OUT },
    { t: end, s: to },
  ],
});

const layerOf = (image: Image, transform: object) => ({
  ty: 2,
  nm: image.id,
  refId: image.id,
  ip: 0,
  op: FRAMES,
  st: 0,
  sr: 1,
  ks: { o: still(100), r: still(0), a: still([image.w / 2, image.h / 2, 0]), ...transform },
});

const starLayer = (start: number, x: number, y: number) =>
  layerOf(STAR, {
    p: still([x, y, 0]),
    s: tween(start, [0, 0, 100], start + 24, [100, 100, 100]),
    r: tween(start, [-90], start + 50, [0]),
  });

const pictureLayer = (picture: Image, x: number) =>
  layerOf(picture, {
    p: tween(0, [x, CENTRE_Y + 24, 0], RISE_FRAMES, [x, CENTRE_Y, 0]),
    s: tween(0, [90, 90, 100], RISE_FRAMES, [100, 100, 100]),
  });

/** The size whose art stands for an amount: the largest one that the amount reaches. */
export const bundleSizeFor = (zibsAmount: number): number =>
  LARGER_BUNDLES.find((size) => zibsAmount >= size) ?? SMALLEST_BUNDLE;

/** A bundle's animation: its picture rises between two stars, in front of turning speed lines. */
export function buildBundleDocument(size: number): LottieDocument {
  const picture = { ...CANVAS, id: `bundle-${size}` };
  const folder = `${endpoints().staticAssets}/dravenne-static-assets/zibs/`;
  // The second bundle shows its picture twice.
  const places = size === 245 ? [CENTRE_X + 34, CENTRE_X - 34] : [CENTRE_X];
  const layers = [
    starLayer(14, 62, 62),
    starLayer(32, 298, 104),
    ...places.map((x) => pictureLayer(picture, x)),
    layerOf(SPEED_LINES, {
      p: still([CENTRE_X, CENTRE_Y, 0]),
      s: still([150, 150, 100]),
      r: tween(0, [0], FRAMES, [15]),
    }),
  ];
  return {
    ...CANVAS,
    v: '5.9.6',
    nm: picture.id,
    fr: 60,
    ip: 0,
    op: FRAMES,
    assets: [STAR, picture, SPEED_LINES].map((image) => ({ ...image, u: folder, p: `${image.id}.png` })),
    layers: layers.map((layer, index) => ({ ...layer, ind: index + 1 })),
  };
}
