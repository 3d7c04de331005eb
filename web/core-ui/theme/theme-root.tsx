import '@fontsource-variable/bricolage-grotesque';
import '@fontsource-variable/inter';
import './global.css';
import { type ReactNode, useLayoutEffect, useMemo } from 'react';
import { useMediaQuery } from '#web/platform';
import { staticTokens } from './static-tokens';
import { createTheme, NarrowLayoutContext, ThemeContext } from './theme-context';
import { buildTokenSheet, themeClassName } from './tokens';

const TOKEN_SHEET = buildTokenSheet();
const NARROW_QUERY = `not all and (min-width: ${staticTokens['break-xs']})`;

/** Gives a page its tokens, base styles and theme. Mount it once, above everything else of the design system. */
export function ThemeRoot({ theme: name, children }: { theme: 'light' | 'dark'; children?: ReactNode }) {
  const theme = useMemo(() => createTheme(name), [name]);
  const narrow = useMediaQuery(NARROW_QUERY);

  // On the root element, so that the body and the layers appended to it are themed too.
  useLayoutEffect(() => {
    const { classList } = document.documentElement;
    classList.add(themeClassName(name));
    return () => classList.remove(themeClassName(name));
  }, [name]);

  return (
    <ThemeContext value={theme}>
      <style href="vx-tokens" precedence="tokens">
        {TOKEN_SHEET}
      </style>
      <NarrowLayoutContext value={narrow}>{children}</NarrowLayoutContext>
    </ThemeContext>
  );
}
