import { createContext, type ReactNode, useContext } from 'react';
import { darkTheme, type Theme } from './themes';

const ThemeContext = createContext(darkTheme);

/** Provides a theme. Defaults to dark, not to the surrounding theme. */
export function ThemeProvider({ theme = darkTheme, children }: { theme?: Theme; children?: ReactNode }) {
  return <ThemeContext.Provider value={theme}>{children}</ThemeContext.Provider>;
}

export const useTheme = (): Theme => useContext(ThemeContext);
