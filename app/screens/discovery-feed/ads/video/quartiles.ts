export const FEED_AD_QUARTILES = [
  { pct: 0.25, quartile: 1 },
  { pct: 0.5, quartile: 2 },
  { pct: 0.75, quartile: 3 },
] as const;

export const LAST_QUARTILE = 4;

const QUARTILE_EVENTS = ['firstQuartile', 'midpoint', 'thirdQuartile'] as const;

/** A quartile's name, both in VAST and in viewability sessions. */
export const trackingEventOfQuartile = (quartile: number) => QUARTILE_EVENTS[quartile - 1] ?? 'complete';
