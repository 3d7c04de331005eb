/*
 * Defines the themed design tokens, colours and shadows, as tuples ordered dark, light and
 * optionally overlay. Many entries point to a shared role colour, so a change there reaches every
 * token that reads it; the others are put together here from palette steps, literals and the small
 * helpers below. The helpers run once, when the module loads, and leave plain strings in the two
 * tables.
 */
import { amber, blue, green, ink, orchid, red, roleColors as role } from '#app/components/theme/colors';

/** A token's value in each theme. Without a third value, overlays use the dark one. */
export type ThemedValue = readonly [dark: string, light: string, overlay?: string];

/**
 * A see-through near-black that darkens whatever lies beneath it, which suits light surfaces.
 * `alpha` runs from 0, invisible, to 1, solid: `shade(0.05)` gives `rgba(14, 12, 17, 0.05)`.
 */
const shade = (alpha: number) => `rgba(14, 12, 17, ${alpha})`;
/**
 * The white counterpart of `shade`, for dark surfaces. The hover background uses both:
 * `tint(0.08)` on dark, `shade(0.05)` on light and a stronger `tint(0.12)` on overlays.
 */
const tint = (alpha: number) => `rgba(255, 255, 255, ${alpha})`;
/**
 * The same value in every theme: overlays fall back to the dark one, which here equals the light
 * one.
 */
const fixed = (value: string): ThemedValue => [value, value];

/**
 * A mistake in the order of a tuple still compiles, since all its places are strings: dark comes
 * first, then light, then overlay. Leave out the third only where the dark value also works on a
 * picture, as `color-background-button-info-hover` does with `blue.s8`. `satisfies` checks the
 * `color-` prefix and the tuple shape but, unlike a type annotation, keeps the exact names for
 * types derived from this table.
 */
