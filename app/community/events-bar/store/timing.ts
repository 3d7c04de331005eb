export const DEFAULT_ANNOUNCE_MS = 1200;
/** The announcement duration of an entry that is featured at once. */
export const NO_ANNOUNCE_MS = 0;
export const FEATURED_HOLD_MS = 2000;
export const SEED_WINDOW_MS = 250;

/** How long an entry of each kind stays. Entries of other kinds stay until their service removes them. */
export const DEFAULT_LIFETIME_SECONDS = {
  drops: 60,
  shoutout: 30,
  raid: 90,
  'shared-chat': 15,
  'creator-goal': 15,
} as const;

/** How long the result of a prediction or a poll stays, in seconds. */
export const ENDED_LIFETIME_SECONDS = { prediction: 120, poll: 30 } as const;
