import type { ReactNode } from 'react';
import { View } from 'react-native';

/** The default export of a file in `specimens/`: render functions by component name. */
export type Specimens = Record<string, () => ReactNode>;

export const Row = ({ children }: { children?: ReactNode }) => (
  <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 }}>{children}</View>
);
