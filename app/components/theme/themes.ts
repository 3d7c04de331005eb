/*
 * Turns the flat token maps into the typed themes that components read. Sizes are looked up once,
 * as the module loads, and shared by reference between the three themes; just the name,
 * appearance, colours and shadows are built for each. A size that isn't numeric or differs between
 * the maps throws during import, before anything renders.
 */
import {
  sizeThemeIndependent,
  type ThemeColors,
  type ThemeShadows,
  toThemeColors,
  toThemeShadows,
} from './build-theme';
import { coreTokens, type ThemeName } from './core-tokens';
import {
  fontFamily,
  iconSize,
  letterSpacing,
  localSpacing,
  progressBarSize,
  textShadow,
} from './local-tokens';

/**
 * `sizesOf('radius', 'small')` reads the token `radius-small` and returns `{ small: 4 }`. The cast
 * restores the exact keys, which `Object.fromEntries` reduces to plain strings.
 */
const sizesOf = <K extends string>(family: string, ...names: K[]) =>
  Object.fromEntries(names.map((name) => [name, sizeThemeIndependent(`${family}-${name}`)])) as Readonly<
    Record<K, number>
  >;

/**
 * Both naming schemes stay available, and they overlap: `s0050` and `s05` are each 4.
 */
export const spacing = {
  ...sizesOf(
    'spacing',
    's0025',
    's0050',
    's0075',
    's0100',
    's0150',
    's0200',
    's0250',
    's0300',
    's0400',
    's0600',
  ),
  ...sizesOf('spacing', 's05', 's1', 's2', 's3', 's4', 's5'),
  ...localSpacing,
};
export const radii = sizesOf(
  'radius',
  'small',
  'medium',
  'large',
  'extraLarge',
  'extraExtraLarge',
  'rounded',
  'inFeatureNotification',
);
export const fontSize = sizesOf('font-size', 'small', 'base', 'large', 'title', 'heading', 'display');
export const lineHeight = sizesOf('line-height', 'heading', 'display');
export const buttonMetrics = sizesOf(
  'button',
  'heightSmall',
  'heightDefault',
  'heightLarge',
  'iconSizeSmall',
  'textSmall',
  'textDefault',
  'paddingX',
  'paddingXLarge',
);
export const zIndex = sizesOf('z-index', 'default', 'overlay', 'modal', 'notification');
export const borderWidth = sizesOf('border-width', 'default', 'checkbox', 'marked', 'bold');
export const fontWeight = { regular: '400', medium: '500', semibold: '600', bold: '700' } as const;

const shared = {
  spacing,
  radii,
  fontFamily,
  fontSize,
  fontWeight,
  letterSpacing,
  lineHeight,
  buttonMetrics,
  zIndex,
  borderWidth,
  iconSize,
  progressBarSize,
  textShadow,
};

export type Appearance = 'dark' | 'light';

/**
 * The shared part is inferred, so a group added to `shared` appears in the type by itself.
 */
export type Theme = Readonly<
  typeof shared & { name: ThemeName; appearance: Appearance; colors: ThemeColors; shadows: ThemeShadows }
>;

/**
 * `name` picks the tokens, while `appearance` just says dark or light, which is why the overlay
 * theme can have its own colours and still count as dark.
 */
const buildTheme = (name: ThemeName, appearance: Appearance): Theme => ({
  ...shared,
  name,
  appearance,
  colors: toThemeColors(name),
  shadows: toThemeShadows(coreTokens[name]),
});

/**
 * Each theme is built once and keeps its identity, which the style cache in `createThemeStyles`
 * relies on.
 */
export const darkTheme = buildTheme('dark', 'dark');
export const lightTheme = buildTheme('light', 'light');
/** The theme for content over video. */
export const overlayTheme = buildTheme('overlay', 'dark');
