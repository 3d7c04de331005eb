import { type ComponentType, type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { CoreText, type ThemeName, useTheme } from '#app/components';
import { StageProviders } from './providers';
import type { Specimens } from './specimen';

const files = import.meta.glob<{ default: Specimens }>('./specimens/*.tsx', { eager: true });
const specimens = Object.values(files).flatMap((file) => Object.entries(file.default));

function Page({ children }: { children?: ReactNode }) {
  const { colors, name } = useTheme();
  useEffect(() => {
    if (name !== 'overlay') document.body.style.background = colors.backgroundBody;
  }, [colors, name]);
  return children;
}

export function Stage({ theme, only }: { theme: ThemeName; only: string | null }) {
  // react-native-web takes the direction of styles from this prop.
  const direction = { dir: document.dir };
  const label = theme === 'overlay' ? 'rgba(0, 0, 0, 0.7)' : undefined;
  return (
    <StageProviders theme={theme}>
      <Page>
        <View {...direction} role="main" style={{ padding: 16, gap: 32 }}>
          {specimens
            .filter(([name]) => !only || name === only)
            .map(([name, Specimen]: [string, ComponentType]) => (
              <View key={name} style={{ gap: 12 }}>
                <View style={{ alignSelf: 'flex-start', paddingHorizontal: 4, backgroundColor: label }}>
                  <CoreText type="caption" muted>
                    {name}
                  </CoreText>
                </View>
                <Specimen />
              </View>
            ))}
        </View>
      </Page>
    </StageProviders>
  );
}
