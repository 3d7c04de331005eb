import { type ReactNode, useState } from 'react';
import { darkTheme, ThemeProvider, useOpenedOnce, useTheme } from '#app/components';
import { useObstructCards } from './obstruction';

/** Gives a card's sheets an opaque theme; a card over video has the translucent overlay theme. */
export function CardSheetTheme({ children }: { children?: ReactNode }) {
  const theme = useTheme();
  return <ThemeProvider theme={theme.name === 'overlay' ? darkTheme : theme}>{children}</ThemeProvider>;
}

/** The state of a sheet that a card's tag opens. Mount the sheet once `hasOpened`; the cards pause under it. */
export function useCardSheet() {
  const [visible, setVisible] = useState(false);
  useObstructCards(visible);
  return {
    hasOpened: useOpenedOnce(visible),
    open: () => setVisible(true),
    props: { visible, onClose: () => setVisible(false) },
  };
}
