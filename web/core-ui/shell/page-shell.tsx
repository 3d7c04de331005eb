import type { ReactNode } from 'react';
import { usePageStore } from '#web/platform';
import { ModalRoot } from '../modals';
import { SnackbarHost } from '../notices';
import { ThemeRoot } from '../theme';

/** What every page is rendered in: the theme, the modal root and the snackbars. Mount it once, inside the router. */
export function PageShell({ children }: { children?: ReactNode }) {
  const theme = usePageStore((state) => state.theme);
  return (
    <ThemeRoot theme={theme}>
      <ModalRoot>{children}</ModalRoot>
      <SnackbarHost />
    </ThemeRoot>
  );
}
