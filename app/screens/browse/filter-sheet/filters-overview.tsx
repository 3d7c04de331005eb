/*
 * Draws the tag, language and sort sections from the shared browse filters and writes changes
 * straight back to them, without a draft or a confirm step. The tag and language fields are
 * buttons: they call the parent, which swaps in a search page. Chips below them remove what is
 * applied, and a last button resets everything.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, RadioRow, spacing } from '#app/components';
import {
  DEFAULT_STREAM_SORT,
  filterSheetMessages as messages,
  RemovableFilterChips,
  streamSortMessages,
  toAppliedFilters,
  useBrowseFilters,
} from '../filters';
import { FilterSearchButton, FilterSectionHeader } from './search-controls';

/**
 * The parent owns the page that is showing, so these callbacks only ask it to switch.
 */
interface FiltersOverviewProps {
  onSearchTags(): void;
  onSearchLanguages(): void;
}

/** The filter sheet's first page: the tag, the languages and the sort. */
export function FiltersOverview({ onSearchTags, onSearchLanguages }: FiltersOverviewProps) {
  const { formatMessage } = useIntl();
  const filters = useBrowseFilters((state) => state);
  // Both rows of chips share `removeFilter`, which tells a tag from a language by the filter
  // passed to it.
  const { appliedTag, languages, streamSort, removeFilter } = filters;
  const sortTitle = formatMessage(streamSortMessages.title);

  // Clearing the filters keeps the sort, so a full reset has to set the sort as well.
  function reset(): void {
    filters.clearFilters();
    filters.setStreamSort(DEFAULT_STREAM_SORT);
  }

  // The reset button is enabled as soon as one of the three parts differs from its default. With
  // no tag and no languages, a sort other than `DEFAULT_STREAM_SORT` is enough. Keep this
  // condition in step with what `reset` changes, or the button could be enabled with nothing to
  // do.
  return (
    <View style={styles.sections}>
      <View>
        <FilterSectionHeader>{formatMessage(messages.filterByTag)}</FilterSectionHeader>
        <FilterSearchButton
          placeholder={formatMessage(messages.searchTags)}
          onPress={onSearchTags}
          testID="category-filter-tags"
        />
        <RemovableFilterChips
          filters={toAppliedFilters({ tag: appliedTag })}
          onRemove={removeFilter}
          testIDPrefix="category-filter-chip"
        />
        {appliedTag && (
          <CoreText type="caption" color="alt-2">
            {formatMessage(messages.oneTagLimit)}
          </CoreText>
        )}
      </View>
      <View>
        <FilterSectionHeader>{formatMessage(messages.filterByLanguage)}</FilterSectionHeader>
        <FilterSearchButton
          placeholder={formatMessage(messages.searchLanguages)}
          onPress={onSearchLanguages}
          testID="category-filter-languages"
        />
        <RemovableFilterChips
          filters={toAppliedFilters({ languages })}
          onRemove={removeFilter}
          testIDPrefix="category-filter-chip"
        />
      </View>
      <View>
        <FilterSectionHeader>{sortTitle}</FilterSectionHeader>
        <View accessibilityRole="radiogroup" accessibilityLabel={sortTitle}>
          {filters.streamSortOptions.map((sort) => (
            <RadioRow
              key={sort}
              label={formatMessage(streamSortMessages[sort])}
              checked={sort === streamSort}
              onPress={() => filters.setStreamSort(sort)}
              testID={`category-filter-sort-${sort}`}
            />
          ))}
        </View>
      </View>
      <Button
        fullWidth
        variant="secondary"
        disabled={!appliedTag && languages.length === 0 && streamSort === DEFAULT_STREAM_SORT}
        onPress={reset}
        testID="category-filter-reset"
      >
        {formatMessage(messages.reset)}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({ sections: { gap: spacing.s0100, paddingBottom: spacing.s0200 } });
