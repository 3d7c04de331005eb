/*
 * Draws one looping Lottie document for each gift count, from a single hopping box up to a crowned
 * one in front of turning rays. Each scene is a list of shapes in painting order, put together
 * from boxes, balloons and flying confetti and timed with the helpers from `moves.ts`. `GIFTS`
 * then sets each list between the same halo and shadow behind and the same sparkles in front. The
 * movements in a scene share one clock of `LOOP_FRAMES` and are timed to finish within it, so that
 * the loop closes without a jump.
 */
import {
  animation,
  both,
  ellipse,
  fill,
  group,
  imageLayer,
  keys,
  line,
  type Point,
  path,
  rectangle,
  type Shape,
  shapeLayer,
  star,
  stroke,
  type Transform,
} from './lottie';
import { hop, LOOP_FRAMES, swing, toss, twinkle } from './moves';
import { GLOW, GLOW_SIDE, SPARKLE, SPARKLE_SIDE } from './pictures';

interface Wrapping {
  paper: string;
  lid: string;
  ribbon: string;
}

const PINK = { paper: '#f2489b', lid: '#ff74b8', ribbon: '#ffe58a' };
const TEAL = { paper: '#12b5b0', lid: '#45dcd2', ribbon: '#ffffff' };
const BLUE = { paper: '#3d7bf5', lid: '#6ea2ff', ribbon: '#ffb3dc' };
const CORAL = { paper: '#f5683d', lid: '#ff9166', ribbon: '#fff3d6' };
const GOLD = { paper: '#f5a914', lid: '#ffcd4d', ribbon: '#e0285f' };
/**
 * `fountain` takes these in turn by index modulo the length, so its sixth piece has the first
 * colour again.
 */
const CONFETTI = [PINK.lid, TEAL.lid, GOLD.lid, BLUE.lid, '#ffffff'];

/** The height at which the gifts stand. */
const FLOOR = 258;
/**
 * Half of the 250 units of width that `GIFTS` gives each document; the two must change together.
 */
const MIDDLE = 125;

/**
 * The tangents are offsets from their own vertex, the incoming one first. The outline runs from
 * the notch down the left side to the tip and back up the right.
 */
const HEART = path(
  [0, -8, [6, -14], [-6, -14]],
  [-19, -5, [0, -14], [0, 10]],
  [0, 18, [-8, -6], [8, -6]],
  [19, -5, [0, 10], [0, -14]],
);

/**
 * One loop is drawn for each side by mirroring the x values with -1 and 1. The knot comes last, so
 * it covers the point where both loops meet.
 */
const bow = (color: string): Shape[] => [
  ...[-1, 1].map((side) =>
    stroke(color, 7, path([0, 0], [side * 27, -19, [side * -9, -13], [side * 8, 13]])),
  ),
  fill(color, ellipse([0, -2], [16, 14])),
];

const CROWN = [
  fill('#ffe58a', path([-27, 0], [-34, -34], [-15, -19], [0, -42], [15, -19], [34, -34], [27, 0])),
  fill(GOLD.ribbon, ellipse([0, -13], [11, 11])),
];

interface BoxOptions {
  /** The frame at which the lid lifts. */
  opensAt?: number;
  /**
   * Stands on the lid, with its origin at the lid's top edge. Left out, it is a bow in the
   * ribbon's colour; an empty list leaves the lid flat, so that another box can stand on it.
   */
  topping?: Shape[];
}

/** A wrapped box that stands on its origin. `size` is its width; it is nine tenths as high. */
function box(wrapping: Wrapping, size: number, move: Transform, options: BoxOptions = {}): Shape {
  const { paper, lid, ribbon } = wrapping;
  const { opensAt, topping = bow(ribbon) } = options;
  // The lid's origin is its lower edge. At -68 it overlaps the body, which reaches up to -72, so
  // no gap shows.
  const shut: Point = [0, -68];
  // The lid rises in 16 frames, hangs tilted, and is shut again 100 frames after `opensAt`. A
  // start of 120 thus ends at 220; a start above 140 would run past the loop's 240 frames.
  const lifting: Transform =
    opensAt === undefined
      ? { at: shut }
      : {
          at: keys(
            [opensAt, shut],
            [opensAt + 16, [6, -100]],
            [opensAt + 84, [4, -96]],
            [opensAt + 100, shut],
          ),
          rotation: keys([opensAt, 0], [opensAt + 16, 13], [opensAt + 84, 8], [opensAt + 100, 0]),
        };
  // Drawn for a body 100 units wide, with y = 0 at the floor and negative y upwards. The order is
  // back to front, so the lid hides the foot of its topping.
  const parts = [
    fill(paper, rectangle([0, -36], [100, 72], 7)),
    fill(ribbon, rectangle([0, -36], [18, 72])),
    fill('#000000', rectangle([0, -65], [100, 10]), { opacity: 16 }),
    group(
      [
        group(topping, { at: [0, -22] }),
        fill(lid, rectangle([0, -11], [112, 22], 6)),
        fill(ribbon, rectangle([0, -11], [20, 22])),
      ],
      lifting,
    ),
  ];
  // The size is a scale in percent of the 100 unit drawing, in a group of its own, so `move` can
  // bring its own scale and still work in scene units. Stacked boxes rely on the height: a size of
  // 116 is about 104 high, so the next box stands at `FLOOR - 104`.
  return group([group(parts, { scale: both(size) })], move);
}

