/** Whether two times fall on the same local calendar day. An invalid time falls on none. */
export const isSameDay = (a: number, b: number): boolean =>
  new Date(a).setHours(0, 0, 0, 0) === new Date(b).setHours(0, 0, 0, 0);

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
  return newestFirst.flatMap((item, index): (Item | DateItem)[] => {
    const date = timeOf(item);
    const next = newestFirst[index + 1];
    if (next && isSameDay(date, timeOf(next))) return [item];
    return [item, { kind: 'date', key: `date-${new Date(date).toDateString()}`, date }];
  });
}
