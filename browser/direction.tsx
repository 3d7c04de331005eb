import type { ReactNode } from 'react';
import { View } from 'react-native';

/** Gives react-native-web the direction of the page: it ignores the document's `dir` and reads the nearest view's. */
export const DirectionRoot = ({ children }: { children?: ReactNode }) => (
  <View {...{ dir: document.dir }} style={{ flex: 1 }}>
    {children}
  </View>
);
