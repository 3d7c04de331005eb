import type { LayoutChangeEvent } from 'react-native';
import type { OnScreenImpression } from '#app/components';

type Registry = Pick<OnScreenImpression, 'registerRect' | 'unregister'>;

/** The impression tracker for the items of one section, with positions counted from the section's top. */
export interface SectionImpressions extends Registry {
  /** The layout handler to put on the section's view. */
  onLayout(event: LayoutChangeEvent): void;
}

/**
 * Splits a tracker among sections that stand one below the other; each call of the result adds the next. A section's
 * top is the sum of the heights above it, because a browser sends no layout event for a view that has only moved.
 */
export function stackSections(tracker: Registry): () => SectionImpressions {
  const heights: (number | null)[] = [];
  const items = new Map<string, { section: number; start: number; size: number; threshold?: number }>();

  function place(id: string): void {
    const item = items.get(id);
    if (!item) return;
    let top = 0;
    for (const height of heights.slice(0, item.section)) {
      if (height === null) return;
      top += height;
    }
    tracker.registerRect(id, top + item.start, item.size, item.threshold);
  }

  return () => {
    const section = heights.push(null) - 1;
    return {
      onLayout({ nativeEvent }) {
        heights[section] = nativeEvent.layout.height;
        for (const id of items.keys()) place(id);
      },
      registerRect(id, start, size, threshold) {
        items.set(id, { section, start, size, threshold });
        place(id);
      },
      unregister(id) {
        items.delete(id);
        tracker.unregister(id);
      },
    };
  };
}
