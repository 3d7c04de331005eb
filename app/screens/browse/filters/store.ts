import { createStore, type StoreApi } from 'zustand/vanilla';
import { createStorageKey, removeStorageValue, setStorageValue } from '#app/storage';
import { type ClipsSelection, DEFAULT_CLIPS_PERIOD } from './clips-period';
import {
  coerceStreamSort,
  DEFAULT_STREAM_SORT,
  type SortedCategory,
  type StreamSort,
  streamSortOptionsFor,
} from './stream-sort';

const isText = (value: unknown) => typeof value === 'string';

export const browseCategoryStreamSort = createStorageKey<string | null>(
  'browseCategoryStreamSort',
  null,
  isText,
);
export const browseBroadcastLanguages = createStorageKey<readonly string[]>(
  'browseBroadcastLanguages',
  [],
  (value) => Array.isArray(value) && value.every(isText),
);
/** Whether the device's language has been tried as a filter, so that a viewer who removes it doesn't get it back. */
export const browseAddedDefaultLanguageTag = createStorageKey('browseAddedDefaultLanguageTag', false);

export interface AppliedFilter {
  kind: 'tag' | 'language';
  value: string;
}

export interface BrowseFiltersState {
  appliedTag: string | undefined;
  languages: readonly string[];
  streamSort: StreamSort;
  streamSortOptions: readonly StreamSort[];
  clipsPeriod: ClipsSelection;
  /** True once the stored sort and languages are in place, or can't be read. */
  persistedAdopted: boolean;
  setAppliedTag(tag: string | undefined): void;
  setLanguages(codes: readonly string[]): void;
  removeFilter(filter: AppliedFilter): void;
  /** Removes the tag and the languages. The sort hides nothing, so it stays. */
  clearFilters(): void;
  setStreamSort(sort: StreamSort): void;
  setClipsPeriod(selection: ClipsSelection): void;
  adoptPersisted(stored: { streamSort: string | null; languages: readonly string[] }): void;
}

export type BrowseFiltersStore = StoreApi<BrowseFiltersState>;

/** The filters of one category screen. Sort and languages are also stored, for every category opened later. */
export const createBrowseFiltersStore = ({
  awaitPersisted = false,
  categoryKey = {},
}: {
  awaitPersisted?: boolean;
  categoryKey?: SortedCategory;
} = {}): BrowseFiltersStore =>
  createStore<BrowseFiltersState>((set, get) => ({
    appliedTag: undefined,
    languages: [],
    streamSort: DEFAULT_STREAM_SORT,
    streamSortOptions: streamSortOptionsFor(categoryKey),
    clipsPeriod: DEFAULT_CLIPS_PERIOD,
    persistedAdopted: !awaitPersisted,
    setAppliedTag: (appliedTag) => set({ appliedTag }),
    setLanguages(languages) {
      setStorageValue(browseBroadcastLanguages, languages);
      set({ languages });
    },
    removeFilter({ kind, value }) {
      if (kind === 'tag') set({ appliedTag: undefined });
      else get().setLanguages(get().languages.filter((code) => code !== value));
    },
    clearFilters() {
      get().setLanguages([]);
      set({ appliedTag: undefined });
    },
    setStreamSort(streamSort) {
      if (streamSort === DEFAULT_STREAM_SORT) removeStorageValue(browseCategoryStreamSort);
      else setStorageValue(browseCategoryStreamSort, streamSort);
      set({ streamSort });
    },
    setClipsPeriod: (clipsPeriod) => set({ clipsPeriod }),
    adoptPersisted: ({ streamSort, languages }) =>
      set({
        streamSort: coerceStreamSort(streamSort, get().streamSortOptions),
        languages,
        persistedAdopted: true,
      }),
  }));

export const toAppliedFilters = ({
  tag,
  languages = [],
}: {
  tag?: string;
  languages?: readonly string[];
}): AppliedFilter[] => [
  ...(tag ? [{ kind: 'tag', value: tag } as const] : []),
  ...languages.map((value) => ({ kind: 'language', value }) as const),
];
