/*
 * Turns styling props into inline CSS. `RULES` has one function for each layout prop, and `ruleOf`
 * finds it by name, which also decides what counts as a layout prop. `resolveLayoutProps` runs
 * those functions on one shared style object, in the order of the props. `splitLayoutProps` only
 * sorts the props into two objects, for a caller that resolves them later.
 */
import type { CSSProperties } from 'react';
import { colorToken, toCssLength, token } from '../theme';
import type {
  AlignItems,
  Background,
  BorderRadius,
  Color,
  Display,
  FlexDirection,
  FlexWrap,
  FontSize,
  FontWeight,
  JustifyContent,
  LineHeight,
  Overflow,
  Position,
  TextAlign,
  VerticalAlign,
  ZIndex,
} from './enums';

/** A number of spacing units (8 px each), or a CSS length. */
export type Space = number | string;
/**
 * One value for all four sides, or values by side, where `x` covers left and right and `y` covers
 * top and bottom.
 */
export type Spacing = Space | Partial<Record<'top' | 'bottom' | 'left' | 'right' | 'x' | 'y', Space>>;
/** A number of CSS pixels, or a CSS length. */
export type Length = number | string;
export type Elevation = 0 | 1 | 2 | 3 | 4 | 5;
/**
 * A named radius, or a number with its unit. `toRadius` tells them apart by the first character.
 */
type Radius = BorderRadius | `${number}${'px' | 'rem' | '%'}`;
type Corners = Partial<Record<'topLeft' | 'topRight' | 'bottomLeft' | 'bottomRight', Radius>>;

/** "Left" and "right" are those of a left-to-right page: they swap in a right-to-left one. */
export interface LayoutProps {
  display?: Display;
  position?: Position;
  /**
   * The four attach props only set an offset of 0, so they need a `position` other than static to
   * have an effect.
   */
  attachTop?: boolean;
  attachRight?: boolean;
  attachBottom?: boolean;
  attachLeft?: boolean;
  zIndex?: ZIndex;
  flexDirection?: FlexDirection;
  flexWrap?: FlexWrap;
  flexGrow?: number;
  flexShrink?: number;
  flexBasis?: Length;
  alignItems?: AlignItems;
  alignSelf?: AlignItems;
  justifyContent?: JustifyContent;
  gap?: Space;
  fullWidth?: boolean;
  fullHeight?: boolean;
  width?: Length;
  height?: Length;
  minWidth?: Length;
  minHeight?: Length;
  maxWidth?: Length;
  maxHeight?: Length;
  padding?: Spacing;
  margin?: Spacing;
  background?: Background;
  color?: Color;
  borderRadius?: Radius | Corners;
  border?: boolean;
  borderTop?: boolean;
  borderBottom?: boolean;
  elevation?: Elevation;
  fontSize?: FontSize;
  fontWeight?: FontWeight;
  lineHeight?: LineHeight;
  textAlign?: TextAlign;
  verticalAlign?: VerticalAlign;
  overflow?: Overflow;
  overflowX?: Overflow;
  overflowY?: Overflow;
  /**
   * With `inline-size` or `size`, the element becomes one that the container queries of its
   * descendants can measure.
   */
  containerType?: 'inline-size' | 'size' | 'normal';
}

/** An element's own props with the layout props, which win where both have a name. */
export type WithLayoutProps<Props> = Omit<Props, keyof LayoutProps> & LayoutProps;

const BORDER = `${token('border-width-default')} solid ${colorToken('color-border-base')}`;

/**
 * Clips the element to nothing but keeps it available to screen readers, which `display: none`
 * would not. React adds `px` to the bare numbers.
 */
const HIDDEN_ACCESSIBLY: CSSProperties = {
  position: 'absolute',
  width: 1,
  height: 1,
  margin: -1,
  overflow: 'hidden',
  clipPath: 'inset(50%)',
  whiteSpace: 'nowrap',
};

/**
 * The number 2 becomes `calc(var(--space-1) * 2)`. A string passes unchanged, so it needs its own
 * unit.
 */
const toSpace = (space: Space) =>
  typeof space === 'number' ? `calc(${token('space-1')} * ${space})` : space;

/**
 * `8px` starts with a digit and passes through, while `large` becomes
 * `var(--border-radius-large)`. Undefined stays undefined, and React then leaves that corner out.
 */
const toRadius = (radius: Radius | undefined) =>
  radius === undefined || /^[\d.]/.test(radius) ? radius : `var(--border-radius-${radius})`;

/**
 * Writes into the style it is given and returns nothing. `resolveLayoutProps` filters out
 * undefined before the call, so a rule needs no check for it.
 */
type Rule<Value> = (style: CSSProperties, value: Value) => void;

/**
 * Makes the rule for a single property. Without `convert` the value is stored as it is, so
 * `flexShrink: 0` stays the number 0.
 */
const set =
  <Value>(property: keyof CSSProperties, convert?: (value: Value) => string): Rule<Value> =>
  (style, value) => {
    (style as Record<string, unknown>)[property] = convert ? convert(value) : value;
  };

/**
 * False writes nothing: it neither undoes an earlier rule nor removes what a class declares.
 */
const setWhenTrue =
  (declarations: CSSProperties): Rule<boolean> =>
  (style, on) => {
    if (on) Object.assign(style, declarations);
  };

