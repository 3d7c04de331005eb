/*
 * Drives the responder with made-up fingers, without a gesture library or a rendered component.
 * Each test builds its own responder through `setUp`, plays touches in the order begin, move, lift
 * or release, and then checks what the callbacks recorded. The facts stay a live object that the
 * responder reads again on each use, so a test can change the layout halfway.
 */
import { expect, it, vi } from 'vitest';
import { dvrScrubGesture } from '../../dvr';
import { createPlayerResponder, type Finger, type ResponderFacts } from './responder';
import { type SlidePlatform, slideBackdropOpacityRange } from './slide';
import { DEFAULT_TRANSFORM } from './zoom';

const BOX = { width: 400, height: 800 };
/**
 * The box sits at the window's origin here, so both pairs of coordinates agree. The responder
 * measures travel with the absolute pair and pinches with the other.
 */
const at = (x: number, y: number): Finger => ({ x, y, absoluteX: x, absoluteY: y });

function setUp(change: Partial<ResponderFacts> = {}, platform: SlidePlatform = 'android') {
  const facts: ResponderFacts = {
    zoomEnabled: true,
    slideEnabled: true,
    widthFillSnapEnabled: false,
    layout: { ...BOX, picture: { ...BOX, x: 0, y: 0 } },
    topInset: 0,
    ...change,
  };
  // The last values that the responder asked for. Moving and settling both write `transform`,
  // while `springBack` is a bare mock that leaves `follow` as it was.
  const shown = { follow: 0, transform: DEFAULT_TRANSFORM };
  const show = (transform: typeof DEFAULT_TRANSFORM) => Object.assign(shown, { transform });
  const minimize = vi.fn(() => true);
  const springBack = vi.fn();
  const setFollow = (follow: number) => Object.assign(shown, { follow });
  const actions = { minimize, springBack, setFollow, setTransform: show, settleTransform: show };
  const responder = createPlayerResponder(() => facts, actions, platform);
  // Leaves the finger down, and returns whether the responder claimed the move.
  function drag(from: Finger, to: Finger): boolean {
    responder.begin(from);
    return responder.move([to]);
  }
  /** Moves two fingers from 100 points apart to `distance`, and keeps them down. */
  function pinchTo(distance: number): void {
    responder.begin(at(150, 400));
    responder.move([at(150, 400), at(250, 400)]);
    // The first frame past the 10-point threshold only starts the pinch. Each later one closes 60%
    // of the remaining gap, so after 30 frames the scale is practically `distance` / 100.
    for (let frame = 0; frame < 30; frame++)
      responder.move([at(200 - distance / 2, 400), at(200 + distance / 2, 400)]);
  }
  return { responder, facts, shown, minimize, springBack, drag, pinchTo };
}

// The threshold itself still springs back: 100 > 100 is false, and 101 is the first distance to
// minimize.
it.each([
  [100, 0, 1],
  [101, 1, 0],
])('createPlayerResponder: a slide released %i points down minimizes %i times', (dy, minimizes, springs) => {
  const { responder, drag, shown, minimize, springBack } = setUp();
  drag(at(200, 100), at(200, 100 + dy));
  expect(shown.follow).toBe(dy);
  responder.release();
  expect([minimize.mock.calls.length, springBack.mock.calls.length]).toEqual([minimizes, springs]);
});

it('createPlayerResponder drops the offset without a spring when minimizing is refused', () => {
  const { responder, drag, shown, minimize, springBack } = setUp();
  minimize.mockReturnValue(false);
  drag(at(200, 100), at(200, 300));
  responder.release();
  expect(shown.follow).toBe(0);
  expect(springBack).not.toHaveBeenCalled();
});

// The band gives 50 * (1 - e^(-400/80)), about 49.66, for this drag, and 50 * (1 - e^(-100/80)),
// about 35.67, at the release threshold.
it('createPlayerResponder follows on a rubber band on iOS, with the backdrop clear at the threshold', () => {
  const { drag, shown } = setUp({}, 'ios');
  drag(at(200, 100), at(200, 500));
  expect(shown.follow).toBeCloseTo(49.66, 2);
  expect(slideBackdropOpacityRange('ios').inputRange[1]).toBeCloseTo(35.67, 2);
});

// Each row breaks one condition. A start at 19 lies within the minimum exclusion of 20, one at 40
// within the inset of 47, and the sideways drag goes 90 down but 100 across.
it.each<[string, Partial<ResponderFacts>, Finger, Finger]>([
  ['from the top edge', {}, at(200, 19), at(200, 200)],
  ['from under the notch', { topInset: 47 }, at(200, 40), at(200, 200)],
  ['mostly sideways', {}, at(100, 100), at(200, 190)],
  ['upwards', {}, at(200, 300), at(200, 100)],
  ['with sliding off', { slideEnabled: false }, at(200, 100), at(200, 300)],
])('createPlayerResponder claims no drag %s', (_, facts, from, to) => {
  expect(setUp(facts).drag(from, to)).toBe(false);
});

it('createPlayerResponder ignores drags and pinches during a rewind scrub', () => {
  dvrScrubGesture.active = true;
  const { drag, pinchTo, shown } = setUp();
  drag(at(200, 100), at(200, 300));
  pinchTo(200);
  expect(shown).toEqual({ follow: 0, transform: DEFAULT_TRANSFORM });
});

