import type { ReactNode } from 'react';
import { View } from 'react-native';

/** react-native-web resolves start and end from the nearest view with `dir`, and ignores the document's. */
export const DirectionRoot = ({ children }: { children?: ReactNode }) => (
  <View {...{ dir: document.dir }} style={{ flex: 1 }}>
    {children}
  </View>
);
