import { colorTokens, shadowTokens, type ThemedValue } from './color-tokens';
import { staticTokens } from './static-tokens';

export type ThemeName = 'light' | 'dark' | 'overlay';
export type ColorTokenName = keyof typeof colorTokens;
export type OtherTokenName = keyof typeof staticTokens | keyof typeof shadowTokens;
export type TokenName = ColorTokenName | OtherTokenName;
export type TokenOverrides = Partial<Record<TokenName, string>>;

const PIXELS_PER_REM = 10;

/** A colour as a CSS value that follows the theme of the element it is used on. */
export const colorToken = (name: ColorTokenName) => `var(--${name})`;

/** A token that isn't a colour, as a CSS value. */
export const token = (name: OtherTokenName) => `var(--${name})`;

/** Turns a number of CSS pixels into a CSS length. Strings pass through. */
export function toCssLength(length: number | string): string;
export function toCssLength(length: number | string | undefined): string | undefined;
export function toCssLength(length: number | string | undefined) {
  return typeof length === 'number' ? `${length / PIXELS_PER_REM}rem` : length;
}

/** A token's value as a number: pixels for lengths, milliseconds for timings. */
export const toNumber = (value: string) =>
  Number.parseFloat(value) * (value.endsWith('rem') ? PIXELS_PER_REM : 1);

function valuesOf(pick: (value: ThemedValue) => string) {
  const entries = Object.entries({ ...colorTokens, ...shadowTokens });
  return Object.fromEntries(entries.map(([name, value]) => [name, pick(value)])) as Record<
    keyof typeof colorTokens | keyof typeof shadowTokens,
    string
  >;
}

/** The colours and shadows of each theme. */
export const themedTokens = {
  dark: valuesOf(([dark]) => dark),
  light: valuesOf(([, light]) => light),
  overlay: valuesOf(([dark, , overlay]) => overlay ?? dark),
} satisfies Record<ThemeName, unknown>;

export const themeClassName = (name: ThemeName) => `vx-root--theme-${name}`;

export const colorSchemeOf = (name: ThemeName) => (name === 'light' ? 'light' : 'dark');

/** Tokens as custom properties, for a `style` prop. */
export const toCustomProperties = (tokens: TokenOverrides): Record<string, string> =>
  Object.fromEntries(Object.entries(tokens).map(([name, value]) => [`--${name}`, value]));

/** The style sheet that declares every token: static ones on the root, the others on each theme's class. */
export function buildTokenSheet(): string {
  const declare = (tokens: TokenOverrides) =>
    Object.entries(tokens)
      .map(([name, value]) => `--${name}:${value};`)
      .join('');
  const themes = (['light', 'dark', 'overlay'] as const).map(
    (name) => `.${themeClassName(name)}{color-scheme:${colorSchemeOf(name)};${declare(themedTokens[name])}}`,
  );
  return [`:root{${declare(staticTokens)}}`, ...themes].join('\n');
}
