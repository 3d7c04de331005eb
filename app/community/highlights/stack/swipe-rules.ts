const EDGE_RESISTANCE = 3;
const FULL_DRAG_PX = 150;
const NAVIGATE_PX = 60;
/** A flick navigates from this distance and speed (pixels per millisecond). */
const FLICK_PX = 16;
const FLICK_SPEED = 0.4;

export interface SwipePosition {
  index: number;
  length: number;
}

/**
 * Whether a drag leads past an end. A positive one leads to the previous card: rightwards, if the layout is left to
 * right.
 */
function isPastEnd(translation: number, { index, length }: SwipePosition): boolean {
  'worklet';
  return translation > 0 ? index === 0 : index === length - 1;
}

/** How far the card follows the finger. The ends resist. */
export function dragOffset(translation: number, position: SwipePosition): number {
  'worklet';
  return isPastEnd(translation, position) ? translation / EDGE_RESISTANCE : translation;
}

export function dragProgressOf(offset: number): number {
  'worklet';
  return Math.min(Math.abs(offset) / FULL_DRAG_PX, 1);
}

/** The index at which a release leaves the carousel. */
export function indexAfterRelease(translation: number, velocity: number, position: SwipePosition): number {
  const distance = Math.abs(translation);
  const isFlick = distance >= FLICK_PX && velocity * Math.sign(translation) >= FLICK_SPEED;
  if (isPastEnd(translation, position) || (distance < NAVIGATE_PX && !isFlick)) return position.index;
  return position.index - Math.sign(translation);
}
