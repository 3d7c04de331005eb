/*
 * Merges sizes, shadows and colours into one flat token map for each theme. The sizes are a single
 * set spread into all three maps, so themes differ in shadows and colours alone. Colours come from
 * `roleColors`, where each role holds a list of values and a theme reads its own column. The typed
 * theme objects are built from these maps when their module loads.
 */
import { roleColors } from './color-roles';

/** A flat map from the name of a token to its value. */
export type TokenMap = Readonly<Record<string, string | number>>;
/**
 * A new name needs an entry in `coreTokens` and in the region's `THEMES`, since both are records
 * over this type.
 */
export type ThemeName = 'dark' | 'light' | 'overlay';

/**
 * The part before the last hyphen is the family that `sizesOf` joins with a name, so renaming a
 * key here breaks the lookup there.
 */
const sizes = {
  'spacing-s0025': 2,
  'spacing-s0050': 4,
  'spacing-s0075': 6,
  'spacing-s0100': 8,
  'spacing-s0150': 12,
  'spacing-s0200': 16,
  'spacing-s0250': 20,
  'spacing-s0300': 24,
  'spacing-s0400': 32,
  'spacing-s0600': 48,
  'spacing-s05': 4,
  'spacing-s1': 8,
  'spacing-s2': 16,
  'spacing-s3': 24,
  'spacing-s4': 32,
  'spacing-s5': 40,
  'radius-small': 4,
  'radius-medium': 8,
  'radius-large': 12,
  'radius-extraLarge': 16,
  'radius-extraExtraLarge': 24,
  'radius-rounded': 999,
  'radius-inFeatureNotification': 12,
  'font-size-small': 12,
  'font-size-base': 14,
  'font-size-large': 18,
  'font-size-title': 20,
  'font-size-heading': 24,
  'font-size-display': 36,
  'line-height-heading': 1.25,
  'line-height-display': 1.1,
  'button-heightSmall': 32,
  'button-heightDefault': 40,
  'button-heightLarge': 48,
  'button-iconSizeSmall': 16,
  'button-textSmall': 13,
  'button-textDefault': 14,
  'button-paddingX': 12,
  'button-paddingXLarge': 16,
  'z-index-default': 0,
  'z-index-overlay': 10,
  'z-index-modal': 100,
  'z-index-notification': 1000,
  'border-width-default': 1,
  'border-width-checkbox': 2,
  'border-width-marked': 3,
  'border-width-bold': 4,
};

// On dark surfaces a shadow must be deeper to be seen at all.
const shadows = (strength: number) => ({
  'shadow-elevation-1': `0 1px 2px rgba(0, 0, 0, ${0.16 * strength})`,
  'shadow-elevation-2': `0 2px 6px rgba(0, 0, 0, ${0.18 * strength})`,
  'shadow-elevation-3': `0 4px 12px rgba(0, 0, 0, ${0.2 * strength})`,
  'shadow-elevation-4': `0 8px 24px rgba(0, 0, 0, ${0.22 * strength})`,
  'shadow-elevation-5': `0 16px 48px rgba(0, 0, 0, ${0.24 * strength})`,
});

/**
 * Column 0 is dark, 1 light and 2 overlay. A role without a value in its column takes the dark
 * one, so a role with two values looks the same in overlay as in dark.
 */
const colors = (column: 0 | 1 | 2) =>
  Object.fromEntries(
    Object.entries(roleColors).map(([role, values]: [string, readonly string[]]) => [
      role,
      values[column] ?? (values[0] as string),
    ]),
  );

/**
 * Overlay shares the dark strength: its first shadow has an alpha of 0.16 * 3 = 0.48, against 0.16
 * in light.
 */
export const coreTokens: Readonly<Record<ThemeName, TokenMap>> = {
  dark: { ...sizes, ...shadows(3), ...colors(0) },
  light: { ...sizes, ...shadows(1), ...colors(1) },
  overlay: { ...sizes, ...shadows(3), ...colors(2) },
};
