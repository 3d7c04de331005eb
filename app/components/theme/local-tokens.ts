/*
 * Holds constants that don't vary by theme. Font names pass through `fontStack` as the module
 * loads, so on the web `bodyRegular` becomes `Inter-Regular, system-ui, sans-serif`, while a phone
 * gets the bare name. Some of the groups are copied into each theme by `themes.ts`; the others are
 * read by importing them.
 */
import type { TextStyle } from 'react-native';
import { fontStack } from './font-stack';

/** Sizes and colours that the app adds to the core tokens. */

export const fontFamily = {
  headingRegular: fontStack('RoobertVX-Regular'),
  headingMedium: fontStack('RoobertVX-Medium'),
  headingBold: fontStack('Roobert-Bold'),
  bodyRegular: fontStack('Inter-Regular'),
  bodySemibold: fontStack('Inter-SemiBold'),
} as const;

export const iconSize = { small: 16, default: 20, large: 24 } as const;
export const loadingSpinnerSizeScale = { small: 16, default: 26, large: 28 } as const;
export const progressBarSize = { default: 8, small: 4, extraSmall: 2 } as const;
/**
 * Negative values draw letters closer together, more so for the larger styles.
 */
export const letterSpacing = { display: -1.2, heading: -0.24, title: -0.18 } as const;
export const tagMinHeight = 20;
export const chipLabelLineHeight = 17;
/**
 * Joins the core spacing scale in `themes.ts`, between `s0100` at 8 and `s0150` at 12.
 */
export const localSpacing = { s0125: 10 } as const;

export const colorScale = {
  orange12: '#FFB31A',
  orange14: '#FFDF9E',
  blue7: '#1345AA',
  blue10: '#528BFF',
} as const;

/**
 * The keys are names of colour roles, so the object has the shape that a region's `tokenOverrides`
 * takes.
 */
export const subfeedChipLightColors = {
  backgroundTag: 'rgba(173, 173, 184, 0.22)',
  backgroundInteractableSelected: '#000000',
  textBase: '#0E0E10',
  textInteractableSelected: '#FFFFFF',
} as const;

export const chatEventLineColor = {
  firstTimeChatterDark: '#FF75E6',
  firstTimeChatterLight: '#FF38DB',
  zibsCharityBackground: 'rgba(128, 128, 128, 0.1)',
  corvaleNoticePanel: 'rgba(255, 255, 255, 0.08)',
} as const;

/**
 * React Native makes these three properties optional; here a shadow that leaves one out fails to
 * compile.
 */
type TextShadow = Required<Pick<TextStyle, 'textShadowColor' | 'textShadowOffset' | 'textShadowRadius'>>;

/**
 * `satisfies` checks each entry but keeps the exact keys, from which `TextShadowName` is derived.
 * A plain type annotation would widen that name to any string.
 */
export const textShadow = {
  overMedia: {
    textShadowColor: 'rgba(0, 0, 0, 0.16)',
    textShadowOffset: { width: 0.5, height: 0.5 },
    textShadowRadius: 1,
  },
  legibility: {
    textShadowColor: 'rgba(0, 0, 0, 0.5)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 4,
  },
  overVideoChat: {
    textShadowColor: 'rgba(0, 0, 0, 0.7)',
    textShadowOffset: { width: 1, height: 1 },
    textShadowRadius: 2,
  },
  overlayDropShadow: {
    textShadowColor: '#858585',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 2,
  },
} as const satisfies Record<string, TextShadow>;
