import { FlatList, StyleSheet } from 'react-native';
import { Button } from '#app/components';
import { useStorage } from '#app/storage';
import { Note, SearchHeader, TAB_PADDING, TabScroll, usePanelState } from '../controls';
import {
  clearedDevFlagOverrides,
  devFlagOverrides,
  getFlagOverride,
  isFlagOverrideDisabled,
} from '../overrides';
import { getFlagCatalog } from './catalog';
import { FlagRow } from './flag-row';

export function FlagsTab() {
  const { value: record, setValue, isHydrated } = useStorage(devFlagOverrides);
  const [query, setQuery] = usePanelState('search in flags', '');
  if (!isHydrated) {
    return (
      <TabScroll>
        <Note>Loading the overrides…</Note>
      </TabScroll>
    );
  }

  const wanted = query.trim().toLowerCase();
  const flags = getFlagCatalog().filter(({ key, label = '' }) =>
    `${key} ${label}`.toLowerCase().includes(wanted),
  );
  const count = Object.keys(record.overridesByKey).length;
  return (
    <>
      <SearchHeader label="Search flags" query={query} onChange={setQuery} testID="flags-search">
        <Note testID="flags-count">{`${flags.length} shown, ${count} overridden`}</Note>
        <Button
          variant="text"
          size="small"
          disabled={count === 0}
          onPress={() => setValue(clearedDevFlagOverrides())}
          testID="flags-clear-all"
        >
          Clear all
        </Button>
      </SearchHeader>
      <FlatList
        data={flags}
        renderItem={({ item }) => (
          <FlagRow
            flag={item}
            override={getFlagOverride(record, item.key)}
            isDisabled={isFlagOverrideDisabled(record, item.key)}
          />
        )}
        ListHeaderComponent={<Note>Some features read a flag only once, so a change may need a reload.</Note>}
        ListEmptyComponent={<Note>No flag matches.</Note>}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
      />
    </>
  );
}

const styles = StyleSheet.create({ list: { paddingHorizontal: TAB_PADDING } });
