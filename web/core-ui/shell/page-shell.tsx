import { type ReactNode, useEffect } from 'react';
import { usePageStore } from '#web/platform';
import { ModalRoot } from '../modals';
import { SnackbarHost } from '../notices';
import { ThemeRoot } from '../theme';
import { guardTaps } from './tap-guard';

/** What every page is rendered in: the theme, the modal root, the snackbars and the tap guard. Mount it once, inside the router. */
export function PageShell({ children }: { children?: ReactNode }) {
  const theme = usePageStore((state) => state.theme);
  useEffect(guardTaps, []);
  return (
    <ThemeRoot theme={theme}>
      <ModalRoot>{children}</ModalRoot>
      <SnackbarHost />
    </ThemeRoot>
  );
}
