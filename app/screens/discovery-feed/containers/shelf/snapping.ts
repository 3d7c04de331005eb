import type { ScrollViewProps, ViewStyle } from 'react-native';

/** Props that make a row come to rest with a whole cell at its leading edge, and the style that its cells need. */
export const snapToCells = (pitch: number): { row: ScrollViewProps; cell?: ViewStyle } => ({
  row: { snapToInterval: pitch, decelerationRate: 'fast' },
});
