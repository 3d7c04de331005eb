import { createContext, type ReactNode, useContext } from 'react';
import { type Theme, useTheme } from '#app/components';

const SheetTheme = createContext<Theme | null>(null);

/** Gives the sheets of a stage a theme of their own, such as one that is drawn over video. */
export const TheatreSheetThemeProvider = ({ theme, children }: { theme: Theme; children?: ReactNode }) => (
  <SheetTheme value={theme}>{children}</SheetTheme>
);

export function useTheatreSheetTheme(): Theme {
  const theme = useTheme();
  return useContext(SheetTheme) ?? theme;
}
