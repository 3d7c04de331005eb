/*
 * Builds three looping strips about channel support, badges and popcorn, and a separate animation
 * of progress from one badge to the next. Pictures are only named slots here, so the documents
 * carry their places and sizes but no image data. The strips share one size and length and place
 * things relative to a common centre. Each scene staggers its start frames by index, and the last
 * movement has to end before the loop does.
 */
import {
  animation,
  both,
  ellipse,
  fill,
  type Image,
  imageLayer,
  keys,
  type Point,
  rectangle,
  shapeLayer,
  star,
  stroke,
  withCircularMask,
} from './lottie';
import { hop, LOOP_FRAMES, swing, toss, twinkle } from './moves';

const STRIP = { size: [940, 200] as Point, frames: LOOP_FRAMES };
const CENTER: Point = [470, 104];
/**
 * Turns an offset from the strip's centre into a position; negative y is above it.
 */
const beside = (x: number, y: number): Point => [CENTER[0] + x, CENTER[1] + y];

/** A place for a picture that the app puts in by this name. */
const slot = (name: string, w: number, h = w, id = name): Image => ({ id, p: name, w, h });

/**
 * Star number 5 starts at frame 170 and its twinkle ends at 230. A seventh star at the same
 * spacing of 34 would start at 204 and be cut off by the end of the loop.
 */
const STARS = [
  beside(-380, 20),
  beside(290, 44),
  beside(-270, -52),
  beside(390, -30),
  beside(-170, 40),
  beside(180, -56),
];

function channelSupport() {
  const [sprite, avatar] = [slot('img_0', 48), slot('img_1', 161)];
  const [aura, glow] = [slot('img_2', 600, 190), slot('img_3', 32)];
  // Higher numbers are wider, thinner and fainter: ring 1 has a diameter of 134 and an opacity of
  // 95, ring 3 has 174 and 45. Each starts 10 frames after the one inside it, so the pulse travels
  // outwards, twice in a loop. The last key of ring 3 falls on frame 220.
  const ring = (number: number) =>
    shapeLayer(
      `Creator Color Ring ${number}`,
      [stroke('#bf94ff', 10 - 2.5 * number, ellipse([0, 0], both(114 + 20 * number)))],
      {
        at: CENTER,
        opacity: 120 - 25 * number,
        scale: keys(
          ...[0, 120].flatMap((beat): [number, Point][] => [
            [beat + number * 10, both(100)],
            [beat + number * 10 + 24, both(107)],
            [beat + number * 10 + 70, both(100)],
          ]),
        ),
      },
    );
  return animation({
    ...STRIP,
    name: 'Channel support',
    images: [sprite, avatar, aura, glow],
    layers: [
      imageLayer(aura, { at: CENTER, scale: swing([120, 100], [150, 100]), opacity: swing(75, 100) }),
      imageLayer(glow, { at: CENTER, scale: both(600), opacity: swing(50, 90, 2) }),
      ...[3, 2, 1].map(ring),
      withCircularMask(imageLayer(avatar, { at: CENTER, scale: swing(both(76), both(80), 2) }), avatar.w),
      ...STARS.map((at, index) => imageLayer(sprite, twinkle(at, index * 34))),
    ],
  });
}

function subBadges() {
  // The default badge leads up to the channel's three, which grow with the months.
  const badges = ['img_0', 'img_3', 'img_2', 'img_1'].map((name) => slot(name, 72));
  const glow = slot('img_4', 32);
  // The gaps widen from 142 to 184 because the badges grow towards the right.
  const places = [-250, -108, 56, 240];
  return animation({
    ...STRIP,
    name: 'Sub badges',
    images: [...badges, glow],
    layers: [
      shapeLayer('Track', [fill('#ffffff', rectangle(beside(0, 10), [500, 6], 3), { opacity: 30 })]),
      ...badges.flatMap((badge, index) => {
        // The badges start at 12, 56, 100 and 144 with scales of 85, 109, 133 and 157 percent. The
        // last glow fades back by frame 214, within the loop.
        const [start, size] = [12 + index * 44, 85 + index * 24];
        const at = beside(places[index] ?? 0, 10);
        return [
          imageLayer(glow, {
            at,
            scale: [size * 5, size * 3.4],
            opacity: keys([start, 35], [start + 22, 100], [start + 70, 35]),
          }),
          imageLayer(badge, {
            ...hop(at, start, 26),
            scale: keys([start, both(size)], [start + 28, both(size * 1.2)], [start + 56, both(size)]),
          }),
        ];
      }),
      shapeLayer(
        'Sparkles',
        [beside(-370, -30), beside(-30, -62), beside(350, -50), beside(392, 40)].map((at, index) =>
          fill('#ffe58a', star(4, 22, 7), twinkle(at, 20 + index * 50)),
        ),
      ),
    ],
  });
}

