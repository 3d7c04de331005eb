/** Adds the `__typename` that a hand-written cache record needs. */
export const cacheRecord = <T extends object>(typeName: string, fields: T): T => ({
  __typename: typeName,
  ...fields,
});
