/** What decides the active row. All positions are in the coordinates of the list's content. */
export interface FocusGeometry {
  /** Top of each row; ascending, with gaps where a row isn't laid out yet. */
  rowOffsets: readonly (number | undefined)[];
  /** Height of each row's video from the row's top; 0 or missing for rows without one. */
  videoHeights: readonly (number | undefined)[];
  scrollY: number;
  viewportHeight: number;
  /** How much of the viewport's top is covered. */
  visibleTopInset?: number;
}

const isKnown = (offset: number | undefined): offset is number => Number.isFinite(offset);

export function isVideoBoxOnScreen({
  rowOffset,
  videoHeight,
  scrollY,
  viewportHeight,
  visibleTopInset = 0,
}: {
  rowOffset: number | undefined;
  videoHeight: number | undefined;
  scrollY: number;
  viewportHeight: number;
  visibleTopInset?: number;
}): boolean {
  if (!isKnown(rowOffset) || !videoHeight || videoHeight <= 0) return false;
  return rowOffset + videoHeight > scrollY + visibleTopInset && rowOffset < scrollY + viewportHeight;
}

/** The first row that begins at or beyond the offset. */
function lowerBound(rowOffsets: FocusGeometry['rowOffsets'], offset: number): number {
  let low = 0;
  let high = rowOffsets.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    let probe = middle;
    while (probe < high && !isKnown(rowOffsets[probe])) probe++;
    if (probe === high || (rowOffsets[probe] as number) >= offset) high = middle;
    else low = probe + 1;
  }
  return low;
}

/**
 * The row whose video is nearest to a line across the visible part of the list, or -1. The current row stays until
 * another one is clearly nearer. Called for every scroll event: it allocates nothing.
 */
export function resolveActiveCardByFocusLine({
  rowOffsets,
  videoHeights,
  scrollY,
  viewportHeight,
  visibleTopInset = 0,
  focusLineFraction = 0.4,
  currentIndex = -1,
  hysteresisPx = 40,
}: FocusGeometry & {
  focusLineFraction?: number;
  currentIndex?: number;
  hysteresisPx?: number;
}): number {
  if (rowOffsets.length === 0 || viewportHeight <= 0) return -1;
  const top = scrollY + visibleTopInset;
  const bottom = scrollY + viewportHeight;
  const line = top + (bottom - top) * focusLineFraction;

  const distanceOf = (index: number): number => {
    const offset = rowOffsets[index];
    const height = videoHeights[index] ?? 0;
    if (!isKnown(offset) || height <= 0 || offset >= bottom || offset + height <= top) {
      return Number.POSITIVE_INFINITY;
    }
    return Math.abs(offset + height / 2 - line);
  };

  const end = lowerBound(rowOffsets, bottom);
  let nearest = -1;
  let nearestDistance = Number.POSITIVE_INFINITY;
  for (let index = lowerBound(rowOffsets, top - viewportHeight); index < end; index++) {
    const distance = distanceOf(index);
    if (distance < nearestDistance) {
      nearest = index;
      nearestDistance = distance;
    }
  }
  if (nearest === -1 || currentIndex < 0 || currentIndex === nearest) return nearest;
  return distanceOf(currentIndex) - nearestDistance <= hysteresisPx ? currentIndex : nearest;
}
