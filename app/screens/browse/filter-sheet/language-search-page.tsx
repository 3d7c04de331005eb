/*
 * Filters the known broadcaster languages by the typed text and shows them as checkboxes. Typed
 * text and labels are reduced to search keys by the same function before they are compared. The
 * chosen languages live in the shared browse filters, so chips and rows follow the same list,
 * while the query is local to the page and is lost when the page closes.
 */
import { useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, IconCheck, Interactable, spacing } from '#app/components';
import { toSearchKey } from '#app/platform';
import {
  getNativeOrderedLanguages,
  filterSheetMessages as messages,
  RemovableFilterChips,
  toAppliedFilters,
  useBrowseFilters,
  useLanguageLabels,
} from '../filters';
import { FilterSearchInput, FilterSectionHeader } from './search-controls';

/** Lists the broadcaster languages. A row toggles its language, and the page stays open for more. */
export function LanguageSearchPage() {
  const { formatMessage } = useIntl();
  const labels = useLanguageLabels();
  const { languages, setLanguages, removeFilter } = useBrowseFilters((state) => state);
  const [query, setQuery] = useState('');
  // The keys depend on the labels alone, so they are computed once per set of labels and not on
  // every keystroke.
  const entries = useMemo(
    () => getNativeOrderedLanguages(labels).map((entry) => ({ ...entry, key: toSearchKey(entry.label) })),
    [labels],
  );
  const wanted = toSearchKey(query.trim());
  // Matches anywhere in the label, not just at its start. An empty key is part of every string, so
  // the full list then shows.
  const matches = entries.filter(({ key }) => key.includes(wanted));

  return (
    <>
      <FilterSectionHeader>{formatMessage(messages.filterByLanguage)}</FilterSectionHeader>
      <FilterSearchInput
        value={query}
        onChangeText={setQuery}
        accessibilityLabel={formatMessage(messages.filterByLanguage)}
        placeholder={formatMessage(messages.searchLanguages)}
        testID="language-search-input"
      />
      <RemovableFilterChips
        filters={toAppliedFilters({ languages })}
        onRemove={removeFilter}
        testIDPrefix="language-search-chip"
      />
      {matches.map(({ code, label }) => {
        // Chosen rows remove their language through the same call as the chips; other rows append
        // theirs, so choosing 'pt' after ['ja'] gives ['ja', 'pt']. Appending only when the code
        // is absent keeps the list free of duplicates.
        const isChosen = languages.includes(code);
        return (
          <Interactable
            key={code}
            accessibilityRole="checkbox"
            accessibilityLabel={label}
            accessibilityState={{ checked: isChosen }}
            onPress={() =>
              isChosen ? removeFilter({ kind: 'language', value: code }) : setLanguages([...languages, code])
            }
            style={styles.row}
            testID={`language-result-${code}`}
          >
            <CoreText bold={isChosen}>{label}</CoreText>
            {isChosen && <IconCheck size={20} fillColor="fillBrand" />}
          </Interactable>
        );
      })}
      {matches.length === 0 && (
        <View style={styles.row}>
          <CoreText color="alt-2">{formatMessage(messages.noLanguagesMatch, { query })}</CoreText>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: spacing.s0150,
  },
});
