import type { ScrollViewInstance } from 'react-native';
import { noop } from '#app/platform';

export const REPORTS_ARRIVAL = false;

/** Does nothing: on a phone only the viewer interrupts a scroll, and `onScrollBeginDrag` reports that. */
export const ensureArrival = (_view: ScrollViewInstance, _x: number, _onArrive: () => void): (() => void) =>
  noop;
