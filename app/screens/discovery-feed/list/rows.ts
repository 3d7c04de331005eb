import type { FeedEdge } from '../model';

/** The row after the last item of a feed that has ended. */
export const END_OF_CONTENT_ROW = Object.freeze({ isEndOfContent: true as const });
export type FeedListItem = FeedEdge | typeof END_OF_CONTENT_ROW;

export const isEndOfContentRow = (row: FeedListItem): row is typeof END_OF_CONTENT_ROW =>
  row === END_OF_CONTENT_ROW;

const END_KEY = 'end-of-content';

export const rowIdAtIndex = (rows: readonly FeedListItem[], index: number): string | undefined => {
  const row = rows[index];
  return row && (isEndOfContentRow(row) ? END_KEY : row.id);
};

// A page may repeat an item under the id that it had.
const repeats = new WeakMap<readonly FeedListItem[], ReadonlyMap<number, string>>();

function findRepeats(rows: readonly FeedListItem[]): ReadonlyMap<number, string> {
  const counts = new Map<string, number>();
  const found = new Map<number, string>();
  rows.forEach((row, index) => {
    if (isEndOfContentRow(row)) return;
    const count = (counts.get(row.id) ?? 0) + 1;
    counts.set(row.id, count);
    if (count > 1) found.set(index, `${row.id}#${count}`);
  });
  return found;
}

export function createKeyExtractor(rows: readonly FeedListItem[]) {
  const known = repeats.get(rows) ?? findRepeats(rows);
  repeats.set(rows, known);
  return (row: FeedListItem, index: number): string =>
    known.get(index) ?? (isEndOfContentRow(row) ? END_KEY : row.id);
}

/** Where a list of pages should come to rest, or null when it rests there already. */
export function pagedSnapTargetOffset(offset: number, pageHeight: number): number | null {
  const target = Math.max(0, Math.round(offset / pageHeight)) * pageHeight;
  return Math.abs(target - offset) < 1 ? null : target;
}
