import type { IntlShape } from 'react-intl';

/**
 * Formats a short list: "a, b, c". Has a fallback for engines without list formatting. The type "unit" is for measures:
 * it runs the words of a Chinese list together.
 */
export function formatUnitList(intl: IntlShape, texts: readonly string[]): string {
  return formatList(intl, texts, { type: 'conjunction', style: 'narrow' });
}

/** Formats a list with "and": "a, b and c". */
export function formatConjunctionList(intl: IntlShape, texts: readonly string[]): string {
  return formatList(intl, texts, { type: 'conjunction' });
}

const formatList = (
  intl: IntlShape,
  texts: readonly string[],
  options: Parameters<IntlShape['formatList']>[1],
) => ('ListFormat' in Intl ? intl.formatList(texts, options) : texts.join(', '));
