/*
 * Draws one scrolling grid with two sections: the amounts of the chosen family, then one tile for
 * each family. Tapping a family writes its prefix to the selection store, which re-renders the
 * upper section; tapping an amount goes straight to onSelect. Layout events feed both the column
 * count and the visibility registry, and the registry decides whether a tile gets moving or still
 * art.
 */
import { type ReactNode, useCallback, useMemo, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { type CheerOption, groupIntoFamilies } from '#app/commerce/cheermotes';
import { CoreText, defineMessages, spacing, useTheme } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { capitalizePrefix, imageOf, paletteColumnCount, representativeOf } from './palette-rules';
import { selectChosenPrefix, useZibsTraySelectionStore } from './selection';
import { CheerTile, PrefixTile, type SelectCheer } from './tiles';
import { useVisibleTiles } from './visible-tiles';

const messages = defineMessages({
  cheermotes: { id: 'CheerPalette.cheermotes', defaultMessage: 'Cheermotes' },
});

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    paddingHorizontal: spacing.s0100,
    paddingBottom: spacing.s0100,
  },
  heading: {
    width: '100%',
    paddingHorizontal: spacing.s0100,
    paddingTop: spacing.s0100,
    paddingBottom: spacing.s0050,
  },
  cell: { alignItems: 'center' },
});

const Heading = ({ children }: { children: string }) => (
  <View style={styles.heading}>
    <CoreText type="caption" color="alt-2" bold accessibilityRole="header">
      {children}
    </CoreText>
  </View>
);

interface CheerPaletteProps {
  options: readonly CheerOption[];
  channelID: string;
  onSelect: SelectCheer;
}

/** The amounts of the chosen cheermote, above every cheermote to choose from. Tiles out of view show still images. */
export function CheerPalette({ options, channelID, onSelect }: CheerPaletteProps) {
  const { formatMessage } = useIntl();
  const { appearance } = useTheme();
  const reduceMotion = useReduceMotion();
  // Cached by the identity of options, so a caller that builds a new array on each render makes
  // the grouping run each time.
  const families = useMemo(() => groupIntoFamilies(options), [options]);
  const chosenPrefix = useZibsTraySelectionStore((state) => selectChosenPrefix(state, channelID));
  // The stored prefix may be missing, or may name a cheermote that the current options do not
  // hold; the first family then stands in. With no options at all, chosen is undefined and no
  // amounts are drawn.
  const chosen = families.find(({ prefix }) => prefix === chosenPrefix) ?? families[0];
  const { bodyProps, gridProps, registerTile, isTileVisible } = useVisibleTiles();
  // A width of 0 gives 5 columns, which holds until the grid reports its real width.
  const [columns, setColumns] = useState(paletteColumnCount(0));

  const body = useRef<ScrollViewInstance>(null);
  const choose = useCallback(
    (prefix: string) => {
      // Written through getState, so that choose depends on no store value and keeps its identity
      // between renders. The memoised prefix tiles need that to skip rendering.
      useZibsTraySelectionStore.getState().setChosenPrefix(channelID, prefix);
      // The amounts sit at the top, so after a tap far down the list the change would otherwise
      // happen out of sight.
      body.current?.scrollTo({ y: 0, animated: !reduceMotion });
    },
    [channelID, reduceMotion],
  );

  // Rounded down, so that seven shares never add up to more than the row.
  const width = `${Math.floor(10_000 / columns) / 100}%` as const;
  // The key also names the tile in the visibility registry, which amounts and families share, so
  // an option key must differ from every prefix. At 7 columns a cell is 14.28% wide and a full row
  // 99.96%; at 5 it is exactly 20%.
  const cell = (key: string, option: CheerOption, renderTile: (imageURL: string | null) => ReactNode) => (
    <View key={key} style={[styles.cell, { width }]} onLayout={(event) => registerTile(key, event)}>
      {renderTile(imageOf(option, appearance, !reduceMotion && isTileVisible(key)))}
    </View>
  );
  return (
    <ScrollView ref={body} {...bodyProps} keyboardShouldPersistTaps="handled" testID="zibs-palette">
      <View
        style={styles.grid}
        onLayout={(event) => {
          // Tiles report their position relative to this grid, so the registry needs the grid's
          // own offset too. The column count follows from the same event: 700 wide still gives 5,
          // 701 gives 7.
          gridProps.onLayout(event);
          setColumns(paletteColumnCount(event.nativeEvent.layout.width));
        }}
      >
        <Heading>{capitalizePrefix(chosen?.prefix ?? '')}</Heading>
        {chosen?.options.map((option, tierIndex) =>
          cell(option.key, option, (imageURL) => (
            <CheerTile option={option} tierIndex={tierIndex} imageURL={imageURL} onSelect={onSelect} />
          )),
        )}
        <Heading>{formatMessage(messages.cheermotes)}</Heading>
        {families.map(({ prefix, options }) =>
          cell(prefix, representativeOf(options), (imageURL) => (
            <PrefixTile
              prefix={prefix}
              imageURL={imageURL}
              isChosen={prefix === chosen?.prefix}
              onSelect={choose}
            />
          )),
        )}
      </View>
    </ScrollView>
  );
}
