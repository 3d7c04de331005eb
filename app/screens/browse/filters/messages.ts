import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import type { LanguageLabels } from './languages';

export const filterSheetMessages = defineMessages({
  title: { id: 'npVQoK', defaultMessage: 'Filters' },
  reset: { id: 'Ofy/KP', defaultMessage: 'Reset' },
  removeHint: { id: '13JFl0', defaultMessage: 'Double tap to remove' },
  filterByTag: { id: 'qU3nvV', defaultMessage: 'Filter by Tag' },
  searchTags: { id: 'StliYz', defaultMessage: 'Search Tags' },
  oneTagLimit: { id: 'QXVBWH', defaultMessage: 'You can only filter by one tag' },
  addTag: { id: 'GUim8v', defaultMessage: 'Add tag filter {tagName}' },
  removeTag: { id: 'yAJQZs', defaultMessage: 'Remove tag filter {tagName}' },
  filterByLanguage: { id: 'WR/Rav', defaultMessage: 'Filter by Language' },
  searchLanguages: { id: 'ImydGH', defaultMessage: 'Search Languages' },
  noLanguagesMatch: { id: 'DIZtQP', defaultMessage: 'No languages match {query}' },
  removeLanguage: { id: 'efoaLq', defaultMessage: 'Remove language filter {languageName}' },
  // All other languages.
  otherLanguage: { id: 'iOBwph', defaultMessage: 'Other' },
  aslLanguage: { id: 'KL/1YR', defaultMessage: 'American Sign Language' },
});

export const streamSortMessages = defineMessages({
  title: { id: 'BrowseSort.title', defaultMessage: 'Sort by' },
  RELEVANCE: { id: 'BrowseSort.relevance', defaultMessage: 'Recommended' },
  VIEWER_COUNT: { id: 'BrowseSort.mostViewers', defaultMessage: 'Most viewers' },
  VIEWER_COUNT_ASC: { id: 'BrowseSort.fewestViewers', defaultMessage: 'Fewest viewers' },
  RECENT: { id: 'BrowseSort.recent', defaultMessage: 'Recently started' },
});

export function useLanguageLabels(): LanguageLabels {
  const { formatMessage } = useIntl();
  return useMemo(
    () => ({
      asl: formatMessage(filterSheetMessages.aslLanguage),
      other: formatMessage(filterSheetMessages.otherLanguage),
    }),
    [formatMessage],
  );
}
