import type { IntlShape } from 'react-intl';
import { directionOf, FSI, PDI, RLM } from '#app/platform';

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

function formatList(
  intl: IntlShape,
  texts: readonly string[],
  options: Parameters<IntlShape['formatList']>[1],
): string {
  const isRightToLeft = directionOf(intl.locale) === 'rtl';
  // A list that begins with a Latin name would run from left to right in an Arabic sentence.
  const items = isRightToLeft ? texts.map((text) => FSI + text + PDI) : texts;
  const list = 'ListFormat' in Intl ? intl.formatList(items, options) : items.join(', ');
  return isRightToLeft ? RLM + list : list;
}
