/** The items of a GraphQL list, whose items and which itself may be null. */
export const withoutNulls = <T>(list: readonly (T | null | undefined)[] | null | undefined): T[] =>
  (list ?? []).filter((item): item is T => item != null);
