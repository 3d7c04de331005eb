/** Distances are in points and velocities in points a second, both positive downwards. */

/** The drag that takes the shelf from collapsed to expanded. */
export const MAX_DRAG_DISTANCE = 160;
const EXPAND_SWIPE_THRESHOLD = 60;
const VELOCITY_MIN_DRAG_PX = 20;
const VELOCITY_THRESHOLD_PX_S = 300;

export const revealProgress = (distance: number): number =>
  Math.min(Math.max(distance / MAX_DRAG_DISTANCE, 0), 1);

export const collapseProgress = (translation: number): number => 1 - revealProgress(-translation);

export const shouldExpand = (distance: number, velocity: number): boolean =>
  distance > EXPAND_SWIPE_THRESHOLD ||
  (distance > VELOCITY_MIN_DRAG_PX && velocity > VELOCITY_THRESHOLD_PX_S);

export const shouldCollapse = (translation: number, velocity: number): boolean =>
  shouldExpand(-translation, -velocity);

export const PULL_RESISTANCE = 0.5;
export const MAX_PULL_TRANSLATION = 72;
/** The pull from which the refresh indicator shows. */
export const PULL_REVEAL_DISTANCE = 48;
/** The pull from which letting go refreshes. */
export const REFRESH_THRESHOLD = 100;
