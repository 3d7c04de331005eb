import { createContext, use } from 'react';
import { staticTokens } from './static-tokens';
import {
  colorSchemeOf,
  type ThemeName,
  type TokenName,
  type TokenOverrides,
  themedTokens,
  toNumber,
} from './tokens';

export interface Theme {
  name: ThemeName;
  colorScheme: 'light' | 'dark';
  /** Whether token overrides are also declared as custom properties, where style sheets see them. */
  cssVars: boolean;
  tokenOverrides?: TokenOverrides;
  /** The resolved value of every token. For styles prefer `token` and `colorToken`, which need no render. */
  tokens: Readonly<Record<TokenName, string>>;
  /** A resolved token as a number: pixels for lengths, milliseconds for timings. */
  numericToken(name: TokenName): number;
}

export function createTheme(name: ThemeName, cssVars = true, tokenOverrides?: TokenOverrides): Theme {
  const tokens = { ...staticTokens, ...themedTokens[name], ...tokenOverrides };
  return {
    name,
    colorScheme: colorSchemeOf(name),
    cssVars,
    tokenOverrides,
    tokens,
    numericToken: (tokenName) => toNumber(tokens[tokenName]),
  };
}

export const ThemeContext = createContext(createTheme('light'));

// Apart from the theme, so that a rotation re-renders only the components that ask for the flag.
export const NarrowLayoutContext = createContext(false);

export const useTheme = () => use(ThemeContext);

/** True on a phone held upright. */
export const useNarrowLayout = () => use(NarrowLayoutContext);

/** True for content on an overlay background, such as a picture or a coloured panel. */
export const useIsOverlay = () => useTheme().name === 'overlay';
