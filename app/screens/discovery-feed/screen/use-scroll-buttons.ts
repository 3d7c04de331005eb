import { useMemo, useState } from 'react';
import { useScreenReaderEnabled } from '#app/platform';
import { createRowAccessibilityFocus, type FeedScrollButtons } from '../focus';

/** A list's jump for screen readers, or null while none is on. `jumpTo` must be stable. */
export function useScrollButtons(
  itemCount: number,
  topOffset: number,
  jumpTo: (index: number) => void,
): FeedScrollButtons | null {
  const isScreenReaderOn = useScreenReaderEnabled();
  const [a11yFocus] = useState(createRowAccessibilityFocus);
  return useMemo(() => {
    if (!isScreenReaderOn) return null;
    function onScrollToIndex(index: number): void {
      jumpTo(index);
      a11yFocus.requestFocus(index);
    }
    return { itemCount, topOffset, a11yFocus, onScrollToIndex };
  }, [isScreenReaderOn, itemCount, topOffset, a11yFocus, jumpTo]);
}