const setSpacing =
  (kind: 'padding' | 'margin'): Rule<Spacing> =>
  (style, spacing) => {
    if (typeof spacing !== 'object') {
      style[kind] = toSpace(spacing);
      return;
    }
    // A default applies only where the side is undefined, so a side wins over its axis, even with
    // 0: `{ x: 2, left: 0 }` gives 0 units on the left and 2 on the right.
    const { x, y, top = y, bottom = y, left = x, right = x } = spacing;
    // The checks keep unset sides out of the style, where a class can still decide them. Left and
    // right are written as inline start and end, which follow the text direction.
    if (top !== undefined) style[`${kind}Top`] = toSpace(top);
    if (bottom !== undefined) style[`${kind}Bottom`] = toSpace(bottom);
    if (left !== undefined) style[`${kind}InlineStart`] = toSpace(left);
    if (right !== undefined) style[`${kind}InlineEnd`] = toSpace(right);
  };

/**
 * The mapped type requires a rule for each layout prop. Without that, a prop added to
 * `LayoutProps` alone would compile and then end up among the element's attributes.
 */
const RULES: { [Name in keyof LayoutProps]-?: Rule<NonNullable<LayoutProps[Name]>> } = {
  display: (style, display) => {
    // `hide-accessible` is no CSS value but a name for the whole set above. A layout prop that
    // comes later, such as `position` or `margin`, overwrites its part of the set.
    if (display === 'hide-accessible') Object.assign(style, HIDDEN_ACCESSIBLY);
    else style.display = display;
  },
  position: set('position'),
  attachTop: setWhenTrue({ top: 0 }),
  attachRight: setWhenTrue({ insetInlineEnd: 0 }),
  attachBottom: setWhenTrue({ bottom: 0 }),
  attachLeft: setWhenTrue({ insetInlineStart: 0 }),
  zIndex: set('zIndex', (level) => token(`z-index-${level}`)),
  flexDirection: set('flexDirection'),
  flexWrap: set('flexWrap'),
  flexGrow: set('flexGrow'),
  flexShrink: set('flexShrink'),
  flexBasis: set<Length>('flexBasis', toCssLength),
  alignItems: set('alignItems'),
  alignSelf: set('alignSelf'),
  justifyContent: set('justifyContent'),
  gap: set('gap', toSpace),
  fullWidth: setWhenTrue({ width: '100%' }),
  fullHeight: setWhenTrue({ height: '100%' }),
  width: set<Length>('width', toCssLength),
  height: set<Length>('height', toCssLength),
  minWidth: set<Length>('minWidth', toCssLength),
  minHeight: set<Length>('minHeight', toCssLength),
  maxWidth: set<Length>('maxWidth', toCssLength),
  maxHeight: set<Length>('maxHeight', toCssLength),
  padding: setSpacing('padding'),
  margin: setSpacing('margin'),
  background: set('backgroundColor', (name) =>
    name === 'inherit' ? name : colorToken(`color-background-${name}`),
  ),
  color: set('color', (name) => (name === 'inherit' ? name : colorToken(`color-text-${name}`))),
  borderRadius: (style, radius) => {
    if (typeof radius === 'string') {
      style.borderRadius = toRadius(radius);
      return;
    }
    // In the logical names the block side comes first and the inline side second, so `topRight` is
    // `StartEnd`.
    style.borderStartStartRadius = toRadius(radius.topLeft);
    style.borderStartEndRadius = toRadius(radius.topRight);
    style.borderEndStartRadius = toRadius(radius.bottomLeft);
    style.borderEndEndRadius = toRadius(radius.bottomRight);
  },
  border: setWhenTrue({ border: BORDER }),
  borderTop: setWhenTrue({ borderTop: BORDER }),
  borderBottom: setWhenTrue({ borderBottom: BORDER }),
  elevation: set('boxShadow', (level) => token(`shadow-elevation-${level}`)),
  fontSize: set('fontSize', token),
  fontWeight: set('fontWeight', (weight) => token(`font-weight-${weight}`)),
  lineHeight: set('lineHeight', (height) => token(`line-height-${height}`)),
  textAlign: set('textAlign'),
  verticalAlign: set('verticalAlign'),
  overflow: set('overflow'),
  overflowX: set('overflowX'),
  overflowY: set('overflowY'),
  containerType: set('containerType'),
};

// A map, since a prop named like a member of `Object.prototype` must not count as a layout prop.
const ruleOf = new Map(Object.entries(RULES) as [string, Rule<unknown>][]);

/** Turns the layout props among `props` into an inline style, in one pass. Where two set one property, the later wins. */
export function resolveLayoutProps<Props extends LayoutProps>(
  props: Props,
): [style: CSSProperties, rest: Omit<Props, keyof LayoutProps>] {
  // A new object for each call, so callers may write into it, as `LayoutBox` does when it assigns
  // `style` over it.
  const style: CSSProperties = {};
  const rest: Record<string, unknown> = {};
  // The loop follows the order in which the props were given: `fullWidth` and then `width: 72`
  // ends at `7.2rem`, the reverse at `100%`.
  for (const name in props) {
    const rule = ruleOf.get(name);
    const value = props[name];
    // An undefined layout prop is dropped altogether, while an undefined prop of another kind
    // still goes to `rest`.
    if (!rule) rest[name] = value;
    else if (value !== undefined) rule(style, value);
  }
  return [style, rest as Omit<Props, keyof LayoutProps>];
}

/** Separates the layout props from the others, for a component that gives them to different elements. */
export function splitLayoutProps<Props extends LayoutProps>(
  props: Props,
): [layout: LayoutProps, rest: Omit<Props, keyof LayoutProps>] {
  const layout: Record<string, unknown> = {};
  const rest: Record<string, unknown> = {};
  // Undefined values are kept here, and so is the order of the props, so resolving `layout` later
  // gives the same style as resolving `props` at once.
  for (const name in props) (ruleOf.has(name) ? layout : rest)[name] = props[name];
  return [layout, rest as Omit<Props, keyof LayoutProps>];
}
