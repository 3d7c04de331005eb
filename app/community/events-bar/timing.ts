export const DEFAULT_ANNOUNCE_MS = 1200;
/** The announcement duration of an entry that is featured at once. */
export const NO_ANNOUNCE_MS = 0;
export const FEATURED_HOLD_MS = 2000;
export const SEED_WINDOW_MS = 250;
