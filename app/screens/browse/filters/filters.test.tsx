/*
 * Checks how the browse filters start from storage and the device's locale, what they write back,
 * and how the clips source is chosen. Most provider tests open a category, act on the returned
 * state and open again, so that the second result shows what was stored.
 */
import { waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { keyValueStore } from '#app/platform';
import { getStorageValue, setStorageValue } from '#app/storage';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { clipsSourceFor } from './clips-period';
import { broadcasterLanguageForLocale, languageCodesToEnum } from './languages';
import { BrowseFiltersProvider, useBrowseFilters } from './provider';
import {
  type BrowseFiltersState,
  browseAddedDefaultLanguageTag,
  browseBroadcastLanguages,
  browseCategoryStreamSort,
} from './store';

/** Opens a category, and returns its filters once the stored ones are adopted. */
async function open(categorySlug: string, languageCode = 'en-US') {
  // The probe copies the state out on each render, so `seen.state` is the latest one when the wait
  // ends.
  const seen = {} as { state: BrowseFiltersState };
  function Probe() {
    seen.state = useBrowseFilters((state) => state);
    return null;
  }
  const { unmount } = renderWithProviders(
    <BrowseFiltersProvider categoryKey={{ categorySlug }}>
      <Probe />
    </BrowseFiltersProvider>,
    { platform: createTestPlatform({ session: { languageCode } }).platform },
  );
  // Stored values are read asynchronously; a state taken earlier would still hold the defaults.
  await waitFor(() => expect(seen.state.persistedAdopted).toBe(true), { timeout: 3000 });
  unmount();
  // This is a snapshot: its actions can still be called after the unmount, but its values don't
  // change with them.
  return seen.state;
}

it('BrowseFiltersProvider adds the device’s language once, and not again after the viewer has removed it', async () => {
  const first = await open('chess', 'pt-BR');
  expect(first.languages).toEqual(['pt']);
  first.setLanguages(['ja', 'pt']);
  first.removeFilter({ kind: 'language', value: 'pt' });
  // A new provider sees ['ja'], so the removal was stored and 'pt' wasn't added a second time.
  expect((await open('chess', 'pt-BR')).languages).toEqual(['ja']);
});

it('BrowseFiltersProvider opens without filters when storage can’t be read, and stores none', async () => {
  const setItem = vi.fn(async () => {});
  const getItem = () => Promise.reject(new Error('damaged'));
  // Every read rejects. Nothing may be written then, or defaults would replace choices that just
  // couldn't be read.
  keyValueStore.install({ getItem, setItem, removeItem: async () => {} });
  expect(await open('chess', 'pt-BR')).toMatchObject({ languages: [], streamSort: 'RELEVANCE' });
  expect(setItem).not.toHaveBeenCalled();
});

it('clearFilters removes the stored languages too, but keeps the sort', async () => {
  setStorageValue(browseAddedDefaultLanguageTag, true);
  setStorageValue(browseBroadcastLanguages, ['ja']);
  setStorageValue(browseCategoryStreamSort, 'RECENT');
  (await open('chess')).clearFilters();
  // Another category opens here, so the result also shows that languages and sort aren't kept per
  // category.
  expect(await open('card-room')).toMatchObject({ languages: [], streamSort: 'RECENT' });
});

it.each([
  ['RECENT', 'chess', 'RECENT'],
  ['RECENT', 'Just-Chatting', 'RELEVANCE'],
  ['junk', 'chess', 'RELEVANCE'],
])('BrowseFiltersProvider with the stored sort %s opens %s with %s', async (stored, slug, sort) => {
  setStorageValue(browseCategoryStreamSort, stored);
  expect((await open(slug)).streamSort).toBe(sort);
  // The sort falls back for this opening alone. The stored value stays, so 'RECENT' applies again
  // in a category that offers it.
  expect(getStorageValue(browseCategoryStreamSort)).toBe(stored);
});

it.each([
  ['zh-HK', ['ZH_HK']],
  ['zh-TW', ['ZH']],
  ['en-GB', []],
  ['nb-NO', []],
  ['pt_BR', []],
  [undefined, []],
])('broadcasterLanguageForLocale(%s) filters by %j', (locale, sent) => {
  // A locale without a matching language gives no code, and so an empty filter. 'pt_BR' with an
  // underscore is such a case, while 'pt-BR' above gives 'pt'.
  const code = broadcasterLanguageForLocale(locale);
  expect(languageCodesToEnum(code ? [code] : [])).toEqual(sent);
});

// The empty id in the second row still counts as known, because only undefined means that there is
// none.
it.each([
  [false, '3', false, 'period'],
  [true, '', false, 'recommended'],
  [true, undefined, true, 'awaiting-category-id'],
  [true, undefined, false, 'period'],
])(
  'clipsSourceFor: available %s, id %j, pending %s',
  (recommendedAvailable, categoryId, categoryIdPending, source) => {
    expect(
      clipsSourceFor({ selection: 'RECOMMENDED', recommendedAvailable, categoryId, categoryIdPending }),
    ).toBe(source);
  },
);
