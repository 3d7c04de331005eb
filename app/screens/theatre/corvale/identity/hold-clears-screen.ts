import { useMaybeTheatreSelector } from '#app/theatre-session';

export const CORVALE_HOLD_CLEARED = { opacity: 0 } as const;

/** Whether the viewer holds a rewound video to speed it up. The chrome hides meanwhile. */
export const useCorvaleHoldClearsScreen = (): boolean =>
  useMaybeTheatreSelector((state) => state.dvrHoldBoost && state.dvrContent !== null, false);
