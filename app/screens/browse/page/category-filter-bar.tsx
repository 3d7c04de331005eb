import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, IconFilter, spacing } from '#app/components';
import {
  clipsPeriodLabel,
  DEFAULT_STREAM_SORT,
  filterSheetMessages,
  periodForSelection,
  useBrowseFilters,
} from '../filters';
import type { CategoryTab } from './category-tabs';

/** The end of the tab row: a button that opens the active tab's filters. Videos have none. */
export function CategoryFilterBar({ tab, onOpen }: { tab: CategoryTab; onOpen(): void }) {
  const intl = useIntl();
  const period = useBrowseFilters((state) => periodForSelection(state.clipsPeriod));
  const isFiltered = useBrowseFilters(
    ({ appliedTag, languages, streamSort }) =>
      Boolean(appliedTag) || languages.length > 0 || streamSort !== DEFAULT_STREAM_SORT,
  );
  return (
    <View style={styles.bar}>
      {tab !== 'videos' && (
        <Button
          size="small"
          variant={tab === 'live' && isFiltered ? 'primary' : 'secondary'}
          icon={IconFilter}
          onPress={onOpen}
          testID="category-filter-button"
        >
          {tab === 'live' ? intl.formatMessage(filterSheetMessages.title) : clipsPeriodLabel(intl, period)}
        </Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // The same width on every tab, so that the tabs don't shift.
  bar: { minWidth: 136, flexDirection: 'row', justifyContent: 'flex-end', paddingEnd: spacing.s0200 },
});
