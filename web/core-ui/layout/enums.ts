/*
 * Names the values that layout props accept. Each constant object is paired with a type of the
 * same name, the union of its values, so a caller can write `Display.Flex` or plain `'flex'`. Some
 * values are CSS keywords, while others are design tokens that mean nothing to CSS until they are
 * translated.
 */
import type { ValueOf } from '../theme';

/** `HideAccessible` hides an element from sight but not from screen readers. */
export const Display = {
  Flex: 'flex',
  InlineFlex: 'inline-flex',
  Block: 'block',
  Inline: 'inline',
  InlineBlock: 'inline-block',
  Hide: 'none',
  HideAccessible: 'hide-accessible',
} as const;
/**
 * `'hide-accessible'` is the one value here that CSS `display` doesn't know, so it can't be
 * written to a style as it stands.
 */
export type Display = ValueOf<typeof Display>;

/**
 * `static`, the CSS default, has no member.
 */
export const Position = {
  Relative: 'relative',
  Absolute: 'absolute',
  Fixed: 'fixed',
  Sticky: 'sticky',
} as const;
export type Position = ValueOf<typeof Position>;

/**
 * Words, not numbers: CSS `z-index` accepts none of the three, so they need translating.
 */
export const ZIndex = { Below: 'below', Default: 'default', Above: 'above' } as const;
export type ZIndex = ValueOf<typeof ZIndex>;

export const FlexDirection = {
  Row: 'row',
  RowReverse: 'row-reverse',
  Column: 'column',
  ColumnReverse: 'column-reverse',
} as const;
export type FlexDirection = ValueOf<typeof FlexDirection>;

/**
 * The CSS keyword is `nowrap` without a hyphen, unlike the hyphenated values of other constants.
 */
export const FlexWrap = { Wrap: 'wrap', NoWrap: 'nowrap' } as const;
export type FlexWrap = ValueOf<typeof FlexWrap>;

export const AlignItems = {
  Start: 'flex-start',
  Center: 'center',
  End: 'flex-end',
  Baseline: 'baseline',
  Stretch: 'stretch',
} as const;
export type AlignItems = ValueOf<typeof AlignItems>;

/**
 * `Start` and `End` follow the flex direction: under `row-reverse` in left-to-right text,
 * `flex-start` is the right edge.
 */
export const JustifyContent = {
  Start: 'flex-start',
  Center: 'center',
  End: 'flex-end',
  Between: 'space-between',
  Around: 'space-around',
  Evenly: 'space-evenly',
} as const;
export type JustifyContent = ValueOf<typeof JustifyContent>;

export const Overflow = { Auto: 'auto', Hidden: 'hidden', Scroll: 'scroll', Visible: 'visible' } as const;
export type Overflow = ValueOf<typeof Overflow>;

/** Font sizes from large to small. Body text is `Size4`. */
export const FontSize = {
  Size1: 'font-size-1',
  Size2: 'font-size-2',
  Size3: 'font-size-3',
  Size4: 'font-size-4',
  Size5: 'font-size-5',
  Size6: 'font-size-6',
  Size7: 'font-size-7',
} as const;
export type FontSize = ValueOf<typeof FontSize>;

/**
 * CSS knows `normal` and `bold` as weights, but not `medium` or `semibold`.
 */
export const FontWeight = { Normal: 'normal', Medium: 'medium', Semibold: 'semibold', Bold: 'bold' } as const;
export type FontWeight = ValueOf<typeof FontWeight>;

export const LineHeight = { Body: 'body', Heading: 'heading' } as const;
export type LineHeight = ValueOf<typeof LineHeight>;

/**
 * `Start` and `End` follow the text direction, while `Left` and `Right` stay put in right-to-left
 * text. `Start` is `'start'` here, not the `'flex-start'` of the flex constants.
 */
export const TextAlign = {
  Start: 'start',
  End: 'end',
  Left: 'left',
  Center: 'center',
  Right: 'right',
  Justify: 'justify',
  MatchParent: 'match-parent',
} as const;
export type TextAlign = ValueOf<typeof TextAlign>;

export const TextTransform = {
  None: 'none',
  Uppercase: 'uppercase',
  Lowercase: 'lowercase',
  Capitalize: 'capitalize',
} as const;
export type TextTransform = ValueOf<typeof TextTransform>;

/**
 * In CSS this affects inline and table-cell boxes; it doesn't move flex items.
 */
export const VerticalAlign = {
  Top: 'top',
  Middle: 'middle',
  Bottom: 'bottom',
  TextTop: 'text-top',
  TextBottom: 'text-bottom',
  Baseline: 'baseline',
} as const;
export type VerticalAlign = ValueOf<typeof VerticalAlign>;

/**
 * Apart from `inherit`, these are roles in the theme and not CSS colors.
 */
export const Color = {
  Inherit: 'inherit',
  Base: 'base',
  Alt: 'alt',
  Alt2: 'alt-2',
  Link: 'link',
  Overlay: 'overlay',
  OverlayAlt: 'overlay-alt',
  Alert: 'alert',
  Error: 'error',
  Info: 'info',
  Success: 'success',
  Warn: 'warn',
  Live: 'live',
} as const;
export type Color = ValueOf<typeof Color>;

/**
 * Shares strings such as `'base'` and `'alt-2'` with `Color`. The types compare by value, so the
 * compiler accepts `Color.Base` as a background.
 */
export const Background = {
  Inherit: 'inherit',
  Body: 'body',
  Base: 'base',
  Alt: 'alt',
  Alt2: 'alt-2',
  Float: 'float',
  Overlay: 'overlay',
  Accent: 'accent',
  AccentAlt: 'accent-alt',
  AccentAlt2: 'accent-alt-2',
} as const;
export type Background = ValueOf<typeof Background>;

/**
 * The key `XLarge` stands for `'extra-large'`, so a value can't be derived by lowercasing its key.
 */
export const BorderRadius = {
  None: 'none',
  Small: 'small',
  Medium: 'medium',
  Large: 'large',
  XLarge: 'extra-large',
  Rounded: 'rounded',
} as const;
export type BorderRadius = ValueOf<typeof BorderRadius>;
