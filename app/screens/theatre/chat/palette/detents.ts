/** A release faster than this, in points per second, snaps in its direction. */
const FLING_VELOCITY = 500;

/** The sheet's two heights. `availableHeight` is 0 until the frame is measured. */
export function paletteDetents(availableHeight: number, compactTarget: number) {
  const large = availableHeight > 0 ? availableHeight : compactTarget;
  return { compact: Math.min(compactTarget, large), large };
}

/** Whether a released drag snaps to the large height. `velocityY` is positive downwards. */
export const snapsToLarge = (progress: number, velocityY: number): boolean =>
  Math.abs(velocityY) > FLING_VELOCITY ? velocityY < 0 : progress > 0.5;
