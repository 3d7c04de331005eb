/** The message of anything that was thrown, for logs and analytics. */
export const getErrorMessage = (error: unknown): string =>
  error instanceof Error ? error.message : String(error);
