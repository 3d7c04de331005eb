type Pair = readonly [key: string, value: string | null | undefined];

/** Writes key=value pairs in order: all `required` ones, then the `optional` ones that aren't empty. */
export const buildQueryPairs = (required: readonly Pair[], optional: readonly Pair[]): string =>
  [...required, ...optional.filter(([, value]) => value)]
    .map(([key, value]) => `${key}=${encodeURIComponent(value ?? '')}`)
    .join('&');
