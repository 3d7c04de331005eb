/** Heights of the sheet in points, with `peek < defaultDetent <= max`. */
export interface SheetDetents {
  peek: number;
  defaultDetent: number;
  max: number;
}

const PEEK_HEIGHT = 96;
const DEFAULT_SHARE = 0.6;
const TOP_GAP = 16;
const SNAP_TOLERANCE = 40;

export function detentsFor(windowHeight: number, insets: { top: number; bottom: number }): SheetDetents {
  const defaultDetent = Math.round(windowHeight * DEFAULT_SHARE);
  return {
    peek: Math.min(PEEK_HEIGHT + insets.bottom, defaultDetent / 2),
    defaultDetent,
    max: Math.max(defaultDetent, windowHeight - insets.top - TOP_GAP),
  };
}

/** The sheet's height and its scrim, which fades and lets touches through below the default detent. */
export function devToolsSheetGeometry(height: number, { peek, defaultDetent, max }: SheetDetents) {
  'worklet';
  const clampedHeight = Math.min(max, Math.max(peek, height));
  return {
    clampedHeight,
    scrimOpacity: Math.min(1, (clampedHeight - peek) / (defaultDetent - peek)),
    scrimInteractive: clampedHeight >= defaultDetent,
  };
}

/** Where a released sheet rests: on the default detent if it is near, else where it was released. */
export function settledHeight(height: number, detents: SheetDetents): number {
  const { clampedHeight } = devToolsSheetGeometry(height, detents);
  return Math.abs(clampedHeight - detents.defaultDetent) <= SNAP_TOLERANCE
    ? detents.defaultDetent
    : clampedHeight;
}