// The second finger ends the slide but keeps the touch, whereas a reset also clears the origin, so
// that later moves are ignored. Either way the slide is no longer active at the release.
it.each(['a second finger', 'a reset'])('%s ends a slide, which then never minimizes', (cause) => {
  const { responder, drag, minimize, springBack } = setUp();
  drag(at(200, 100), at(200, 300));
  if (cause === 'a reset') responder.reset();
  else responder.move([at(200, 300), at(300, 300)]);
  responder.move([at(200, 400)]);
  responder.release();
  expect(springBack).toHaveBeenCalledOnce();
  expect(minimize).not.toHaveBeenCalled();
});

it('createPlayerResponder leaves a tap alone while another finger rests on the video', () => {
  const { responder, pinchTo, shown } = setUp();
  const resting = at(10, 400);
  responder.begin(resting);
  // The distance goes from about 352 to about 356 points, which stays below the threshold of 10.
  for (const tapping of [at(300, 200), at(306, 203)]) expect(responder.move([resting, tapping])).toBe(false);
  responder.lift(resting);
  // The lift has cleared the first spread. Measured against that one, the new distance of about
  // 219 would pass for a pinch.
  expect(responder.move([resting, at(100, 200)])).toBe(false);
  responder.release();
  pinchTo(200);
  expect(shown.transform.scale).toBeCloseTo(2);
});

it('createPlayerResponder pans from where the pinch ended, within the picture, and never slides while zoomed', () => {
  const { responder, pinchTo, drag, shown, minimize } = setUp();
  pinchTo(200);
  responder.lift(at(300, 400));
  // Travel counts from the finger that stayed, so 330 - 300 moves the video by 30 and it doesn't
  // jump.
  responder.move([at(330, 400)]);
  expect(shown.transform).toEqual({ scale: expect.closeTo(2), x: expect.closeTo(30), y: 0 });
  responder.release();
  drag(at(200, 100), at(200, 700));
  responder.release();
  // The drag covers 600 points, but at twice its size the picture is 1600 high in a box of 800,
  // which leaves 400 to each side.
  expect(shown.transform.y).toBeCloseTo(400);
  expect(minimize).not.toHaveBeenCalled();
});

// Termination goes back to the transform from the gesture's start: the default the first time, the
// released double zoom the second.
it('createPlayerResponder undoes a pinch whose touch the system takes, and keeps an earlier one', () => {
  const { responder, pinchTo, shown } = setUp();
  pinchTo(120);
  responder.terminate();
  expect(shown.transform).toBe(DEFAULT_TRANSFORM);
  pinchTo(200);
  responder.release();
  pinchTo(120);
  responder.terminate();
  expect(shown.transform.scale).toBeCloseTo(2);
});

// At 103 the fingers never pass the threshold, so no pinch starts. At 60 one does, but its result
// doesn't count as zoomed and settles at the default.
it.each([60, 103])('createPlayerResponder resets after a pinch from 100 to %i points', (distance) => {
  const { responder, pinchTo, shown } = setUp();
  pinchTo(distance);
  responder.release();
  expect(shown.transform).toBe(DEFAULT_TRANSFORM);
});

// The width is filled at 400 / 320 = 1.25. The pinch alone would end near 1.21, so the exact match
// shows the snap.
it('createPlayerResponder snaps a pinch to the scale that fills the width', () => {
  const layout = { ...BOX, picture: { x: 40, y: 0, width: 320, height: 800 } };
  const { pinchTo, shown } = setUp({ layout, widthFillSnapEnabled: true });
  pinchTo(121);
  expect(shown.transform.scale).toBe(1.25);
});

// Doubled about the box's middle at 400, the top edge moves from 0 to -400, so a pan of 400 brings
// it back. A limit taken from the height alone would be (1400 - 800) / 2 = 300.
it('createPlayerResponder pans a picture that is pinned to the top no further than its own top edge', () => {
  const layout = { ...BOX, picture: { x: 0, y: 0, width: 400, height: 700 } };
  const { responder, pinchTo, drag, shown } = setUp({ layout });
  pinchTo(200);
  responder.release();
  drag(at(200, 100), at(200, 790));
  expect(shown.transform.y).toBeCloseTo(400);
});

it('createPlayerResponder shows the same part of the picture again after a keyboard has taken room', () => {
  const box = { width: 569, height: 384 };
  const roomy = { ...box, picture: { x: 0, y: 32, width: 569, height: 320 } };
  const low = { width: 569, height: 204, picture: { x: 103, y: 0, width: 363, height: 204 } };
  const { responder, facts, pinchTo, drag, shown } = setUp({ layout: roomy });
  pinchTo(200);
  responder.release();
  drag(at(100, 100), at(500, 100));
  responder.release();
  const { transform } = shown;
  // In the low box the doubled picture is 726 wide and overhangs by 78.5 on each side, so the pan
  // must shrink. `refit` starts from the zoom the viewer chose, not from the shrunken one, and
  // thus finds the old place again.
  for (const layout of [low, roomy]) {
    facts.layout = layout;
    responder.refit();
    expect(shown.transform.x === transform.x).toBe(layout === roomy);
  }
  expect(shown.transform).toEqual(transform);

  // A pinch during which the keyboard closes counts, too.
  pinchTo(150);
  // During a gesture `refit` takes the current transform as the chosen one. With the earlier
  // choice, the pinch by 1.5 would be lost.
  responder.refit();
  responder.release();
  expect(shown.transform.scale).toBeCloseTo(transform.scale * 1.5);
});
