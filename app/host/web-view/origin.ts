/** An address's scheme and authority in lower case; empty when it has none (about:, data:, mailto:). */
export const originOf = (url: string): string =>
  /^[a-z][a-z\d+.-]*:\/\/[^/?#]*/i.exec(url)?.[0].toLowerCase() ?? '';

/**
 * Whether an address matches a pattern: "*", a scheme followed by "://*", or one whole origin. The blank page always
 * does.
 */
export function isAllowedOrigin(url: string, patterns: readonly string[]): boolean {
  if (url === 'about:blank' || patterns.includes('*')) return true;
  const origin = originOf(url);
  return patterns.some((pattern) =>
    pattern.endsWith('://*') ? origin.startsWith(pattern.slice(0, -1)) : origin === originOf(pattern),
  );
}
