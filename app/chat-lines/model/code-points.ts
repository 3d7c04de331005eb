/**
 * A range of code points, inclusive at both ends. The service counts code points; JavaScript counts UTF-16
 * units.
 */
export interface CodePointRange {
  start: number;
  end: number;
}

const SURROGATE = /[\ud800-\udfff]/;

/** A text that is cut and measured by code points. Only a text with surrogate pairs, such as emoji, is copied. */
export interface PointText {
  readonly length: number;
  slice(start: number, end?: number): string;
}

export function pointText(text: string): PointText {
  if (!SURROGATE.test(text)) return text;
  const points = Array.from(text);
  return { length: points.length, slice: (start, end) => points.slice(start, end).join('') };
}

export const codePointLength = (text: string): number => pointText(text).length;

export const isTouched = (ranges: readonly CodePointRange[], { start, end }: CodePointRange): boolean =>
  ranges.some((range) => range.start <= end && range.end >= start);

export const isCovered = (ranges: readonly CodePointRange[], at: number): boolean =>
  ranges.some(({ start, end }) => start <= at && at <= end);
