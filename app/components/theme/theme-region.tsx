import { type ReactNode, useMemo } from 'react';
import { type StyleProp, View, type ViewProps, type ViewStyle } from 'react-native';
import type { ColorRole } from './build-theme';
import type { ThemeName } from './core-tokens';
import { ThemeProvider } from './theme-context';
import { darkTheme, lightTheme, overlayTheme, type Theme } from './themes';

const THEMES: Record<ThemeName, Theme> = { dark: darkTheme, light: lightTheme, overlay: overlayTheme };

export interface ThemeRegionProps {
  theme: ThemeName;
  tokenOverrides?: Partial<Record<ColorRole, string>>;
  children?: ReactNode;
  /** Give a transparent background here for a region that paints none. */
  style?: StyleProp<ViewStyle>;
  pointerEvents?: ViewProps['pointerEvents'];
  testID?: string;
}

/** Renders part of a screen in a theme of its own. */
export function ThemeRegion({
  theme: name,
  tokenOverrides,
  children,
  style,
  pointerEvents,
  testID,
}: ThemeRegionProps) {
  const theme = useMemo(() => {
    const named = THEMES[name];
    return tokenOverrides ? { ...named, colors: { ...named.colors, ...tokenOverrides } } : named;
  }, [name, tokenOverrides]);
  return (
    <ThemeProvider theme={theme}>
      <View
        style={[{ backgroundColor: theme.colors.backgroundBody }, style]}
        pointerEvents={pointerEvents}
        testID={testID}
      >
        {children}
      </View>
    </ThemeProvider>
  );
}

const NO_FILL = { backgroundOverlay: 'transparent' };

/** Controls over a video's scrim. The scrim keeps their icons legible, so neither buttons nor region have a fill. */
export function ScrimControls({ style, ...props }: Omit<ThemeRegionProps, 'theme' | 'tokenOverrides'>) {
  return (
    <ThemeRegion
      {...props}
      theme="overlay"
      tokenOverrides={NO_FILL}
      style={[{ backgroundColor: 'transparent' }, style]}
    />
  );
}
