export const SNACKBAR = { fullWidth: true, duration: 3000 } as const;
/** The options of a snackbar that reports a hidden item. It stays longer, to leave time for Undo. */
export const REMOVAL_SNACKBAR = { fullWidth: true, duration: 5000 } as const;
