/** A scroll view, or a list that is one. */
interface Scroller {
  getScrollResponder(): unknown;
}

/** Fields of React Native's scroll view that its types leave out. */
interface MomentumTimes {
  _lastMomentumScrollBeginTime: number;
  _lastMomentumScrollEndTime: number;
}

/**
 * Lets the rows of a list have the next touch. Call it in `onMomentumScrollEnd` where the app scrolls to new rows. React
 * Native keeps a touch from the rows that comes right after a momentum, as if it were to stop the list. But iOS reports the
 * end of a momentum after each scroll to a new line, so a busy chat would lose many taps.
 *
 * Call it in `onScrollBeginDrag`, too: a drag ends the momentum, and if Android then cancels the drag, it reports no end of either.
 */
export function forgetMomentum(list: Scroller | null): void {
  if (!list) return;
  const times = list.getScrollResponder() as MomentumTimes;
  times._lastMomentumScrollBeginTime = times._lastMomentumScrollEndTime = 0;
}
