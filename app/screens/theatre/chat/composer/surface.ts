import { createContext } from 'react';
import type { ViewStyle } from 'react-native';

/** How a stage colours the composer. */
export interface ComposerSurface {
  fieldSurface: ViewStyle;
  /** The bar behind the field. */
  barFill: string;
  rowInset: { paddingHorizontal: number; paddingTop: number; gap: number };
  /** The background of the buttons on either side of the field. */
  controlSurface: ViewStyle;
}

export const ComposerSurfaceContext = createContext<ComposerSurface | undefined>(undefined);
