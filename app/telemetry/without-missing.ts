/** Only what is known: a value that is missing must not hide the one it is laid over. */
export const withoutMissing = <T extends object>(record: T): T =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as T;
