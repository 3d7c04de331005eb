export const EXPANDED_BODY_MIN_HEIGHT_PX = 120;
/** The height that an expanded card leaves for the video in portrait, and for the column's header in landscape. */
export const EXPANDED_PORTRAIT_VIEWPORT_RESERVE_PX = 340;
export const EXPANDED_LANDSCAPE_VIEWPORT_RESERVE_PX = 56;
/** The height that an expanded card leaves below itself for the composer. */
export const EXPANDED_BODY_BOTTOM_RESERVE_PX = 110;

export function expandedBodyMaxHeight({ width, height }: { width: number; height: number }): number {
  const reserve =
    width > height ? EXPANDED_LANDSCAPE_VIEWPORT_RESERVE_PX : EXPANDED_PORTRAIT_VIEWPORT_RESERVE_PX;
  return Math.max(EXPANDED_BODY_MIN_HEIGHT_PX, height - reserve - EXPANDED_BODY_BOTTOM_RESERVE_PX);
}
