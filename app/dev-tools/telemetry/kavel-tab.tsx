/*
 * Lists captured analytics events with a search field, and swaps the list for a details view when
 * a row is pressed. The query and the selected event are panel state held by the tab, so the two
 * views share them and closing the details only clears the selection.
 */
import { memo } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, spacing, useTheme } from '#app/components';
import { type CapturedKavelEvent, useKavelCapturedEvents } from '#app/telemetry';
import { Note, SearchHeader, TAB_PADDING, usePanelState } from '../controls';
import { KavelEventDetails } from './event-details';

/**
 * Used for both the first render and each later batch, to spread the cost of a long capture.
 */
const ROWS_PER_BATCH = 20;
/**
 * Measured in screen heights, so about four screens are kept rendered on either side of the
 * visible one.
 */
const WINDOW_SIZE = 9;

interface RowProps {
  event: CapturedKavelEvent;
  onSelect(event: CapturedKavelEvent): void;
}

/**
 * The memo skips a row only while its event and onSelect keep their identity. That is why the list
 * passes the setter itself and the row makes its own press handler.
 */
const KavelEventRowComponent = memo(function KavelEventRowComponent({ event, onSelect }: RowProps) {
  const { colors } = useTheme();
  return (
    <CoreInteractive
      accessibilityLabel={event.name}
      onPress={() => onSelect(event)}
      style={[styles.row, { borderColor: colors.borderBase }]}
      testID={`kavel-event-row-${event.id}`}
    >
      <View style={styles.name}>
        <CoreText type="caption" numberOfLines={1}>
          {event.name}
        </CoreText>
      </View>
      <CoreText muted>›</CoreText>
    </CoreInteractive>
  );
});

/** The captured analytics events, newest first, searchable by name. */
export function KavelDebugTab() {
  const events = useKavelCapturedEvents();
  const [query, setQuery] = usePanelState('search in events', '');
  const [selected, setSelected] = usePanelState<CapturedKavelEvent | null>('event', null);
  // Returns after the last hook call, so the hooks run in the same order whether or not an event
  // is open.
  if (selected) return <KavelEventDetails event={selected} onBack={() => setSelected(null)} />;

  // Trimmed and lowercased to match the lowercased names. A blank query becomes an empty string,
  // which every name includes, so all events are shown.
  const wanted = query.trim().toLowerCase();
  // The filter returns a new array, so reversing in place leaves the captured list in its own
  // order. Events captured as A, B, C are shown as C, B, A.
  const shown = events.filter(({ name }) => name.toLowerCase().includes(wanted)).reverse();
  return (
    <>
      <SearchHeader label="Search events" query={query} onChange={setQuery} testID="kavel-search">
        <Note testID="kavel-count">{`${shown.length} of ${events.length} events`}</Note>
      </SearchHeader>
      <FlatList
        data={shown}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => <KavelEventRowComponent event={item} onSelect={setSelected} />}
        ListEmptyComponent={
          <Note>{events.length > 0 ? 'No event matches.' : 'No events have been captured yet.'}</Note>
        }
        initialNumToRender={ROWS_PER_BATCH}
        maxToRenderPerBatch={ROWS_PER_BATCH}
        windowSize={WINDOW_SIZE}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
      />
    </>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: TAB_PADDING },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    minHeight: 40,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  name: { flex: 1 },
});
