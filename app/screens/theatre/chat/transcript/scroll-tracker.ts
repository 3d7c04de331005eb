/** How far from its end, in points, the transcript still counts as being there. */
const EDGE_THRESHOLD = 24;
/** Smaller movements that the list makes by itself are ignored. */
const MIN_MOVE = 1;
/** Scrolling without drag events, as with a wheel, is over after so long without movement. */
const GESTURE_REST_MS = 150;
/** A jump that doesn't move the list fires no scroll event, so its end check expires after this long. */
const END_CHECK_MS = 300;
const NEVER = Number.NEGATIVE_INFINITY;

export interface ScrollPosition {
  offset: number;
  contentHeight: number;
  viewportHeight: number;
}

export interface ScrollSituation {
  isPaused: boolean;
  isScreenReaderOn: boolean;
  now: number;
}

export interface ScrollDecision {
  /** What the list should do. "jump" takes it back to its end at once. */
  action?: 'pause' | 'unpause' | 'jump';
  /** Whether the viewer has left the end; absent when that hasn't changed. */
  isScrolledAway?: boolean;
}

const NOTHING: ScrollDecision = {};

interface Measured extends ScrollPosition {
  isAtEdge: boolean;
}

function decideInGesture(before: Measured | null, now: Measured, situation: ScrollSituation): ScrollDecision {
  const { isPaused, isScreenReaderOn } = situation;
  const { isAtEdge } = now;
  const isScrolledAway = !isAtEdge;
  if (!isPaused && !isAtEdge) return { action: 'pause', isScrolledAway };
  // Only on the way down: a finger that rests near the edge would pause and resume without end.
  const isBack = isAtEdge && (!before || now.offset >= before.offset);
  if (isPaused && !isScreenReaderOn && isBack) return { action: 'unpause', isScrolledAway };
  return { isScrolledAway };
}

/** Without a gesture, only the movement tells whether the viewer scrolled or the list did. */
function decideWithoutGesture(before: Measured, now: Measured, situation: ScrollSituation): ScrollDecision {
  const { isPaused, isScreenReaderOn } = situation;
  const moved = now.offset - before.offset;
  if (!isPaused) {
    // Lines were dropped, or the phone was rotated.
    const isByItself =
      now.contentHeight < before.contentHeight || now.viewportHeight !== before.viewportHeight;
    const isLeaving = moved < -MIN_MOVE && !now.isAtEdge && !isByItself;
    return isLeaving ? { action: 'pause', isScrolledAway: true } : NOTHING;
  }
  const isArriving = moved > MIN_MOVE && now.isAtEdge && !before.isAtEdge;
  return isArriving && !isScreenReaderOn ? { action: 'unpause' } : NOTHING;
}

/**
 * Infers the viewer's intent from scroll events. Most events are noise: new lines, rows being measured, old
 * lines being dropped.
 */
export function createScrollTracker() {
  let last: Measured | null = null;
  let isDragging = false;
  let isCoasting = false;
  let gestureUntil = NEVER;
  let endCheckUntil = NEVER;

  return {
    setDragging(next: boolean) {
      isDragging = next;
      endCheckUntil = NEVER;
    },
    /** Marks momentum scrolling after the finger has lifted. */
    setCoasting(next: boolean) {
      isCoasting = next;
    },
    /** Call when the viewer scrolls by other means than a finger. */
    noteGesture(now: number) {
      gestureUntil = now + GESTURE_REST_MS;
      endCheckUntil = NEVER;
    },
    /** Call before a jump to the end: the next scroll event then only checks that the jump has arrived. */
    armEndCheck(now: number) {
      endCheckUntil = now + END_CHECK_MS;
    },
    onScroll(position: ScrollPosition, situation: ScrollSituation): ScrollDecision {
      const { offset, contentHeight, viewportHeight } = position;
      const { isPaused, now } = situation;
      // A list that is squeezed to nothing only moves by itself, also when it gets its room back.
      if (viewportHeight < 1) {
        last = null;
        return NOTHING;
      }
      // Use the event's own numbers: the list's state lags, and it would undo pending changes when lines
      // update.
      const isAtEdge = contentHeight - viewportHeight - offset <= EDGE_THRESHOLD;
      const before = last;
      last = { ...position, isAtEdge };

      if (now <= endCheckUntil) {
        endCheckUntil = NEVER;
        return isPaused || isAtEdge ? NOTHING : { action: 'jump' };
      }
      if (isDragging || isCoasting || now <= gestureUntil) {
        if (now <= gestureUntil) gestureUntil = now + GESTURE_REST_MS;
        return decideInGesture(before, last, situation);
      }
      return before ? decideWithoutGesture(before, last, situation) : NOTHING;
    },
  };
}
