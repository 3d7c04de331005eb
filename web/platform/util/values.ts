export type DataAttributes = Record<`data-${string}`, unknown>;

export const isString = (value: unknown): value is string => typeof value === 'string';

export const times = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: count }, (_, index) => make(index));

/** Whether `b` is greater than `a` while `flag` is off. A missing number counts as 0. */
export const isGreaterUnlessFlagged = (flag: boolean, a?: number | null, b?: number | null): boolean =>
  !flag && (b ?? 0) > (a ?? 0);

export function pickDataAttributes(props: object): DataAttributes {
  return Object.fromEntries(Object.entries(props).filter(([name]) => name.startsWith('data-')));
}
