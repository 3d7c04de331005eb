/** How the list keeps the viewer's place when its rows change: a row's old and new index, or back to the top. */
export type Anchor = { from: number; to: number } | 'top';

/**
 * Finds the active row, and the row that must keep its place on screen, after rows were added or removed. Rows are
 * given by their keys. `restoredIndex` is a row that the viewer has brought back: it becomes the active one if only rows
 * that came with it are between the two.
 */
export function followRows(
  before: readonly string[],
  after: readonly string[],
  activeIndex: number,
  restoredIndex = -1,
): { activeIndex: number; anchor: Anchor } {
  const newIndexOf = (index: number) => after.indexOf(before[index] ?? '');
  let from = Math.min(activeIndex, before.length - 1);
  while (from >= 0 && newIndexOf(from) < 0) from--;
  if (from < 0) return { activeIndex: 0, anchor: 'top' };
  const to = newIndexOf(from);
  // The active row went: the next one moves up into its place.
  if (from !== activeIndex) return { activeIndex: Math.min(to + 1, after.length - 1), anchor: { from, to } };
  const returned = restoredIndex < 0 ? [] : after.slice(restoredIndex, to);
  const isRestored = returned.length > 0 && !returned.some((key) => before.includes(key));
  if (isRestored) return { activeIndex: restoredIndex, anchor: { from, to: restoredIndex } };
  return { activeIndex: to, anchor: { from, to } };
}
