/** Limits a value to a range. If the range is empty, `min` wins. Not a worklet. */
export const clamp = (value: number, min: number, max: number): number => Math.max(min, Math.min(value, max));
