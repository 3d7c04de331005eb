/*
 * Runs the controller without a renderer: two fake motions take the place of the animated values,
 * and a log collects the callbacks. A fake animation jumps to its target at once but holds its
 * completion back until finish is called, so a test can start another drag between the two. Drags
 * go through the handlers in the order begin, updates, end, finalize, and a cancelled one skips
 * the end.
 */
import { expect, it } from 'vitest';
import { createShelfController, type Motion, type ShelfInputs } from './shelf-controller';

function createMotion() {
  let finish: (() => void) | undefined;
  const motion = {
    value: 0,
    set(value) {
      motion.value = value;
      // Dropping the callback keeps the rule of Motion that a stopped animation never finishes.
      finish = undefined;
    },
    animateTo(value, onFinished) {
      motion.value = value;
      // Replaces the earlier callback even when the new one is undefined, so an expand discards a
      // collapse that was still pending.
      finish = onFinished;
    },
    finish: () => finish?.(),
  } as Motion & { value: number; finish(): void };
  return motion;
}

function setUp(inputs: Partial<ShelfInputs> = {}, height = 100) {
  const [progress, pull] = [createMotion(), createMotion()];
  const calls: string[] = [];
  const shelf = createShelfController(progress, pull, () => ({
    showStoriesShelf: true,
    collapsesOnScroll: false,
    onOpened: (reason) => void calls.push(`opened ${reason}`),
    onClosed: (reason) => void calls.push(`closed ${reason}`),
    onRefresh: () => void calls.push('refresh'),
    ...inputs,
  }));
  // A height of 0 leaves the shelf unmeasured: a drag can't reveal it, and expand doesn't animate
  // it yet.
  shelf.setShelfHeight(height);
  const gesture = shelf.shelfGesture;
  function drag(path: number[], velocity: number | 'cancelled' = 0) {
    gesture.onBegin();
    for (const translation of path) gesture.onUpdate(translation);
    if (velocity !== 'cancelled') gesture.onEnd(path.at(-1) ?? 0, velocity);
    gesture.onFinalize();
  }
  return { shelf, gesture, progress, pull, calls, drag, state: shelf.store.getState };
}

// The bounds are exclusive: 60 points alone fall short, and so do 21 points at a velocity of 300
// or 20 points at 900. The path 160, 10 opens the shelf on reaching the full distance, so coming
// back changes nothing. The cancelled drag of 120 closes, because finalize follows the committed
// state and not the distance.
it.each([
  [[60], 0, false],
  [[61], 0, true],
  [[21], 301, true],
  [[21], 300, false],
  [[20], 900, false],
  [[160, 10], 0, true],
  [[120], 'cancelled', false],
] as const)('createShelfController: a drag %j, let go at %s, opens: %s', (path, velocity, opens) => {
  const { drag, progress, calls, state } = setUp();
  drag([...path], velocity);
  progress.finish();
  expect([progress.value, state().isPinned, calls]).toEqual(
    opens ? [1, true, ['opened swipe']] : [0, false, []],
  );
});

it('createShelfController leaves a drag to the list until the top, and measures the reveal from there', () => {
  const { shelf, gesture, progress } = setUp();
  shelf.onFeedScroll(1.5);
  gesture.onBegin();
  expect(gesture.onUpdate(200)).toBe(false);
  shelf.onFeedScroll(1);
  gesture.onUpdate(210);
  // The update at 210 became the baseline, so 250 counts as 40 of 160 points, which is 0.25. The
  // list is held at 1, its offset when the reveal began.
  expect([gesture.onUpdate(250), progress.value, shelf.handlePinnedFeedScroll(30)]).toEqual([true, 0.25, 1]);
});

it('createShelfController unfolds a shelf that was opened before it had a height', () => {
  const { shelf, progress, state } = setUp({}, 0);
  shelf.expand();
  expect([progress.value, state().shelfExpanded]).toEqual([0, true]);
  shelf.setShelfHeight(100);
  expect(progress.value).toBe(1);
});

it('createShelfController reports a collapse at its end, and not when a new drag stops it', () => {
  const { shelf, drag, progress, calls, state } = setUp();
  shelf.expand();
  drag([-80]);
  // Stops the pending collapse, and 10 points are too few to close, so the shelf expands again. It
  // was still marked as expanded, hence no second opening is reported.
  drag([-10]);
  progress.finish();
  expect([calls, state().shelfExpanded]).toEqual([['opened tap'], true]);
  // The full distance brings the progress to 0 and releases the pin during the drag, but the close
  // is reported only when the animation finishes.
  drag([-160]);
  expect([calls.length, state().isPinned]).toEqual([1, false]);
  progress.finish();
  expect([calls.at(-1), state().shelfExpanded]).toEqual(['closed swipe', false]);
});

it.each([
  ['after an open shelf was closed', true, -80],
  ['after a pull too short to open it', false, 18],
])('createShelfController: a swipe up right %s leaves it closed', (_, wasOpen, first) => {
  const { shelf, gesture, drag, progress, state } = setUp();
  if (wasOpen) shelf.expand();
  drag([first]);
  gesture.onBegin();
  // The closing animation ends under the resting finger.
  if (wasOpen) progress.finish();
  // False leaves the drag to the list. In the first case the finished collapse has cleared the pin
  // and the mode; in the second, onBegin has released the pin of the unfinished reveal.
  expect(gesture.onUpdate(-40)).toBe(false);
  gesture.onEnd(-40, 0);
  gesture.onFinalize();
  progress.finish();
  expect([progress.value, state().shelfExpanded, state().isPinned]).toEqual([0, false, false]);
});

// With an open shelf the pull counts from the start of the drag, so 120 passes the threshold of
// 100 and 90 doesn't. With no shelf the first update sets the baseline, so 10 to 120 counts as
// 110.
it.each([
  ['an open shelf', true, 100, true, [50, 120], true],
  ['an open shelf, too short', true, 100, true, [50, 90], false],
  ['no shelf', false, 0, false, [10, 120], true],
  ['no shelf after a logout', false, 100, false, [10, 120], true],
  ['a shelf that is not measured', true, 0, false, [10, 300], false],
])('createShelfController: a pull on %s', (_, showStoriesShelf, height, isOpen, path, refreshes) => {
  const { shelf, drag, calls, pull, state } = setUp({ showStoriesShelf }, height);
  if (isOpen) shelf.expand();
  drag(path);
  expect([calls.includes('refresh'), pull.value, state().isPulling]).toEqual([refreshes, 0, false]);
});

it('createShelfController closes for a wheel or a screen reader, which cannot drag', () => {
  const { shelf, progress, calls } = setUp({ collapsesOnScroll: true });
  shelf.expand();
  // The list stays held at 0 while the shelf closes, and null lets it scroll once the animation
  // has finished.
  expect(shelf.handlePinnedFeedScroll(100)).toBe(0);
  progress.finish();
  expect([calls.at(-1), shelf.handlePinnedFeedScroll(100)]).toEqual(['closed scroll', null]);
});
