/*
 * Lays gift bundles out in equal columns and covers the error, empty and loading states. Measuring
 * takes two passes: the grid's own width sets the column width, then the row heights reported back
 * raise a shared minimum height. Selection lives in the parent and is matched by bundle id.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { type DataFetchError, ErrorState, ZevraEmptyStoreNotice } from '#app/commerce/core';
import type { GiftBundle } from '#app/commerce/subscriptions';
import { CoreText, defineMessages, useIsLargeText } from '#app/components';
import { useKeyedState } from '#app/platform';
import { useFillSize } from '../pieces';
import { GiftBundleCard, GiftBundleCardPlaceholder } from './bundle-card';
import { GiftBundleGridRows, GRID_GAP } from './grid-rows';

const messages = defineMessages({
  none: { id: 'GiftBundleGrid.none', defaultMessage: "Gifts aren't available right now." },
});

/**
 * Eight cells fill three rows of three columns, with one spacer at the end.
 */
const PLACEHOLDERS = Array.from({ length: 8 }, (_, index) => ({
  key: `gift-bundle-placeholder-${index}`,
  node: <GiftBundleCardPlaceholder />,
}));

const styles = StyleSheet.create({ grid: { gap: GRID_GAP } });

export interface GiftBundleGridProps {
  bundles: readonly GiftBundle[];
  selectedBundleId: string | null;
  isPurchasing: boolean;
  isAnonymous: boolean;
  isPortrait: boolean;
  loading: boolean;
  error: DataFetchError | null;
  onRetry(): void;
  onSelect(id: string): void;
}

export function GiftBundleGrid(props: GiftBundleGridProps) {
  const { bundles, isPortrait, loading, error } = props;
  const { formatMessage } = useIntl();
  const { size, onLayout } = useFillSize();
  // Large text takes away one column: three become two in portrait, two become one in landscape.
  const columns = (isPortrait ? 3 : 2) - (useIsLargeText() ? 1 : 0);
  // Every row grows to the highest one. A new width or content starts over, so that rows can shrink again.
  const [rowMinHeight, setRowMinHeight] = useKeyedState([size.width, columns, loading], 0);
  // An error hides bundles that were already there. The early returns follow the hooks, whose
  // order must not change between renders.
  if (error) return <ErrorState error={error} onRetry={props.onRetry} />;
  // Waits for loading to end, so that an empty list isn't taken for an empty store too early.
  if (!loading && bundles.length === 0) {
    return (
      <View>
        <CoreText color="alt">{formatMessage(messages.none)}</CoreText>
        <ZevraEmptyStoreNotice testID="gift-bundle-grid-empty" />
      </View>
    );
  }

  const cards = bundles.map((bundle) => ({
    key: bundle.id,
    node: (
      <GiftBundleCard
        bundle={bundle}
        isPortrait={isPortrait}
        isAnonymous={props.isAnonymous}
        isSelected={bundle.id === props.selectedBundleId}
        isPurchasing={props.isPurchasing}
        onPress={() => props.onSelect(bundle.id)}
      />
    ),
  }));
  // At width 300 with three columns, a cell gets (300 - 12) / 3 = 96. Before measuring, the result
  // is clamped to 0, which selects percentage widths, and row heights are ignored. Flooring a
  // height of 80.6 to 80 keeps the minimum from creeping up through fractions.
  return (
    <View onLayout={onLayout} style={styles.grid} testID="gift-bundle-grid">
      <GiftBundleGridRows
        cells={loading ? PLACEHOLDERS : cards}
        columns={columns}
        columnWidth={Math.max(0, (size.width - GRID_GAP * (columns - 1)) / columns)}
        rowMinHeight={rowMinHeight}
        onRowHeight={(_row, height) =>
          size.width > 0 && setRowMinHeight((last) => Math.max(last, Math.floor(height)))
        }
      />
    </View>
  );
}
