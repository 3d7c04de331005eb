import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';
import { useStore } from 'zustand';
import { usePlatformOrNull } from '#app/platform';
import { getStorageValue, setStorageValue, useStorage } from '#app/storage';
import { broadcasterLanguageForLocale } from './languages';
import {
  type AppliedFilter,
  type BrowseFiltersState,
  type BrowseFiltersStore,
  browseAddedDefaultLanguageTag,
  browseBroadcastLanguages,
  browseCategoryStreamSort,
  createBrowseFiltersStore,
  toAppliedFilters,
} from './store';
import type { SortedCategory } from './stream-sort';

export const BrowseFiltersContext = createContext<BrowseFiltersStore | null>(null);

function addDeviceLanguageOnce(locale: string | undefined): void {
  if (getStorageValue(browseBroadcastLanguages).length > 0 || getStorageValue(browseAddedDefaultLanguageTag))
    return;
  setStorageValue(browseAddedDefaultLanguageTag, true);
  const code = broadcasterLanguageForLocale(locale);
  if (code) setStorageValue(browseBroadcastLanguages, [code]);
}

/** Provides a category screen's filters, and adopts the stored sort and languages once they have loaded. */
export function BrowseFiltersProvider({
  categoryKey,
  children,
}: {
  categoryKey: SortedCategory;
  children?: ReactNode;
}) {
  const [store] = useState(() => createBrowseFiltersStore({ awaitPersisted: true, categoryKey }));
  const locale = usePlatformOrNull()?.session.languageCode;
  const settings = [
    useStorage(browseCategoryStreamSort),
    useStorage(browseBroadcastLanguages),
    useStorage(browseAddedDefaultLanguageTag),
  ];
  const isSettled = settings.every((setting) => setting.isSettled);
  const isHydrated = settings.every((setting) => setting.isHydrated);

  useEffect(() => {
    const { persistedAdopted, adoptPersisted } = store.getState();
    if (!isSettled || persistedAdopted) return;
    if (isHydrated) addDeviceLanguageOnce(locale);
    adoptPersisted({
      streamSort: getStorageValue(browseCategoryStreamSort),
      languages: getStorageValue(browseBroadcastLanguages),
    });
  }, [store, isSettled, isHydrated, locale]);

  return <BrowseFiltersContext.Provider value={store}>{children}</BrowseFiltersContext.Provider>;
}

export function useBrowseFilters<T>(selector: (state: BrowseFiltersState) => T): T {
  const store = useContext(BrowseFiltersContext);
  if (!store) throw new Error('useBrowseFilters must be used within a BrowseFiltersProvider');
  return useStore(store, selector);
}

/** The applied tag, then the languages. */
export function useAppliedFilters(): AppliedFilter[] {
  const tag = useBrowseFilters((state) => state.appliedTag);
  const languages = useBrowseFilters((state) => state.languages);
  return useMemo(() => toAppliedFilters({ tag, languages }), [tag, languages]);
}
