import { createContext, type ReactNode, useContext } from 'react';
import { ChatLineEmphasisProvider, ChatNoticeCorvaleAppearanceProvider } from '#app/chat-lines';
import { type Theme, ThemeProvider, useTheme } from '#app/components';

const SheetTheme = createContext<Theme | null>(null);

/** Gives a stage's sheets their own theme, such as the over-video one. */
export const TheatreSheetThemeProvider = ({ theme, children }: { theme: Theme; children?: ReactNode }) => (
  <SheetTheme value={theme}>{children}</SheetTheme>
);

export function useTheatreSheetTheme(): Theme {
  const theme = useTheme();
  return useContext(SheetTheme) ?? theme;
}

/** Undoes the over-video look of chat for the sheets and trays that it opens. */
export const InSheetTheme = ({ children }: { children?: ReactNode }) => (
  <ThemeProvider theme={useTheatreSheetTheme()}>
    <ChatLineEmphasisProvider value={undefined}>
      <ChatNoticeCorvaleAppearanceProvider value={false}>{children}</ChatNoticeCorvaleAppearanceProvider>
    </ChatLineEmphasisProvider>
  </ThemeProvider>
);