/** Hearts or stars that fan out of an open box. */
const fountain = (outline: Shape, top: number, start: number): Shape[] =>
  [-88, 84, -48, 52, -76, 70].map((x, index) =>
    fill(
      CONFETTI[index % CONFETTI.length] as string,
      outline,
      toss([MIDDLE, top], [MIDDLE + x, top - 122 + Math.abs(x) * 0.7], start + index * 8),
    ),
  );

/**
 * The string ends 3 units inside the balloon, which is painted over it. The whole group turns
 * about the string's lower end, near the top of the box. `times` must be a whole number for the
 * swing to end at rest.
 */
const balloon = (color: string, [x, y]: Point, times: number): Shape =>
  group(
    [
      stroke('#ffffff', 2.5, line([0, 0], [x, y + 36])),
      fill(color, ellipse([x, y], [66, 78])),
      fill('#ffffff', ellipse([x - 13, y - 16], [12, 20]), { opacity: 55 }),
    ],
    { at: [0, -92], rotation: swing(-4, 5, times) },
  );

/**
 * The corners are listed so that the outline crosses itself at the centre, which makes two
 * opposite rays of each path. Four paths give eight rays 45 degrees apart, so a turn of 90 degrees
 * ends on the same picture and the loop has no seam.
 */
const rays = group(
  [0, 45, 90, 135].map((rotation) =>
    fill('#ffe58a', path([-20, -120], [20, -120], [-20, 120], [20, 120]), { rotation }),
  ),
  { at: [MIDDLE, 150], opacity: swing(25, 50, 2), rotation: keys([0, 0], [LOOP_FRAMES, 90]) },
);

/** The scenes by the number of gifts, each grander than the one before. */
const SCENES: Record<number, Shape[]> = {
  1: [box(PINK, 150, hop([MIDDLE, FLOOR], 20, 50))],
  2: [box(TEAL, 125, hop([160, FLOOR], 70, 55)), box(PINK, 95, hop([68, FLOOR], 20, 70))],
  5: [
    box(BLUE, 100, { at: [68, FLOOR] }, { topping: [] }),
    box(CORAL, 100, { at: [182, FLOOR] }, { topping: [] }),
    box(TEAL, 105, hop([MIDDLE, FLOOR - 90], 50, 36)),
  ],
  10: [box(CORAL, 160, { at: [MIDDLE, FLOOR] }, { opensAt: 50 }), ...fountain(HEART, 140, 60)],
  25: [
    box(BLUE, 116, { at: [MIDDLE, FLOOR], rotation: swing(-1, 1, 2) }, { topping: [] }),
    box(GOLD, 84, { at: [MIDDLE, FLOOR - 104], rotation: swing(-4, 5, 2) }, { topping: [] }),
    box(PINK, 58, { at: swing([119, FLOOR - 179], [133, FLOOR - 179], 2), rotation: swing(-8, 11, 2) }),
  ],
  50: [
    group(
      [
        balloon(PINK.lid, [-56, -96], 2),
        balloon(BLUE.lid, [56, -96], 1),
        balloon(GOLD.lid, [0, -118], 3),
        box(TEAL, 105, {}),
      ],
      { at: swing([MIDDLE, FLOOR + 14], [MIDDLE, FLOOR - 4]), rotation: swing(-2, 2) },
    ),
  ],
  100: [
    box(BLUE, 145, { at: [MIDDLE, FLOOR - 14] }, { opensAt: 90 }),
    box(PINK, 72, hop([50, FLOOR + 6], 10, 44)),
    box(GOLD, 66, hop([202, FLOOR + 6], 34, 44)),
    box(TEAL, 52, hop([128, FLOOR + 16], 170, 30)),
    ...fountain(star(5, 18, 8), 136, 100),
  ],
  150: [
    rays,
    box(GOLD, 155, hop([MIDDLE, FLOOR], 20, 30), { opensAt: 120, topping: CROWN }),
    ...fountain(star(4, 20, 7), 140, 128),
  ],
};

const HALO = { id: 'image_0', p: GLOW, w: GLOW_SIDE, h: GLOW_SIDE };
const GLINT = { id: 'image_1', p: SPARKLE, w: SPARKLE_SIDE, h: SPARKLE_SIDE };
const GLINTS: Point[] = [
  [28, 84],
  [222, 56],
  [228, 130],
];

/**
 * `Object.entries` lists whole-number keys in ascending order and as strings, so `count` is text
 * such as '25', and the index used in the name follows the size of the gift, whatever the order in
 * `SCENES`.
 */
export const GIFTS = Object.entries(SCENES).map(([count, shapes], index) => ({
  count,
  document: animation({
    name: `Gift ${index + 1}`,
    size: [250, 290],
    frames: LOOP_FRAMES,
    images: [HALO, GLINT],
    layers: [
      imageLayer(HALO, { at: [MIDDLE, 160], scale: both(780), opacity: swing(40, 70) }),
      shapeLayer('Shadow', [fill('#12002e', ellipse([MIDDLE, FLOOR + 6], [200, 26]), { opacity: 28 })]),
      shapeLayer('Gifts', shapes),
      ...GLINTS.map((at, glint) => imageLayer(GLINT, twinkle(at, 10 + glint * 70))),
    ],
  }),
}));
