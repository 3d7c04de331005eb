import { SNACKBAR_DURATION } from '#app/components';

export const SNACKBAR = { fullWidth: true, duration: SNACKBAR_DURATION.short } as const;
/** The options of a snackbar that reports a hidden item. It stays longer, to leave time for Undo. */
export const REMOVAL_SNACKBAR = { fullWidth: true, duration: SNACKBAR_DURATION.long } as const;
