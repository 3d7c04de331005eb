import type { ScrollViewProps, ViewStyle } from 'react-native';
import { SHELF_DEFAULT_LEADING_INSET } from './metrics';

/** A browser ignores `snapToInterval`, and snaps by CSS. */
export const snapToCells = (_pitch: number): { row: ScrollViewProps; cell?: ViewStyle } => ({
  row: { style: { scrollSnapType: 'x mandatory', scrollPadding: SHELF_DEFAULT_LEADING_INSET } as ViewStyle },
  cell: { scrollSnapAlign: 'start' } as ViewStyle,
});
