/** Drops missing values, so that spreading the object doesn't overwrite known ones. */
export const withoutMissing = <T extends object>(record: T): T =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as T;
