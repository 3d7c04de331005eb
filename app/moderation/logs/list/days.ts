import { createMidnights } from '#app/platform';

export interface DateItem {
  kind: 'date';
  key: string;
  date: number;
}

/** Adds a date item after the oldest item of each day. The list renders inverted, so the date heads its day. */
export function withDateItems<Item>(
  newestFirst: readonly Item[],
  timeOf: (item: Item) => number,
): (Item | DateItem)[] {
  const midnightOf = createMidnights();
  return newestFirst.flatMap((item, index): (Item | DateItem)[] => {
    const date = timeOf(item);
    const midnight = midnightOf(date);
    const next = newestFirst[index + 1];
    if (next && midnight === midnightOf(timeOf(next))) return [item];
    return [item, { kind: 'date', key: `date-${new Date(midnight).toDateString()}`, date }];
  });
}