/** Leaves the bottom free: this page's caption takes two lines. */
function popcorn() {
  // This slot is known by its picture's name and is not square, so the height is given.
  const bag = slot('popcornBagPng', 130, 160);
  const kernels = [slot('kernelType1', 48), slot('kernelType2', 48)] as const;
  const kernel = (index: number) => kernels[index % 2 ? 1 : 0];
  // The sides alternate, which is why the kind of kernel changes only after every second flight
  // (`index >> 1`); changing it each time would send one kind left and the other right. The
  // twelfth flight starts at 167 and ends at 237, just inside the loop.
  const flights = [-150, 210, -320, 110, -230, 350, -100, 280, -380, 160, -190, 390];
  return animation({
    ...STRIP,
    name: 'Popcorn',
    images: [bag, ...kernels],
    layers: [
      ...[-190, -128, -90, 96, 150, 226].map((x, index) =>
        imageLayer(kernel(index), { at: beside(x, 46), scale: both(75), rotation: swing(x, x + 24, 2) }),
      ),
      ...flights.map((x, index) =>
        imageLayer(
          kernel(index >> 1),
          toss(beside(0, -50), beside(x, -84 + Math.abs(x) / 5), 2 + index * 15),
        ),
      ),
      imageLayer(bag, {
        anchor: [bag.w / 2, bag.h],
        at: beside(0, 64),
        rotation: swing(-4, 4, 3),
        scale: swing(both(96), [92, 101], 6),
      }),
    ],
  });
}

/**
 * `make.ts` writes these keys as the property names of the `benefits` module.
 */
export const MARQUEE = { channelSupport: channelSupport(), subBadges: subBadges(), popcorn: popcorn() };

function badgeProgress() {
  // The ids differ from the names here: layers refer to `image_0`, while the app fills in `img_0`.
  const [next, current] = [slot('img_0', 72, 72, 'image_0'), slot('img_1', 72, 72, 'image_1')];
  const [from, to]: [Point, Point] = [
    [82, 82],
    [618, 82],
  ];
  // Runs for 150 frames instead of the common loop, and ends in a different pose from its start,
  // with the next badge fully visible and enlarged.
  return animation({
    name: 'Badge progress',
    size: [700, 164],
    frames: 150,
    images: [next, current],
    layers: [
      shapeLayer('Bar', [
        fill('#8c8c99', rectangle([350, 82], [400, 16], 8), { opacity: 35 }),
        fill('#9147ff', rectangle([0, 0], keys([20, [16, 16]], [90, [400, 16]]), 8), {
          at: keys([20, [158, 82]], [90, [350, 82]]),
        }),
      ]),
      shapeLayer('Burst', [fill('#ffcd4d', star(10, 78, 52))], {
        at: to,
        scale: keys([86, both(40)], [112, both(100)]),
        rotation: keys([86, 0], [146, 50]),
        opacity: keys([86, 0], [96, 100], [120, 100], [146, 0]),
      }),
      imageLayer(current, { at: from, scale: keys([0, both(120)], [14, both(136)], [90, both(100)]) }),
      imageLayer(next, {
        at: to,
        scale: keys([86, both(100)], [104, both(150)], [124, both(130)]),
        opacity: keys([84, 40], [96, 100]),
      }),
    ],
  });
}

export const BADGE_PROGRESS = badgeProgress();
