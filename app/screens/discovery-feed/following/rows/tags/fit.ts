export const TAG_GAP = 4;
/** How much too wide a fitting line may measure, since layout rounds to device pixels. */
const TOLERANCE = 0.5;

/** How many whole tags a line shows: at least one. Null while a width that matters is still unknown. */
export function countFittingTags(widths: readonly (number | undefined)[], lineWidth: number): number | null {
  if (lineWidth <= 0) return null;
  let used = -TAG_GAP;
  for (const [index, width] of widths.entries()) {
    if (width === undefined) return null;
    used += TAG_GAP + width;
    if (used > lineWidth + TOLERANCE) return Math.max(index, 1);
  }
  return widths.length;
}
