import { createContext, type ReactNode, useContext } from 'react';
import { type Theme, useTheme } from '#app/components';

const SheetTheme = createContext<Theme | null>(null);

/** Gives a stage's sheets their own theme, such as the over-video one. */
export const TheatreSheetThemeProvider = ({ theme, children }: { theme: Theme; children?: ReactNode }) => (
  <SheetTheme value={theme}>{children}</SheetTheme>
);

export function useTheatreSheetTheme(): Theme {
  const theme = useTheme();
  return useContext(SheetTheme) ?? theme;
}
