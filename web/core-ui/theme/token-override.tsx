import { type ReactNode, useMemo } from 'react';
import { createTheme, ThemeContext, useTheme } from './theme-context';
import { type TokenOverrides, toCustomProperties } from './tokens';

export interface TokenOverrideProps {
  /** The tokens to override. Keep the object's identity: a new one re-renders every reader of the theme below. */
  tokenOverrides?: TokenOverrides;
  /** Whether the overrides are declared as custom properties. Inherited by default; true at the root. */
  cssVars?: boolean;
  children?: ReactNode;
}

/** Overrides tokens in the theme context only. `TokenOverrideRegion` reaches style sheets too. */
export function TokenOverrideProvider({ tokenOverrides, cssVars, children }: TokenOverrideProps) {
  const outer = useTheme();
  const theme = useMemo(
    () =>
      createTheme(
        outer.name,
        cssVars ?? outer.cssVars,
        tokenOverrides ? { ...outer.tokenOverrides, ...tokenOverrides } : outer.tokenOverrides,
      ),
    [outer, cssVars, tokenOverrides],
  );
  return <ThemeContext value={theme}>{children}</ThemeContext>;
}

function OverrideDeclarations({ children }: { children?: ReactNode }) {
  const { cssVars, tokenOverrides } = useTheme();
  return (
    <div style={cssVars && tokenOverrides ? toCustomProperties(tokenOverrides) : undefined}>{children}</div>
  );
}

/** A block in which some tokens have other values. */
export function TokenOverrideRegion({ children, ...props }: TokenOverrideProps) {
  return (
    <TokenOverrideProvider {...props}>
      <OverrideDeclarations>{children}</OverrideDeclarations>
    </TokenOverrideProvider>
  );
}
