import { setTimeout as sleep } from 'node:timers/promises';
import type { Device } from './runtime/device';
import { FRAME_MS } from './runtime/event-loop';
import { scrollEventOf } from './views/behaviours';
import { isCovered } from './views/reading';
import type { Screen } from './views/screen';
import { placeOf } from './views/stacking';
import { commit, compose, edit, editedIn } from './views/text-fields';
import type { NativeView } from './views/tree';

/** The states of a gesture handler. */
const STATE = { undetermined: 0, began: 2, cancelled: 3, active: 4, end: 5 };
const DRAG_STEPS = 4;

/** Touches the middle of a view with a finger that isn't quite still, and lifts it once `hold` resolves. */
export async function tap(
  screen: Screen,
  view: NativeView,
  hold: () => Promise<unknown> = () => sleep(FRAME_MS),
): Promise<void> {
  const { x, y, width, height } = view.boxInWindow;
  const touch = {
    identifier: 0,
    target: view.tag,
    timestamp: performance.now(),
    locationX: width / 2,
    locationY: height / 2,
    pageX: x + width / 2,
    pageY: y + height / 2,
  };
  screen.dispatch(view, 'topTouchStart', { ...touch, touches: [touch], changedTouches: [touch] });
  touch.pageY++;
  screen.dispatch(view, 'topTouchMove', { ...touch, touches: [touch], changedTouches: [touch] });
  await hold();
  screen.dispatch(view, 'topTouchEnd', { ...touch, touches: [], changedTouches: [touch] });
}

/** Replaces the text of an input, and puts the caret at its end. */
export function type(screen: Screen, input: NativeView, text: string): void {
  edit(screen, input, text, { start: 0, end: editedIn(input).text.length })();
}

/**
 * Makes some edits, one in each frame. With `isQuick`, all of them are there before the script hears of the first, as when it is
 * busy.
 */
async function makeEdits(edits: readonly (() => () => void)[], isQuick: boolean): Promise<void> {
  const reports: (() => void)[] = [];
  for (const makeEdit of edits) {
    const report = makeEdit();
    if (isQuick) reports.push(report);
    else {
      report();
      await sleep(FRAME_MS);
    }
  }
  for (const report of reports) {
    report();
    await sleep(0);
  }
}

/**
 * Types letters where the caret is, or over what is selected. Android's keyboards commit a word only with the character behind
 * it.
 */
export const write = (
  screen: Screen,
  input: NativeView,
  letters: string,
  platform: Device['platform'],
  isQuick: boolean,
): Promise<void> =>
  makeEdits(
    Array.from(letters, (letter) => () => {
      if (platform !== 'android' || !/[\p{L}\p{N}]/u.test(letter)) return edit(screen, input, letter);
      return compose(screen, input, (editedIn(input).composed?.text ?? '') + letter);
    }),
    isQuick,
  );

/** Commits the word before, types one by way of these stages, and commits the last. */
export function writeInStages(
  screen: Screen,
  input: NativeView,
  stages: readonly string[],
  platform: Device['platform'],
  isQuick: boolean,
): Promise<void> {
  const end = () => commit(screen, input, platform);
  return makeEdits([end, ...stages.map((stage) => () => compose(screen, input, stage)), end], isQuick);
}

/**
 * Presses the keyboard's submit key, for which it corrects the last word. A quick viewer types on behind the text, which the
 * script hasn't taken from the field yet: it gets all events in one task.
 */
export function submit(screen: Screen, input: NativeView, corrected: string, typedOn = ''): void {
  type(screen, input, corrected);
  screen.dispatch(input, 'topSubmitEditing', { text: corrected });
  if (typedOn) type(screen, input, corrected + typedOn);
}

/** How long a finger stays on a key. */
const KEY_MS = 80;
/** How long a slow phone's script is busy with a submitted text. Only then it gets the next event. */
const BUSY_MS = 400;

/**
 * Presses Enter on a hardware keyboard. Android calls the field's listener as the key goes down and as it comes up, and React
 * Native keeps only a field of one line from that.
 */
export async function pressEnter(screen: Screen, input: NativeView, platform: string): Promise<void> {
  const send = (timeStamp: number) =>
    screen.dispatch(input, 'topSubmitEditing', { text: input.props.text, timeStamp });
  const pressedAt = performance.now();
  send(pressedAt);
  await sleep(BUSY_MS);
  if (platform === 'android' && input.props.multiline) send(pressedAt + KEY_MS);
}

export interface DragOptions {
  axis?: 'X' | 'Y';
  /** "cancelled" when the system takes the touch, as for a screenshot by three fingers. */
  end?: 'end' | 'cancelled';
}

/**
 * Pans by `distance` points, down or to the right. Nothing recognises gestures here: the nearest detector's handlers get the pan.
 * A phone cancels it if the detector leaves the window meanwhile.
 */
