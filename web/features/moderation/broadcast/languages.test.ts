/*
 * Checks the first three and the last entries of the sorted languages for several page languages.
 */
import { expect, it } from 'vitest';
import { pageStore } from '#web/platform';
import { getSortedBroadcastLanguages } from '.';

it.each([
  ['pt-br', ['pt', 'en', 'id']],
  ['zh-hant', ['zh', 'zh-hk', 'en']],
  ['en', ['en', 'id', 'ca']],
  ['', ['en', 'id', 'ca']],
])('getSortedBroadcastLanguages for a page in "%s" begins with %j', (languageCode, first) => {
  pageStore.setState({ languageCode });
  const codes = getSortedBroadcastLanguages().map(({ code }) => code);
  // There are 33 sorted languages, so the slice from 33 holds just the two fixed entries.
  expect([codes.slice(0, 3), codes.slice(33)]).toEqual([first, ['asl', 'other']]);
});
