import type { ReactNode } from 'react';
import { usePageStore } from '#web/platform';
import { ThemeRoot } from '../theme';

/** What every page is rendered in. Mount it once, inside the router. */
export function PageShell({ children }: { children?: ReactNode }) {
  const theme = usePageStore((state) => state.theme);
  return <ThemeRoot theme={theme}>{children}</ThemeRoot>;
}
