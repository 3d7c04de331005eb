import { type RefObject, useRef } from 'react';
import { Platform, type ScrollViewProps } from 'react-native';
import { useKeyboardHeight } from '#app/components';

type Events = Pick<ScrollViewProps, 'onScrollBeginDrag' | 'onScrollEndDrag' | 'onMomentumScrollEnd'>;

/** A scroll view, or a list that is one. */
interface Scroller {
  getScrollResponder(): unknown;
}

/**
 * Lets the rows of a chat be pressed while the app scrolls to new lines: on iOS, each such scroll would cancel the press
 * under the finger. Give the list the result, and the listeners for its events to this hook.
 */
export function useRowPresses<T extends Scroller>(list: RefObject<T | null>, events: Events) {
  const isDragged = useRef(false);
  const isKeyboardOpen = useKeyboardHeight(Platform.OS === 'ios') > 0;
  return {
    // With an open keyboard, the list still takes the first tap.
    disableScrollViewPanResponder: Platform.OS === 'ios' && !isKeyboardOpen,
    // A drag has to cancel the press. A prop that changes with the drag would come too late for a quick one.
    onMoveShouldSetResponder: Platform.OS === 'ios' ? () => isDragged.current : undefined,
    onScrollBeginDrag(event) {
      isDragged.current = true;
      events.onScrollBeginDrag?.(event);
    },
    onScrollEndDrag(event) {
      isDragged.current = false;
      events.onScrollEndDrag?.(event);
    },
    onMomentumScrollEnd(event) {
      if (list.current) forgetMomentum(list.current);
      events.onMomentumScrollEnd?.(event);
    },
  } satisfies ScrollViewProps;
}

/** Fields of React Native's scroll view that its types leave out. */
interface MomentumTimes {
  _lastMomentumScrollBeginTime: number;
  _lastMomentumScrollEndTime: number;
}

/**
 * Lets the rows have the next touch. React Native keeps one from them that comes right after a momentum, as if it were to
 * stop the list. But iOS reports the end of a momentum after each scroll to a new line, so a busy chat would lose many taps.
 */
function forgetMomentum(list: Scroller): void {
  const times = list.getScrollResponder() as MomentumTimes;
  times._lastMomentumScrollBeginTime = times._lastMomentumScrollEndTime = 0;
}
