// @vitest-environment node
import { expect, it } from 'vitest';
import type { ChatOverlayPosition } from '#app/settings';
import {
  computeDragBounds,
  countActionsBesidePlayer,
  resolveDrop,
  resolveOverlayActionMargins,
  restoreY,
} from './placement';

/**
 * The insets differ from one another and exceed the margin of 12, so a result reveals which one
 * was used.
 */
const insets = { left: 40, right: 50, bottom: 20 };
/**
 * The box rests at x 10 on the left and at 790 - 240 = 550 on the right, so the sides switch at
 * 280.
 */
const BOUNDS = { leftBound: 10, rightBound: 790, topBound: 80, bottomBound: 380, chatBoxWidth: 240 };
/**
 * Within BOUNDS the lowest top of such a box is 380 - 100 = 280.
 */
const HEIGHT = 100;

it.each([
  ['none', 40, 50],
  ['left', 40, 12],
  ['right', 12, 50],
] as const)(
  'with the cutout at "%s", box and buttons keep %i left and %i right',
  (cutoutSide, left, right) => {
    const edges = { cutoutSide, insets };
    // The bottom inset counts whatever the cutout's side: 400 - (12 + 20) = 368.
    expect(computeDragBounds({ ...edges, width: 800, height: 400 })).toMatchObject({
      leftBound: left,
      rightBound: 800 - right,
      bottomBound: 368,
    });
    // Only the buttons' own side can take an inset; the opposite side stays at 12.
    expect(
      [false, true].map((buttonsOnRight) => resolveOverlayActionMargins({ ...edges, buttonsOnRight })),
    ).toEqual([
      { paddingLeft: left, paddingRight: 12, paddingBottom: 32 },
      { paddingLeft: 12, paddingRight: right, paddingBottom: 32 },
    ]);
  },
);

// The box is 30% of the width. At 844 half of it is 126.6, so a bar of 75 adds to the margin, 75 +
// 12 = 87, while one of 312 holds the box and leaves 12.
it.each([
  [844, 390, 75, 87],
  // A portrait video leaves room for the whole box beside it.
  [844, 390, 312, 12],
  [568, 320, 0, 12],
])(
  'on a stage of %i × %i with bars of %i, the box keeps %i from each side',
  (width, height, pillarbox, margin) => {
    const stage = {
      width,
      height,
      pillarbox,
      cutoutSide: 'none',
      insets: { left: 0, right: 0, bottom: 0 },
    } as const;
    expect(computeDragBounds(stage)).toMatchObject({ leftBound: margin, rightBound: width - margin });
  },
);

// A button takes 44 + 8 points. At 844 that gives (422 - 88 - 12 + 8) / 52 = 6.3, so 6. At 300 not
// even one fits, but the count never drops below 1.
it.each([
  [844, 12, 6],
  [568, 12, 3],
  [300, 47, 1],
])(
  'beside the buttons of a player of %i, with a margin of %i, there is room for %i',
  (width, margin, count) => {
    expect(countActionsBesidePlayer(width, margin)).toBe(count);
  },
);

const AT_TOP: ChatOverlayPosition = { x: 10, y: 80, wasAtBottom: false, verticalPreset: 'top' };
const AT_BOTTOM: ChatOverlayPosition = { x: 10, y: 280, wasAtBottom: true, verticalPreset: 'bottom' };
const RESTING = { y: 200, highest: 80, lowest: 280, stored: { ...AT_TOP, y: 200, verticalPreset: null } };
/** Lifted above the controls, and lowered below a pill. */
const LIFTED = { y: 204, highest: 80, lowest: 204, stored: AT_BOTTOM };
/**
 * The pill pushes the box 36 below the top bound, while the stored place still says 80.
 */
const LOWERED = { y: 116, highest: 116, lowest: 280, stored: AT_TOP };

// The drops at 279 and 281 straddle the switch of sides. Those at 190 and 120 are within 24 of the
// resting height, so the stored height survives. The last one reaches the lifted lowest place,
// 204, and is stored as the true bottom, 280.
it.each([
  [{ x: -90, y: -5 }, RESTING, AT_TOP],
  [{ x: 279, y: 150 }, RESTING, { x: 10, y: 150, wasAtBottom: false, verticalPreset: null }],
  [{ x: 281, y: 900 }, RESTING, { ...AT_BOTTOM, x: 550 }],
  [{ x: 500, y: 190 }, LIFTED, { ...AT_BOTTOM, x: 550 }],
  [{ x: 500, y: 120 }, LOWERED, { ...AT_TOP, x: 550 }],
  [{ x: 20, y: 210 }, { ...LIFTED, y: 100, stored: AT_TOP }, AT_BOTTOM],
])('resolveDrop: at %j, a box that was at %j goes to %j', (drop, rest, position) => {
  expect(resolveDrop(drop, BOUNDS, HEIGHT, rest)).toEqual({ isOnRight: position.x > 10, position });
});

// A preset or `wasAtBottom` wins over y. A percentage counts from the top, 80 + 200 × 25% = 130,
// and one that isn't a number counts as 100.
it.each<[object, number]>([
  [{}, 280],
  [{ y: 150 }, 150],
  [{ y: 5000 }, 280],
  [{ y: 150, verticalPreset: 'top' }, 80],
  [{ y: 150, wasAtBottom: true }, 280],
  [{ verticalPercent: 25 }, 130],
  [{ verticalPercent: 'damaged' }, 280],
])('restoreY brings the stored %j inside the bounds', (fields, y) => {
  // A negative y means that no height is stored, so `restoreY` falls through to the percentage.
  const stored: ChatOverlayPosition = { x: -1, y: -1, wasAtBottom: false, verticalPreset: null, ...fields };
  expect(restoreY(stored, BOUNDS, HEIGHT)).toBe(y);
});
