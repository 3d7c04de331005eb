import type { ScrollView } from 'react-native';
import { noop } from '#app/platform';

/** On a phone only the viewer interrupts a scroll, which `onScrollBeginDrag` reports. */
export const ensureArrival = (_view: ScrollView, _x: number, _onArrive: () => void): (() => void) => noop;
