import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

export const GRID_GAP = 6;

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: GRID_GAP } });

export interface GridCell {
  key: string;
  /** The cell's content; absent in a spacer. */
  node?: ReactNode;
}

/** Cuts the cells into rows, and pads the last one so that its cells keep their width. */
export function toRows(cells: readonly GridCell[], columns: number): GridCell[][] {
  return Array.from({ length: Math.ceil(cells.length / columns) }, (_, row) => {
    const slice = cells.slice(row * columns, (row + 1) * columns);
    return Array.from({ length: columns }, (_, at) => slice[at] ?? { key: `${slice[0]?.key}-spacer-${at}` });
  });
}

interface GiftBundleGridRowsProps {
  cells: readonly GridCell[];
  columns: number;
  /** The width of a column; 0 until the grid has been measured. */
  columnWidth: number;
  rowMinHeight?: number;
  onRowHeight?(row: number, height: number): void;
}

export function GiftBundleGridRows(props: GiftBundleGridRowsProps) {
  const { cells, columns, columnWidth: width, rowMinHeight = 0, onRowHeight } = props;
  const cellStyle: ViewStyle =
    width > 0
      ? { width, minWidth: width, maxWidth: width, flexBasis: width, flexGrow: 0, flexShrink: 0 }
      : { flexBasis: `${100 / columns}%`, flexGrow: 0, flexShrink: 1, minWidth: 0 };
  return toRows(cells, columns).map((row, index) => (
    <View
      key={row[0]?.key}
      onLayout={({ nativeEvent }) => onRowHeight?.(index, nativeEvent.layout.height)}
      style={[styles.row, rowMinHeight > 0 && { minHeight: rowMinHeight }]}
      testID="gift-bundle-grid-row"
    >
      {row.map(({ key, node }) => (
        <View key={key} style={cellStyle} testID={node ? 'gift-bundle-grid-item' : undefined}>
          {node}
        </View>
      ))}
    </View>
  ));
}