export async function drag(
  screen: Screen,
  view: NativeView,
  distance: number,
  { axis = 'Y', end = 'end' }: DragOptions = {},
): Promise<void> {
  const detector = view.closest(({ props }) => Array.isArray(props.handlerTags));
  if (!detector) throw new Error(`No GestureDetector around "${view.text}"`);
  const { handlerTags, onGestureHandlerReanimatedEvent } = detector.props;
  const prefix = onGestureHandlerReanimatedEvent ? 'topGestureHandlerReanimated' : 'topGestureHandler';
  const inWindow = view.boxInWindow;
  const place = placeOf(detector);
  const send = (event: string, states: object, translation: number) => {
    if (placeOf(detector) !== place) throw new Error(`Dragging "${view.text}" takes it out of the window`);
    const translations = { translationX: 0, translationY: 0, [`translation${axis}`]: translation };
    const movement = { ...translations, velocityX: 0, velocityY: 0 };
    const point = { x: view.box.width / 2 + translations.translationX, y: translations.translationY };
    const absolute = { absoluteX: inWindow.x + point.x, absoluteY: inWindow.y + point.y };
    const handlerData = { ...movement, ...point, ...absolute, numberOfPointers: 1 };
    for (const handlerTag of handlerTags as number[]) {
      screen.dispatch(detector, prefix + event, { handlerTag, ...states, handlerData });
    }
  };

  send('StateChange', { oldState: STATE.undetermined, state: STATE.began }, 0);
  send('StateChange', { oldState: STATE.began, state: STATE.active }, 0);
  for (let step = 1; step <= DRAG_STEPS; step++) {
    await sleep(FRAME_MS);
    send('Event', { state: STATE.active }, (distance * step) / DRAG_STEPS);
  }
  send('StateChange', { oldState: STATE.active, state: STATE[end] }, distance);
}

/** Moves the content of a scroll view up by `distance` points, as a finger would. */
export async function scroll(screen: Screen, list: NativeView, distance: number): Promise<void> {
  list.isDragged = true;
  screen.dispatch(list, 'topScrollBeginDrag', scrollEventOf(list));
  for (let step = 1; step <= DRAG_STEPS; step++) {
    screen.command(list, 'scrollTo', [0, list.scrollOffset.y + distance / DRAG_STEPS]);
    await sleep(FRAME_MS);
  }
  list.isDragged = false;
  screen.dispatch(list, 'topScrollEndDrag', scrollEventOf(list));
}

/** How long Android's list must lie still until it reports the end of a momentum. */
const MOMENTUM_REST_MS = 60;
/** An iPhone's list glides past its end, and returns by itself. */
const BOUNCE = [20, 60, 20, 0];

/** Moves the content of a scroll view up by `distance` points, as viewers do: a flick makes it glide, and a touch stops it. */
export async function flick(
  screen: Screen,
  list: NativeView,
  distance: number,
  platform: string,
): Promise<void> {
  const isAndroid = platform === 'android';
  const send = (event: string) => screen.dispatch(list, event, scrollEventOf(list));
  const sendMomentum = (event: 'Begin' | 'End') => {
    if (!isAndroid || list.props.sendMomentumEvents) send(`topMomentumScroll${event}`);
  };
  /** Returns whether the list has met its end. */
  async function move(by: number): Promise<boolean> {
    for (let step = 1; step <= DRAG_STEPS; step++) {
      const { y } = list.scrollOffset;
      screen.command(list, 'scrollTo', [0, y + by / DRAG_STEPS]);
      if (list.scrollOffset.y === y) return true;
      await sleep(FRAME_MS);
    }
    return false;
  }

  list.isDragged = true;
  send('topScrollBeginDrag');
  await move(distance / 2);
  send('topScrollEndDrag');
  sendMomentum('Begin');
  const isAtEnd = await move(distance / 2);
  if (isAtEnd && !isAndroid) {
    const { x, y } = list.scrollOffset;
    for (const past of BOUNCE) {
      list.scrollOffset = { x, y: y + past * Math.sign(distance) };
      const { scrollOffset } = list;
      send('topScroll');
      await sleep(FRAME_MS);
      // The app has scrolled the list meanwhile, which ends the momentum.
      if (list.scrollOffset !== scrollOffset) break;
    }
  } else if (!isAtEnd) {
    // The touch that stops a list counts as a drag (`ScrollView.js`). Android then forgets the first momentum, and reports
    // another one (`ReactScrollView.kt`).
    send('topScrollBeginDrag');
    await sleep(FRAME_MS);
    send('topScrollEndDrag');
    if (isAndroid) sendMomentum('Begin');
  }
  list.isDragged = false;
  if (isAndroid) await sleep(MOMENTUM_REST_MS);
  sendMomentum('End');
  // The list would take a touch that comes at once for one that stops it.
  await sleep(2 * FRAME_MS);
}

/**
 * Taps an iPhone's clock. If exactly one scroll view on the screen allows it, that scrolls to its top, without the events of a
 * drag or a momentum (`RCTScrollViewComponentView.mm`).
 */
export async function tapClock(screen: Screen): Promise<void> {
  const lists = [...screen.root.subtree()].filter(
    (view) =>
      /ScrollView$/.test(view.name) &&
      view.props.scrollsToTop !== false &&
      !view.closest(({ props }) => props.display === 'none') &&
      !isCovered(view),
  );
  const [list] = lists;
  if (!list || lists.length > 1) return;
  list.isDragged = true;
  const { y } = list.scrollOffset;
  for (let step = 1; step <= DRAG_STEPS; step++) {
    screen.command(list, 'scrollTo', [0, y * (1 - step / DRAG_STEPS)]);
    await sleep(FRAME_MS);
  }
  list.isDragged = false;
  screen.dispatch(list, 'topScrollToTop', scrollEventOf(list));
}
