/*
 * Shows the tag search: an input that takes the focus, a spinner and the rows found. The search
 * hook owns the text, the timing and the rows; this page draws them and passes a pressed tag's
 * name to the parent.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { BottomSheet, LoadingSpinner, spacing } from '#app/components';
import { filterSheetMessages as messages } from '../filters';
import { FilterSearchInput, FilterSectionHeader } from './search-controls';
import { useFreeformTagSearch } from './use-freeform-tag-search';

export function TagSearchPage({ onSelectTag }: { onSelectTag(tagName: string): void }) {
  const { formatMessage } = useIntl();
  // Rows of an earlier search stay while a new one loads, so the spinner is limited to when there
  // are none. The check for blank text keeps it from showing after the field is emptied.
  const { query, setQuery, rows, loading } = useFreeformTagSearch();
  return (
    <>
      <FilterSectionHeader>{formatMessage(messages.filterByTag)}</FilterSectionHeader>
      <FilterSearchInput
        value={query}
        onChangeText={setQuery}
        autoFocus
        accessibilityLabel={formatMessage(messages.filterByTag)}
        placeholder={formatMessage(messages.searchTags)}
        testID="tag-search-input"
      />
      {loading && rows.length === 0 && query.trim() !== '' && (
        <View style={styles.spinner}>
          <LoadingSpinner delay={0} />
        </View>
      )}
      {rows.map((tagName) => (
        <BottomSheet.Item
          key={tagName}
          accessibilityLabel={formatMessage(messages.addTag, { tagName })}
          onPress={() => onSelectTag(tagName)}
          testID={`tag-result-${tagName}`}
        >
          {tagName}
        </BottomSheet.Item>
      ))}
    </>
  );
}

const styles = StyleSheet.create({ spinner: { alignItems: 'center', padding: spacing.s0100 } });
