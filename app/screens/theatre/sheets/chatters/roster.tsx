/*
 * Turns the sections of chatters into one flat, virtual list with collapsible headers. Stored
 * expansion and the number of viewer pages decide which logins get a row, and the displayed
 * sections feed both the cells and the geometry. Heights measured by the cells flow back into the
 * geometry, which then gives the list its item sizes. Cells and geometry must therefore come from
 * the same displayed sections, in the same order.
 */
import { LegendList } from '@legendapp/list/react-native';
import { useCallback, useMemo, useState } from 'react';
import { LayoutAnimation, type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { spacing } from '#app/components';
import { isRecord, useReduceMotion } from '#app/platform';
import { createStorageKey, useStorage } from '#app/storage';
import { DIVIDER_SPACING, Divider, Row, SectionHeader } from './cells';
import { DEFAULT_ROW_HEIGHT, headerHeightKey, ROW_HEIGHT_KEY, useChattersCellGeometry } from './geometry';
import { type ChatterSection, type DisplayedSection, displaySections } from './sections';

/** Whether each section is expanded, by its identifier, for all channels. */
const chatterSectionsExpanded = createStorageKey<Readonly<Record<string, boolean>>>(
  'chatterSectionsExpanded',
  {},
  isRecord,
);

/**
 * Lasts 200 milliseconds; cells that appear or disappear fade.
 */
const TOGGLE_ANIMATION = LayoutAnimation.create(200, 'easeOut', 'opacity');

/**
 * The kind tells the cells apart, and only a row carries a login.
 */
type Cell = { key: string; section: DisplayedSection } & (
  | { kind: 'header' | 'divider' }
  | { kind: 'row'; login: string }
);

/** The keys of header and divider hold the section's state, because their heights depend on it. */
const cellsOf = (section: DisplayedSection): Cell[] => [
  { kind: 'header', key: headerHeightKey(section), section },
  ...section.data.map((login): Cell => ({ kind: 'row', key: `${section.role}:${login}`, section, login })),
  { kind: 'divider', key: `divider:${section.role}:${section.expanded}`, section },
];

const keyOf = ({ key }: Cell) => key;

interface RosterProps {
  sections: readonly ChatterSection[];
  onPressChatter?(login: string): void;
  testID: string;
}

/** The chatters by role, as a virtual list. Reaching its end adds a page of viewers. */
export function Roster({ sections, onPressChatter, testID }: RosterProps) {
  const { value: expansion, setValue: setExpansion } = useStorage(chatterSectionsExpanded);
  const isMotionReduced = useReduceMotion();
  // Grows by one each time the end is reached and starts again at 1 when the list mounts.
  const [pages, setPages] = useState(1);
  const displayed = useMemo(() => displaySections(sections, expansion, pages), [sections, expansion, pages]);
  const cells = useMemo(() => displayed.flatMap(cellsOf), [displayed]);
  // A collapsed section also has fewer rows than logins, but more pages would not change it, hence
  // the test of expanded. With 250 viewers this is true at 100 and 200 rows and false at 250.
  const hasMore = displayed.some(({ expanded, data, logins }) => expanded && data.length < logins.length);

  const { getItemLayout, measureCell, needsRowHeight } = useChattersCellGeometry(displayed, DIVIDER_SPACING);
  const measureRow = useCallback(
    ({ nativeEvent }: LayoutChangeEvent) => measureCell(ROW_HEIGHT_KEY, nativeEvent.layout.height),
    [measureCell],
  );

  // The animation applies to the next layout change, so it has to be configured before the state
  // is set. The new value is written out even when nothing was stored, because a missing entry
  // counts as expanded. Copying the old record keeps the other sections' state.
  function toggle({ identifier, expanded }: DisplayedSection): void {
    if (!isMotionReduced) LayoutAnimation.configureNext(TOGGLE_ANIMATION);
    setExpansion({ ...expansion, [identifier]: !expanded });
  }

  function renderCell({ item: cell }: { item: Cell }) {
    const { section } = cell;
    // One measured row serves for all, so rows stop reporting once that height is known.
    if (cell.kind === 'row')
      return (
        <Row login={cell.login} onPress={onPressChatter} onLayout={needsRowHeight ? measureRow : undefined} />
      );
    if (cell.kind === 'divider') return <Divider expanded={section.expanded} />;
    // The cell's key is its headerHeightKey, under which the geometry looks the height up. Headers
    // keep reporting, since their text can wrap differently when the width changes.
    return (
      <SectionHeader
        section={section}
        onToggle={() => toggle(section)}
        onLayout={({ nativeEvent }) => measureCell(cell.key, nativeEvent.layout.height)}
      />
    );
  }

  // getItemLayout becomes a new function whenever the geometry changes, so passing it as extraData
  // makes the list notice new heights although the cells are the same. The size of each cell is
  // then read from that geometry by index.
  return (
    <View style={styles.frame} testID={testID}>
      <LegendList
        data={cells}
        extraData={getItemLayout}
        keyExtractor={keyOf}
        renderItem={renderCell}
        recycleItems={false}
        estimatedItemSize={DEFAULT_ROW_HEIGHT}
        getFixedItemSize={(_cell, index) => getItemLayout(cells, index).length}
        onEndReached={() => hasMore && setPages(pages + 1)}
        style={styles.list}
      />
    </View>
  );
}

// The cells bring their own padding, so that the list reaches the sheet's edges.
const styles = StyleSheet.create({ frame: { flex: 1, marginHorizontal: -spacing.s0200 }, list: { flex: 1 } });