export const colorTokens = {
  // The document's first-paint style repeats these two: change both together.
  'color-background-body': ['#0e0e10', '#f7f7f8', role.backgroundBody[2]],
  'color-background-base': ['#18181b', '#fff', role.backgroundBase[2]],
  'color-background-alt': role.backgroundAlt,
  'color-background-alt-2': role.backgroundAlt2,
  'color-background-float': role.backgroundFloat,
  'color-background-overlay': role.backgroundOverlay,
  'color-background-overlay-alt': fixed(shade(0.88)),
  'color-background-modal-backdrop': [shade(0.8), shade(0.6)],
  'color-background-accent': fixed(orchid.s4),
  'color-background-accent-alt': fixed(orchid.s3),
  'color-background-accent-alt-2': fixed(orchid.s2),
  'color-background-brand': role.backgroundBrand,
  'color-background-info': role.backgroundInfo,
  'color-background-success': role.backgroundSuccess,
  'color-background-warn': role.backgroundWarn,
  'color-background-error': role.backgroundError,
  'color-background-interactable-hover': [tint(0.08), shade(0.05), tint(0.12)],
  'color-background-interactable-active': [tint(0.14), shade(0.1), tint(0.2)],
  'color-background-table-selected': [orchid.s1, orchid.s11],
  'color-background-placeholder': [tint(0.1), shade(0.09), tint(0.18)],
  'color-background-placeholder-walk': [tint(0.8), shade(0.5)],
  'color-accent': [orchid.s7, orchid.s5],

  'color-text-base': role.textBase,
  'color-text-alt': role.textAlt,
  'color-text-alt-2': role.textAlt2,
  'color-text-overlay': role.textOverlay,
  'color-text-overlay-alt': role.textOverlayAlt,
  'color-text-alert': role.textAlert,
  'color-text-error': role.textError,
  'color-text-info': role.textInfo,
  'color-text-success': role.textSuccess,
  'color-text-warn': role.textWarn,
  'color-text-live': role.textLive,
  'color-text-link': role.textLink,
  'color-text-link-visited': role.textLink,
  'color-text-link-hover': [orchid.s10, orchid.s3, orchid.s11],
  'color-text-link-focus': [orchid.s10, orchid.s3, orchid.s11],
  'color-text-link-active': [orchid.s11, orchid.s2, '#fff'],

  'color-fill-brand': role.fillBrand,
  'color-fill-alert': role.fillAlert,
  'color-fill-info': role.fillInfo,
  'color-fill-success': role.fillSuccess,
  'color-fill-warn': role.fillWarn,
  'color-fill-live': role.fillLive,
  'color-fill-offline': [ink.s8, ink.s11],

  'color-border-base': role.borderBase,
  'color-border-region': role.borderRegion,
  'color-border-brand': role.borderBrand,
  'color-border-focus': [orchid.s9, orchid.s4, '#fff'],
  'color-border-error': role.fillAlert,
  'color-border-error-hover': [red.s9, red.s4, red.s11],
  'color-border-error-decorative': role.borderErrorDecorative,
  'color-border-info-decorative': role.borderInfoDecorative,
  'color-border-success-decorative': role.borderSuccessDecorative,
  'color-border-warn-decorative': role.borderWarnDecorative,

  // Buttons
  'color-background-button-primary': [orchid.s9, orchid.s4, '#fff'],
  'color-background-button-primary-hover': [orchid.s10, orchid.s3, ink.s14],
  'color-background-button-primary-active': [orchid.s11, orchid.s2, ink.s13],
  'color-text-button-primary': [orchid.s1, '#fff', ink.s2],
  'color-background-button-secondary': [tint(0.14), shade(0.09), tint(0.16)],
  'color-background-button-secondary-hover': [tint(0.2), shade(0.13), tint(0.22)],
  'color-background-button-secondary-active': [tint(0.26), shade(0.18), tint(0.28)],
  'color-background-button-destructive': role.backgroundButtonDestructive,
  'color-background-button-destructive-hover': fixed(red.s6),
  'color-background-button-destructive-active': role.backgroundButtonDestructivePressed,
  'color-text-button-destructive': role.textButtonOnDestructive,
  'color-background-button-info': role.backgroundButtonInfo,
  'color-background-button-info-hover': [blue.s8, blue.s5],
  'color-background-button-info-active': role.backgroundButtonInfoPressed,
  'color-text-button-info': role.textButtonOnInfo,
  'color-background-button-warn': role.backgroundButtonWarn,
  'color-background-button-warn-hover': [amber.s8, amber.s5],
  'color-background-button-warn-active': role.backgroundButtonWarnPressed,
  'color-text-button-warn': role.textButtonOnWarn,
  'color-background-button-success': role.backgroundButtonSuccess,
  'color-background-button-success-hover': [green.s9, green.s4],
  'color-background-button-success-active': [green.s10, green.s2],
  'color-text-button-success': role.textButtonOnSuccess,
  'color-background-button-error': role.backgroundButtonError,
  'color-background-button-error-hover': [red.s8, red.s6],
  'color-background-button-error-active': role.backgroundButtonErrorPressed,
  'color-text-button-error': role.textButtonOnError,
  'color-background-button-purchase': [shade(0.12), shade(0.28)],
  'color-background-button-disabled': [tint(0.08), shade(0.06), tint(0.12)],
  'color-text-button-disabled': role.textButtonDisabled,
  'color-border-spinner': role.borderSpinner,
  'color-border-spinner-fill': role.borderSpinnerFill,

  // Inputs
  'color-background-input': [ink.s4, '#fff', shade(0.5)],
  'color-background-input-focus': [ink.s2, '#fff', shade(0.88)],
  'color-text-input': role.textBase,
  'color-text-input-placeholder': [ink.s10, ink.s9, ink.s12],
  'color-fill-input': role.textAlt,
  'color-border-input': [ink.s9, ink.s10, ink.s12],
  'color-border-input-hover': [ink.s11, ink.s8, '#fff'],
  'color-border-input-focus': role.borderBrand,
  'color-border-input-error': role.fillAlert,
  'color-border-input-overlay-focus': role.borderBrand,
  'color-border-input-checkbox': role.borderInputCheckbox,
  'color-background-input-checked': role.backgroundInputCheckboxChecked,
  'color-fill-input-checked': role.backgroundToggleHandleChecked,

  // Labels
  'color-background-pill': role.backgroundPill,
  'color-background-pill-notification': role.backgroundPillNotification,
  'color-background-pill-new': role.backgroundPillNew,
  'color-background-pill-subtle': role.backgroundPillSubtle,
  'color-text-pill': role.textPill,
  'color-background-tag-default': role.backgroundTag,
  'color-background-tag-hover': [ink.s7, ink.s12, shade(0.8)],
  'color-background-tag-active': [ink.s8, ink.s11, shade(0.92)],
  'color-text-tag': role.textTag,

  // Layers
  'color-background-tooltip': role.backgroundTooltip,
  'color-text-tooltip': role.textTooltip,
  'color-background-ftue-tooltip': fixed(orchid.s4),
  'color-border-balloon-overlay': [tint(0.1), shade(0.06), tint(0.2)],

  // Notices
  'color-background-progress': role.backgroundProgress,
  'color-background-progress-status': role.backgroundProgressStatus,
  'color-background-progress-status-caution': role.backgroundProgressStatusCaution,
  'color-background-progress-status-error': role.backgroundProgressStatusError,
  'color-background-progress-status-success': role.backgroundProgressStatusSuccess,
} as const satisfies Record<`color-${string}`, ThemedValue>;

/**
 * Builds the dark and light values of one elevation from its offset and blur in pixels; overlays
 * take the dark one. `shadow(4, 8)` starts with `0 4px 8px rgba(0, 0, 0, 0.4)` on dark and `0 4px
 * 8px rgba(0, 0, 0, 0.16)` on light.
 */
const shadow = (y: number, blur: number): ThemedValue => {
  // Two shadows in one value: the first falls downwards and grows with the elevation, the second
  // is a 4px halo without offset, the same at every level, which also outlines the top edge.
  const layers = (drop: number, halo: number) =>
    `0 ${y}px ${blur}px rgba(0, 0, 0, ${drop}), 0 0 4px rgba(0, 0, 0, ${halo})`;
  // Black stands out less against a dark page, so the dark theme needs the higher opacities.
  return [layers(0.4, 0.4), layers(0.16, 0.05)];
};

/**
 * Offset and blur both grow with the level, from 1 and 2 pixels to 20 and 56. Level 0 is the
 * keyword `none`, which CSS accepts only as the whole `box-shadow` value, so these tokens can't be
 * put in a comma-separated list with other shadows. The key type is any string, so the `shadow-`
 * prefix isn't checked here as `color-` is above.
 */
export const shadowTokens = {
  'shadow-elevation-0': fixed('none'),
  'shadow-elevation-1': shadow(1, 2),
  'shadow-elevation-2': shadow(4, 8),
  'shadow-elevation-3': shadow(6, 16),
  'shadow-elevation-4': shadow(12, 32),
  'shadow-elevation-5': shadow(20, 56),
} as const satisfies Record<string, ThemedValue>;
