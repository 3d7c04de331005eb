export const SNACKBAR = { fullWidth: true, duration: 3000 } as const;
/** Stays longer, to leave time for Undo. */
export const REMOVAL_SNACKBAR = { fullWidth: true, duration: 5000 } as const;
