import { useEffect, useRef, useState } from 'react';
import { useVisibleRowItems } from '#app/components';
import { clock } from '#app/platform';
import { SHELF_DEFAULT_GAP, SHELF_DEFAULT_LEADING_INSET } from './metrics';

const SHELF_DEFAULT_DWELL_MS = 5000;
const NONE: readonly number[] = [];

/** Moves the focus through the whole cells of an active shelf, starting over when they change. */
export function useShelfCellFocus(shelf: { active: boolean; itemCount: number; cardWidth: number }) {
  const { visibleItems, ...handlers } = useVisibleRowItems({
    itemCount: shelf.itemCount,
    itemWidth: shelf.cardWidth,
    gap: SHELF_DEFAULT_GAP,
    leadingInset: SHELF_DEFAULT_LEADING_INSET,
  });
  const visibleIndices = shelf.active ? visibleItems : NONE;
  // Compared by value: a nudge that leaves the same cells whole doesn't interrupt the one that plays.
  const round = visibleIndices.join();
  const [dwell, setDwell] = useState({ round, count: 0 });
  if (dwell.round !== round) setDwell({ round, count: 0 });

  const hasSeveral = visibleIndices.length > 1;
  useEffect(() => {
    if (!hasSeveral) return;
    const timer = clock().setTimeout(
      () => setDwell({ ...dwell, count: dwell.count + 1 }),
      SHELF_DEFAULT_DWELL_MS,
    );
    return () => clock().clearTimeout(timer);
  }, [hasSeveral, dwell]);

  const focusedIndex = visibleIndices[dwell.count % visibleIndices.length] ?? -1;
  return { focusedIndex, visibleIndices, ...handlers };
}

/** Calls `onCellEntered` for each cell that comes into view. A cell that it refuses is offered again next render. */
export function useShelfCellImpressions({
  visibleIndices,
  onCellEntered,
}: {
  visibleIndices: readonly number[];
  onCellEntered(index: number): boolean;
}): void {
  const entered = useRef(NONE);
  useEffect(() => {
    entered.current = visibleIndices.filter(
      (index) => entered.current.includes(index) || onCellEntered(index),
    );
  });
}
