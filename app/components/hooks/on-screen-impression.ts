import { useEffect, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { isRightToLeft, useLatestRef } from '#app/platform';
import { distanceFromStart } from './scroll-distance';

/** The share of an item that must be visible, unless it is registered with its own. */
const DEFAULT_THRESHOLD = 0.5;

export interface OnScreenImpressionOptions {
  onImpression(id: string): void;
  enabled?: boolean;
  /** The length at the viewport's start that something covers, such as a header. */
  leadingInset?: number;
  /** The direction in which the view scrolls. Read once, at mount. */
  axis?: 'x' | 'y';
  /** Holds the reported ids. Pass a set that outlives the component and a remount reports none of them again. */
  dedupeAcrossMounts?: Set<string>;
}

export interface OnScreenImpression {
  /** Props for the scroll view, which also needs a `scrollEventThrottle`. */
  containerProps: {
    onScroll(event: NativeSyntheticEvent<NativeScrollEvent>): void;
    onLayout(event: LayoutChangeEvent): void;
    onContentSizeChange(width: number): void;
  };
  /** Registers a direct child of the scroll view's content by its layout event. */
  registerItem(id: string, event: LayoutChangeEvent, threshold?: number): void;
  /** Registers an item by its distance from the content's leading edge. */
  registerRect(id: string, start: number, size: number, threshold?: number): void;
  /** Registers an item that counts as seen once it is within `lookahead` of the viewport's end. */
  registerProximity(id: string, at: number | LayoutChangeEvent, lookahead: number): void;
  /** Drops the item. A reported id stays reported, unless `forgetFired` is set. */
  unregister(id: string, options?: { forgetFired?: boolean }): void;
  hasFired(id: string): boolean;
  /** Marks an id as reported without calling `onImpression`. Returns false if it already was. */
  claimDisplay(id: string): boolean;
}

interface Placement {
  start: number;
  size: number;
  /** Layout events count from the left, which is the far end of a right-to-left row. */
  countsFromEnd?: boolean;
}

type Entry = Placement & ({ threshold: number } | { lookahead: number });

function createTracker(options: { readonly current: OnScreenImpressionOptions }) {
  const isHorizontal = options.current.axis === 'x';
  const isMirrored = isHorizontal && isRightToLeft();
  const fired = options.current.dedupeAcrossMounts ?? new Set<string>();
  const pending = new Map<string, Entry>();
  let offset = 0;
  let viewportLength = 0;
  let contentWidth = 0;

  function isSeen(entry: Entry): boolean {
    const { enabled = true, leadingInset = 0 } = options.current;
    if (!enabled || viewportLength <= 0 || (entry.countsFromEnd && contentWidth <= 0)) return false;
    const start = entry.countsFromEnd ? contentWidth - entry.start - entry.size : entry.start;
    const spanEnd = offset + viewportLength;
    if ('lookahead' in entry) return start - spanEnd <= entry.lookahead;
    const overlap = Math.min(start + entry.size, spanEnd) - Math.max(start, offset + leadingInset);
    return overlap > 0 && overlap / entry.size >= entry.threshold;
  }

  function claimDisplay(id: string): boolean {
    pending.delete(id);
    if (fired.has(id)) return false;
    fired.add(id);
    return true;
  }

  function checkEntry(entry: Entry, id: string) {
    if (isSeen(entry) && claimDisplay(id)) options.current.onImpression(id);
  }

  const check = () => pending.forEach(checkEntry);

  function register(id: string, entry: Entry) {
    if (fired.has(id)) return;
    pending.set(id, entry);
    checkEntry(entry, id);
  }

  const placementOf = ({ nativeEvent: { layout } }: LayoutChangeEvent): Placement =>
    isHorizontal
      ? { start: layout.x, size: layout.width, countsFromEnd: isMirrored }
      : { start: layout.y, size: layout.height };

  const api: OnScreenImpression = {
    containerProps: {
      onScroll({ nativeEvent }) {
        offset = isHorizontal ? distanceFromStart(nativeEvent) : nativeEvent.contentOffset.y;
        check();
      },
      onLayout(event) {
        viewportLength = placementOf(event).size;
        check();
      },
      onContentSizeChange(width) {
        contentWidth = width;
        if (isMirrored) check();
      },
    },
    registerItem: (id, event, threshold = DEFAULT_THRESHOLD) =>
      register(id, { ...placementOf(event), threshold }),
    registerRect: (id, start, size, threshold = DEFAULT_THRESHOLD) =>
      register(id, { start, size, threshold }),
    registerProximity: (id, at, lookahead) =>
      register(id, { ...(typeof at === 'number' ? { start: at, size: 0 } : placementOf(at)), lookahead }),
    unregister(id, { forgetFired = false } = {}) {
      pending.delete(id);
      if (forgetFired) fired.delete(id);
    },
    hasFired: (id) => fired.has(id),
    claimDisplay,
  };
  return { api, check };
}

/**
 * Reports each registered item of a scroll view once, when enough of it is visible. The result is stable, and
 * scrolling never causes a render.
 */
export function useOnScreenImpression(options: OnScreenImpressionOptions): OnScreenImpression {
  const latestOptions = useLatestRef(options);
  const [{ api, check }] = useState(() => createTracker(latestOptions));
  // biome-ignore lint/correctness/useExhaustiveDependencies: either option can reveal an item without a scroll
  useEffect(check, [options.enabled, options.leadingInset]);
  return api;
}
