import type { ReactNode } from 'react';
import { View } from 'react-native';

const RIGHT_TO_LEFT_SCRIPTS = new Set(['Adlm', 'Arab', 'Hebr', 'Nkoo', 'Rohg', 'Syrc', 'Thaa']);

/** The direction in which the browser's language is written. */
export function browserDirection(): 'ltr' | 'rtl' {
  const { script = '' } = new Intl.Locale(Intl.DateTimeFormat().resolvedOptions().locale).maximize();
  return RIGHT_TO_LEFT_SCRIPTS.has(script) ? 'rtl' : 'ltr';
}

/** react-native-web resolves start and end from the nearest view with `dir`, and ignores the document's. */
export const DirectionRoot = ({ children }: { children?: ReactNode }) => (
  <View {...{ dir: document.dir }} style={{ flex: 1 }}>
    {children}
  </View>
);
