import type { IntlShape } from 'react-intl';

/** The locale's short list: "a, b, c". Some script engines can't make one. */
export function formatUnitList(intl: IntlShape, texts: readonly string[]): string {
  return formatList(intl, texts, { type: 'unit', style: 'short' });
}

/** "a, b and c". */
export function formatConjunctionList(intl: IntlShape, texts: readonly string[]): string {
  return formatList(intl, texts, { type: 'conjunction' });
}

const formatList = (
  intl: IntlShape,
  texts: readonly string[],
  options: Parameters<IntlShape['formatList']>[1],
) => ('ListFormat' in Intl ? intl.formatList(texts, options) : texts.join(', '));
