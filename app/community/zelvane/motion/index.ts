export { EASE, EASE_IN_OUT, EASE_OUT, QUAD_EASE_OUT } from './curves';
export { mirrored, useRunOnceStyle, useRunProgress } from './run';
