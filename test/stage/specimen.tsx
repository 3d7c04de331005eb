import type { ReactNode } from 'react';
import { View } from 'react-native';

/** What a file in `specimens/` exports as its default: drawings by the name of the component. */
export type Specimens = Record<string, () => ReactNode>;

export const Row = ({ children }: { children?: ReactNode }) => (
  <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 }}>{children}</View>
);
