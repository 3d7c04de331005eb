/** The items of a GraphQL list. Both the list and its items may be null. */
export const withoutNulls = <T>(list: readonly (T | null | undefined)[] | null | undefined): T[] =>
  (list ?? []).filter((item): item is T => item != null);
