import { useMemo, useState } from 'react';

export interface RowGeometry {
  itemCount: number;
  /** The distance from the left edge of one item to that of the next. */
  itemPitch: number;
  itemWidth: number;
  scrollX: number;
  viewportWidth: number;
  leadingInset?: number;
}

/** The items of a horizontal row that can be seen whole, by index. */
export function resolveVisibleRowItems({
  itemCount,
  itemPitch,
  itemWidth,
  scrollX,
  viewportWidth,
  leadingInset = 0,
}: RowGeometry): number[] {
  if (itemCount <= 0 || viewportWidth <= 0 || itemPitch <= 0) return [];
  const visible: number[] = [];
  for (let index = 0; index < itemCount; index++) {
    const left = leadingInset + index * itemPitch;
    if (left >= scrollX && left + itemWidth <= scrollX + viewportWidth) visible.push(index);
  }
  return visible;
}

/** Follows a row where it comes to rest, not while it moves. */
export function useVisibleRowItems({
  itemCount,
  itemWidth,
  gap = 0,
  leadingInset = 0,
}: {
  itemCount: number;
  itemWidth: number;
  gap?: number;
  leadingInset?: number;
}) {
  const [scrollX, setScrollX] = useState(0);
  const [viewportWidth, setViewportWidth] = useState(0);
  const [handlers] = useState(() => ({
    onScrollSettle: (offset: { x: number }) => setScrollX(offset.x),
    onViewportLayout: (event: { nativeEvent: { layout: { width: number } } }) =>
      setViewportWidth(event.nativeEvent.layout.width),
  }));
  const visibleItems = useMemo(
    () =>
      resolveVisibleRowItems({
        itemCount,
        itemPitch: itemWidth + gap,
        itemWidth,
        scrollX,
        viewportWidth,
        leadingInset,
      }),
    [itemCount, itemWidth, gap, scrollX, viewportWidth, leadingInset],
  );
  return { visibleItems, ...handlers };
}
