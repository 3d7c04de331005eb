import { clsx } from 'clsx';
import { type CSSProperties, type HTMLAttributes, useMemo } from 'react';
import { createTheme, ThemeContext, useTheme } from './theme-context';
import { colorToken, type ThemeName, themeClassName, toCustomProperties } from './tokens';

export interface ThemeScopeProps extends HTMLAttributes<HTMLElement> {
  /** The theme to switch to. Without it the scope repeats the surrounding one, as a portal does for its anchor. */
  theme?: ThemeName;
  display?: CSSProperties['display'];
  /** Leaves out the theme's base background. */
  disableDefaultLayoutProps?: boolean;
}

/** Switches the theme of its subtree, for components and style sheets alike. Token overrides stay in force. */
export function ThemeScope({
  theme: wanted,
  display,
  disableDefaultLayoutProps,
  className,
  style,
  ...rest
}: ThemeScopeProps) {
  const outer = useTheme();
  const theme = useMemo(
    () =>
      !wanted || wanted === outer.name ? outer : createTheme(wanted, outer.cssVars, outer.tokenOverrides),
    [outer, wanted],
  );
  // A span is valid inside a paragraph or a button.
  const Element = display === 'inline' || display === 'contents' ? 'span' : 'div';
  return (
    <ThemeContext value={theme}>
      <Element
        {...rest}
        className={clsx(themeClassName(theme.name), className)}
        style={{
          // The theme's class declares every colour again, so the overrides must be repeated after it.
          ...(theme.cssVars && theme.tokenOverrides && toCustomProperties(theme.tokenOverrides)),
          display,
          color: colorToken('color-text-base'),
          backgroundColor: disableDefaultLayoutProps ? undefined : colorToken('color-background-base'),
          ...style,
        }}
      />
    </ThemeContext>
  );
}
