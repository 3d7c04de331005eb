import { type RefObject, useEffect, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { type FocusGeometry, isVideoBoxOnScreen } from './focus-line';

/** Keeps the card that the viewer tapped active for as long as its video can be seen. */
export function createTapPinnedFocus() {
  let pinnedId: string | null = null;
  let lastIndex = -1;

  function release(): void {
    pinnedId = null;
  }

  return {
    pin(rowId: string, index: number): void {
      pinnedId = rowId;
      lastIndex = index;
    },
    clear: release,
    isPinned: (): boolean => pinnedId !== null,
    /** Where the pinned row is now, or null once it is out of sight. */
    heldIndex({
      rowIdAt,
      rowCount,
      rowOffsets,
      videoHeights,
      scrollY,
      viewportHeight,
      visibleTopInset,
    }: FocusGeometry & {
      rowIdAt(index: number): string | undefined;
      rowCount: number;
    }): number | null {
      if (pinnedId === null) return null;
      if (rowIdAt(lastIndex) !== pinnedId) {
        // Rows were added or removed above the pinned one.
        lastIndex = -1;
        for (let index = 0; index < rowCount && lastIndex < 0; index++) {
          if (rowIdAt(index) === pinnedId) lastIndex = index;
        }
      }
      const isHeld =
        lastIndex >= 0 &&
        isVideoBoxOnScreen({
          rowOffset: rowOffsets[lastIndex],
          videoHeight: videoHeights[lastIndex],
          scrollY,
          viewportHeight,
          visibleTopInset,
        });
      if (isHeld) return lastIndex;
      release();
      return null;
    },
  };
}

export type TapPinnedFocus = ReturnType<typeof createTapPinnedFocus>;

interface TapPinnedFocusOptions<Row> {
  pin: TapPinnedFocus;
  enabled: boolean;
  rowIdAtIndex(rows: readonly Row[], index: number): string | undefined;
  rowsRef: RefObject<readonly Row[]>;
  activeIndexRef: { readonly current: number };
  /** Makes a row active. */
  focusRow(index: number): void;
  onTapMovesFocus?(): void;
  onTapKeepsFocus?(rowId: string): void;
}

/** Keeps a tapped card active while its video can be seen. The result is stable. */
export function useTapPinnedFocus<Row>(options: TapPinnedFocusOptions<Row>) {
  const { pin, enabled } = options;
  const latest = useLatestRef(options);
  useEffect(() => {
    if (!enabled) pin.clear();
  }, [enabled, pin]);

  const [controls] = useState(() => ({
    playTappedCard(index: number): void {
      const { enabled, pin, rowIdAtIndex, rowsRef, activeIndexRef, ...act } = latest.current;
      const rowId = rowIdAtIndex(rowsRef.current, index);
      if (!enabled || rowId === undefined) return;
      pin.pin(rowId, index);
      if (index === activeIndexRef.current) {
        act.onTapKeepsFocus?.(rowId);
      } else {
        act.onTapMovesFocus?.();
        act.focusRow(index);
      }
    },
    /** Whether the tap decides which card is active. */
    holdFocus(geometry: FocusGeometry): boolean {
      const { enabled, pin, rowIdAtIndex, rowsRef, activeIndexRef, focusRow } = latest.current;
      if (!enabled) pin.clear();
      if (!pin.isPinned()) return false;
      const rows = rowsRef.current;
      const held = pin.heldIndex({
        ...geometry,
        rowIdAt: (index) => rowIdAtIndex(rows, index),
        rowCount: rows.length,
      });
      if (held === null) return false;
      if (held !== activeIndexRef.current) focusRow(held);
      return true;
    },
  }));
  return controls;
}
