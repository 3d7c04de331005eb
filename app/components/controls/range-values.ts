/** The thumb's radius, which is also how far its middle stays from the track's ends. */
export const THUMB_RADIUS = 12;

export interface RangeScale {
  min: number;
  max: number;
  /** The distance between two allowed values. Omit it, or pass 0, for a continuous range. */
  step?: number;
}

const clamp = (value: number, { min, max }: RangeScale) => Math.max(min, Math.min(value, max));

function snapToStep(value: number, scale: RangeScale): number {
  const { min, step = 0 } = scale;
  const inside = clamp(value, scale);
  if (step <= 0) return inside;
  const snapped = min + Math.floor((inside - min) / step + 0.5) * step;
  // The last whole step may lie before the maximum.
  return snapped > scale.max ? snapped - step : snapped;
}

/** The value at `x` points from the track's start; none before the track is measured. */
export function valueAtPosition(x: number, trackWidth: number, scale: RangeScale): number | null {
  if (trackWidth <= 0) return null;
  const usable = trackWidth - 2 * THUMB_RADIUS;
  const fraction = usable <= 0 ? 0 : Math.max(0, Math.min((x - THUMB_RADIUS) / usable, 1));
  return snapToStep(scale.min + fraction * (scale.max - scale.min), scale);
}

export function valueAfterStep(value: number, direction: 1 | -1, scale: RangeScale): number {
  const { min, max, step = 0 } = scale;
  const amount = step > 0 ? step : (max - min) / 10;
  return snapToStep(value + direction * amount, scale);
}
