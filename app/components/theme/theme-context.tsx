import { createContext, type ReactNode, useContext } from 'react';
import { darkTheme, type Theme } from './themes';

const ThemeContext = createContext(darkTheme);

/** Without a theme its subtree is dark, whatever surrounds it. */
export function ThemeProvider({ theme = darkTheme, children }: { theme?: Theme; children?: ReactNode }) {
  return <ThemeContext.Provider value={theme}>{children}</ThemeContext.Provider>;
}

export const useTheme = (): Theme => useContext(ThemeContext);
