/*
 * Checks skipping in layers: the arithmetic that picks a target, the mapping from a tap's place to
 * a direction, the gathering of taps into one skip, and the store that holds the total on screen.
 * The seeker runs on fake timers against a small hand-made surface that records what it is asked
 * to do. The burst store is shared by the whole module, so it is emptied after each test.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { doubleTapSeekBurst } from './double-tap-seek';
import { createTapSeeker, doubleTapSeekDirection, type TapSurface } from './double-tap-seek/tap-seeker';
import { type DvrSkipFacts, dvrSkipTarget, type SkipDirection } from './dvr-skip';

beforeEach(() => void vi.useFakeTimers());
// A leftover burst would also pass its key on; the last test expects a key of 2 after two pushes,
// which needs an empty start.
afterEach(() => void doubleTapSeekBurst.clear());

/**
 * The gap of 20 exceeds one step of 15, so the first skip out of live is 20 long.
 */
const LIVE: DvrSkipFacts = {
  vodId: 'now',
  dvrContent: null,
  position: 0,
  duration: 0,
  streamAge: null,
  gapSeconds: 20,
};
/**
 * Zero position and duration stand for an archive that hasn't loaded yet.
 */
const rewound = (offsetSeconds: number, position = 0, duration = 0): DvrSkipFacts => ({
  ...LIVE,
  dvrContent: { vodId: 'then', offsetSeconds },
  position,
  duration,
});

// Three steps back from live are 20 + 15 + 15 = 50, or 550 at an age of 600. Forwards, the gap
// decides: 566 + 15 = 581 is 19 from the end and becomes live, whereas 565 + 15 = 580 is exactly
// 20 away and stays in the archive. Negative offsets count from the end, so -34 + 15 = -19 is live
// too.
it.each<[string, SkipDirection, number, DvrSkipFacts, number | null]>([
  ['out of what counts as live', 'back', 1, LIVE, -20],
  ['a whole step where that is enough', 'back', 1, { ...LIVE, gapSeconds: 10 }, -15],
  ['further with each step', 'back', 3, LIVE, -50],
  ['to a place in the archive when the age is known', 'back', 3, { ...LIVE, streamAge: 600 }, 550],
  ['not before the beginning', 'back', 1, rewound(10, 10, 600), 0],
  ['back to live inside the gap', 'forward', 1, rewound(500, 566, 600), null],
  ['not yet to live at its edge', 'forward', 1, rewound(500, 565, 600), 580],
  ['from the end while the archive loads', 'back', 1, rewound(-50), -65],
  ['back to live while it loads', 'forward', 1, rewound(-34), null],
  // The player is still where it was before the first skip.
  ['from the last target while the archive loads', 'back', 1, rewound(550, 0), 535],
  ['back to live at once after a step back', 'forward', 1, { ...rewound(580), streamAge: 600 }, null],
  ['only as far as it goes while the archive loads', 'forward', 1, { ...rewound(550), streamAge: 600 }, 565],
])('dvrSkipTarget skips %s', (_, direction, steps, facts, offset) => {
  const target = dvrSkipTarget(direction, steps, facts);
  expect(target?.offsetSeconds ?? null).toBe(offset);
  // Leaving live opens the archive of the current broadcast; a skip within an archive has to stay
  // in that one.
  if (target) expect(target.vodId).toBe(facts.dvrContent ? 'then' : 'now');
});

// At a width of 300 the thirds meet at 100 and 200, the halves at 150, and a tap on a boundary
// belongs to the part on its right. A width of 0, as before the first layout, gives no direction.
it.each([
  [99, 300, true, 'back'],
  [100, 300, true, null],
  [200, 300, true, 'forward'],
  [149, 300, false, 'back'],
  [150, 300, false, 'forward'],
  [0, 0, false, null],
])('doubleTapSeekDirection: a tap at %d of %d, with thirds %s, is %s', (x, width, thirds, direction) => {
  expect(doubleTapSeekDirection(x, width, thirds)).toBe(direction);
});

function createSurface({ isLive = true }: { isLive?: boolean } = {}) {
  const heard: unknown[] = [];
  const surface: TapSurface = {
    onDoubleTap: () => heard.push('double tap'),
    dvrSkip: {
      key: 'a',
      canSkip: (direction) => direction === 'back' || !isLive,
      skip: (direction, steps) => heard.push(`${direction} ${steps}`),
    },
  };
  // The seeker asks for the surface each time, so a test can change it between a tap and its
  // settling.
  const seeker = createTapSeeker(() => surface);
  seeker.setWidth(300);
  const tap = (x: number) => {
    seeker.onDoubleTap(x);
    return doubleTapSeekBurst.getSnapshot()?.seconds;
  };
  return { heard, surface, tap };
}

it('createTapSeeker skips once when the taps have stopped', () => {
  const { heard, tap } = createSurface();
  const shown = [tap(10)];
  // One millisecond short of the 400 ms pause, so each further tap restarts the wait and nothing
  // has been skipped after three.
  vi.advanceTimersByTime(399);
  shown.push(tap(10));
  vi.advanceTimersByTime(399);
  shown.push(tap(10));
  expect([shown, heard]).toEqual([[15, 30, 45], []]);
  vi.advanceTimersByTime(400);
  expect(heard).toEqual(['back 3']);
  // The last burst's feedback, still on screen, doesn't count towards the next.
  expect(tap(10)).toBe(15);
});

it('createTapSeeker lets a tap forwards at live only undo a step back', () => {
  const { heard, tap } = createSurface();
  tap(290);
  tap(150);
  tap(10);
  // The reversal settles the pending step back at once and starts a new total of 15. The two
  // earlier taps, forwards at live and in the middle, went to the ordinary double tap.
  expect(tap(290)).toBe(15);
  vi.advanceTimersByTime(400);
  expect(heard).toEqual(['double tap', 'double tap', 'back 1', 'forward 1']);
});

it('createTapSeeker forgets taps that were meant for another broadcast', () => {
  const { heard, surface, tap } = createSurface();
  tap(10);
  // The new key makes the pending tap stale: it is dropped without a skip, and the total restarts
  // at 15 instead of reaching 30.
  if (surface.dvrSkip) surface.dvrSkip = { ...surface.dvrSkip, key: 'b' };
  expect(tap(10)).toBe(15);
  // With skipping gone by the time the pause ends, the seeker clears the feedback it had shown.
  surface.dvrSkip = undefined;
  vi.advanceTimersByTime(400);
  expect([heard, doubleTapSeekBurst.getSnapshot()]).toEqual([[], null]);
});

it('doubleTapSeekBurst keeps a burst only while a layer is attached', () => {
  const detach = [doubleTapSeekBurst.attachLayer(), doubleTapSeekBurst.attachLayer()];
  doubleTapSeekBurst.push('back', 15, true);
  const first = doubleTapSeekBurst.getSnapshot();
  doubleTapSeekBurst.push('back', 15, false);
  // Does nothing, because the second push has replaced the first burst; a late fade can't wipe a
  // newer total.
  doubleTapSeekBurst.clear(first);
  // One of two layers is still attached, so the burst stays until the second detaches.
  detach[0]?.();
  expect(doubleTapSeekBurst.getSnapshot()).toEqual({ direction: 'back', seconds: 30, key: 2 });
  detach[1]?.();
  expect(doubleTapSeekBurst.getSnapshot()).toBeNull();
});
