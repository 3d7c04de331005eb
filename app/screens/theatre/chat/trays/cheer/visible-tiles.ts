/*
 * Works out which tiles overlap the viewport of a scroll view. Layout and scroll handlers write to
 * plain variables in a registry, and each write recomputes the off-screen set. The caller has to
 * wire up all three sources: bodyProps on the scroll view, gridProps on the grid inside it, and
 * registerTile from each tile's own layout event.
 */
import { useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

interface Span {
  start: number;
  size: number;
}

interface Viewport {
  offset: number;
  size: number;
}

/** A tile that only touches an edge is out of view. Before the viewport is measured, every tile is in view. */
export const isTileOnScreen = ({ start, size }: Span, viewport: Viewport): boolean =>
  viewport.size <= 0 || (start + size > viewport.offset && start < viewport.offset + viewport.size);

/**
 * With a grid offset of 0 and a viewport from 100 to 400, a tile at 40 of size 60 ends at 100 and
 * is listed; one at 50 ends at 110 and is not.
 */
export function offScreenTileKeys(
  tiles: ReadonlyMap<string, Span>,
  gridOffset: number,
  viewport: Viewport,
): Set<string> {
  const keys = new Set<string>();
  for (const [key, { start, size }] of tiles) {
    if (!isTileOnScreen({ start: gridOffset + start, size }, viewport)) keys.add(key);
  }
  return keys;
}

function createRegistry(onChange: (offScreen: ReadonlySet<string>) => void) {
  const tiles = new Map<string, Span>();
  const viewport = { offset: 0, size: 0 };
  let gridOffset = 0;
  let held = new Set<string>();
  function update(): void {
    const next = offScreenTileKeys(tiles, gridOffset, viewport);
    // Equal sizes and no new key mean the same set, so most scroll events end here without a
    // render.
    if (next.size === held.size && [...next].every((key) => held.has(key))) return;
    held = next;
    onChange(next);
  }
  return {
    bodyProps: {
      scrollEventThrottle: 16,
      onLayout({ nativeEvent }: LayoutChangeEvent) {
        viewport.size = nativeEvent.layout.height;
        update();
      },
      onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
        viewport.offset = nativeEvent.contentOffset.y;
        update();
      },
    },
    gridProps: {
      onLayout({ nativeEvent }: LayoutChangeEvent) {
        gridOffset = nativeEvent.layout.y;
        update();
      },
    },
    registerTile(key: string, { nativeEvent: { layout } }: LayoutChangeEvent) {
      tiles.set(key, { start: layout.y, size: layout.height });
      update();
    },
  };
}

/** Knows which tiles of a scrolling grid are in view. Re-renders its caller only when one comes or goes. */
export function useVisibleTiles() {
  // Holds the hidden keys, not the visible ones, so a tile that has not been measured yet counts
  // as visible.
  const [offScreen, setOffScreen] = useState<ReadonlySet<string>>(() => new Set());
  const [registry] = useState(() => createRegistry(setOffScreen));
  return { ...registry, isTileVisible: (key: string) => !offScreen.has(key) };
}
