import { createContext } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import { noop } from '#app/platform';

/** What the Clips page provides to its cards. */
export interface ClipPager {
  /** How far the stories shelf is revealed, from 0 to 1. */
  shelfProgress?: SharedValue<number>;
  /** How far down the open shelf pushes the page. */
  expandedVideoTop: number;
  /** Scrolls on to the clip after this row, if there is one. */
  advanceFrom(index: number): void;
}

export const ClipPagerContext = createContext<ClipPager>({ expandedVideoTop: 0, advanceFrom: noop });
