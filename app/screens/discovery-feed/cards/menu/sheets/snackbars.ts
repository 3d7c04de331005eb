import { SNACKBAR_DURATION, spacing } from '#app/components';

export const SNACKBAR = { fullWidth: true, duration: SNACKBAR_DURATION.short } as const;
/**
 * The options of a snackbar that reports a hidden item. It stays longer, to leave time for Undo, and leaves the cards' buttons at
 * the end side free: the next card's menu has taken the hidden one's place, and a tap on it would else be an Undo.
 */
export const REMOVAL_SNACKBAR = {
  fullWidth: true,
  duration: SNACKBAR_DURATION.long,
  insetEnd: spacing.s0600,
} as const;
