export {
  CLIPS_PERIODS,
  type ClipsPeriod,
  type ClipsSelection,
  clipsEmptyTitle,
  clipsPeriodLabel,
  clipsSourceFor,
  periodForSelection,
} from './clips-period';
export { BROADCASTER_LANGUAGE_CODES, getNativeOrderedLanguages, languageCodesToEnum } from './languages';
export { filterSheetMessages, streamSortMessages, useLanguageLabels } from './messages';
export { BrowseFiltersContext, BrowseFiltersProvider, useAppliedFilters, useBrowseFilters } from './provider';
export { RemovableFilterChips } from './removable-filter-chips';
export { createBrowseFiltersStore, toAppliedFilters } from './store';
export { DEFAULT_STREAM_SORT, type StreamSort } from './stream-sort';
