import { createContext, type ReactNode, useContext } from 'react';
import {
  Platform,
  StyleSheet,
  Text,
  type TextProps,
  type TextStyle,
  useWindowDimensions,
} from 'react-native';
import {
  type ColorName,
  type ColorRole,
  commonColors,
  createThemeStyles,
  resolveColorOverride,
  resolveTextShadow,
  type TextShadowName,
  type Theme,
  useTheme,
} from '../theme';

/** The largest factor by which the phone's font size setting enlarges text. */
export const MAX_FONT_SIZE_MULTIPLIER = 1.5;

/**
 * The factor by which text is enlarged, for widths and heights that must grow with it. The phone's own factor can be
 * twice as large.
 */
export const useTextScale = (): number => Math.min(useWindowDimensions().fontScale, MAX_FONT_SIZE_MULTIPLIER);

const COLORS = {
  base: 'textBase',
  alt: 'textAlt',
  'alt-2': 'textAlt2',
  overlay: 'textOverlay',
  'overlay-alt': 'textOverlayAlt',
  link: 'textLink',
  success: 'textSuccess',
  warning: 'textWarn',
  error: 'textError',
} as const satisfies Record<string, ColorRole>;

type Family = 'body' | 'heading';

/** Android cuts off what rises above a text's box, such as Thai tone marks. This makes room for them, and moves nothing. */
export const MARK_ROOM = Platform.OS === 'android' ? { paddingTop: 4, marginTop: -4 } : undefined;

const TYPES = {
  caption: { size: 'small', lineHeight: 16, family: 'body' },
  body: { size: 'base', lineHeight: 20, family: 'body' },
  title: { size: 'title', lineHeight: 26, family: 'heading' },
  heading: { size: 'heading', lineHeight: 30, family: 'heading' },
} as const satisfies Record<string, { size: keyof Theme['fontSize']; lineHeight: number; family: Family }>;

const FONTS = {
  body: { plain: 'bodyRegular', bold: 'bodySemibold' },
  heading: { plain: 'headingMedium', bold: 'headingBold' },
} as const;

export interface CoreTextProps
  extends Pick<
    TextProps,
    | 'accessibilityRole'
    | 'accessibilityLabel'
    | 'maxFontSizeMultiplier'
    | 'adjustsFontSizeToFit'
    | 'minimumFontScale'
    | 'numberOfLines'
    | 'onTextLayout'
    | 'selectable'
    | 'testID'
  > {
  children?: ReactNode;
  type?: keyof typeof TYPES;
  color?: keyof typeof COLORS;
  /** A colour that overrides `color`; an unknown name is ignored. */
  colorOverride?: ColorName;
  bold?: boolean;
  muted?: boolean;
  italic?: boolean;
  family?: Family;
  transform?: 'uppercase';
  tabularNums?: boolean;
  overMediaShadow?: boolean;
  textShadow?: TextShadowName;
  textAlign?: TextStyle['textAlign'];
}

/** The family of the text around a span; none for a text that stands alone. */
const EnclosingFamily = createContext<Family | undefined>(undefined);

function buildStyle(theme: Theme, props: CoreTextProps, enclosing: Family | undefined): TextStyle {
  const type = props.type ?? (enclosing ? undefined : 'body');
  const step = type && TYPES[type];
  const family = props.family ?? step?.family ?? enclosing ?? 'body';
  // A span inherits whatever it doesn't set.
  const setsFont = step || props.family || props.bold;
  const color = props.color ?? (props.muted ? 'alt-2' : enclosing ? undefined : 'base');
  const override = resolveColorOverride(theme, props.colorOverride);
  const style: TextStyle = {
    ...(setsFont && { fontFamily: theme.fontFamily[FONTS[family][props.bold ? 'bold' : 'plain']] }),
    ...(step && { fontSize: theme.fontSize[step.size], lineHeight: step.lineHeight }),
    ...(!enclosing && step && family === 'heading' && MARK_ROOM),
    ...(color && { color: theme.colors[COLORS[color]] }),
    ...(props.italic && { fontStyle: 'italic' }),
    ...(props.transform && { textTransform: props.transform }),
    ...(props.tabularNums && { fontVariant: ['tabular-nums'] }),
    ...(props.textAlign && { textAlign: props.textAlign }),
    ...(props.overMediaShadow && theme.textShadow.overMedia),
    ...resolveTextShadow(theme, props.textShadow),
    ...(override && { color: override }),
  };
  return StyleSheet.create({ style }).style;
}

const rank = (names: readonly string[]) => new Map(names.map((name, at) => [name, at + 1]));
const digit = (ranks: Map<string, number>, name: string | undefined) => (name && ranks.get(name)) || 0;
const TYPE_RANKS = rank(Object.keys(TYPES));
const COLOR_RANKS = rank(Object.keys(COLORS));
const ALIGN_RANKS = rank(['auto', 'left', 'right', 'center', 'justify']);
const FAMILY_RANKS = rank(['body', 'heading']);

const cacheOf = createThemeStyles((theme) => ({
  styles: new Map<number, TextStyle>(),
  overrides: rank([...Object.keys(theme.colors), ...Object.keys(commonColors)]),
  shadows: rank(Object.keys(theme.textShadow)),
}));

/**
 * Returns the cached style for a text's props. Hot path (several texts per chat line): the props are packed
 * into one numeric key, so that a cache hit allocates nothing.
 */
function styleOf(theme: Theme, props: CoreTextProps, enclosing: Family | undefined): TextStyle {
  const { styles, overrides, shadows } = cacheOf(theme);
  let look = digit(overrides, props.colorOverride);
  look = look * 8 + digit(shadows, props.textShadow);
  look = look * 8 + digit(TYPE_RANKS, props.type);
  look = look * 16 + digit(COLOR_RANKS, props.color);
  look = look * 8 + digit(ALIGN_RANKS, props.textAlign);
  look = look * 4 + digit(FAMILY_RANKS, props.family);
  look = look * 4 + digit(FAMILY_RANKS, enclosing);
  look = look * 2 + (props.bold ? 1 : 0);
  look = look * 2 + (props.muted ? 1 : 0);
  look = look * 2 + (props.italic ? 1 : 0);
  look = look * 2 + (props.transform ? 1 : 0);
  look = look * 2 + (props.tabularNums ? 1 : 0);
  look = look * 2 + (props.overMediaShadow ? 1 : 0);
  let style = styles.get(look);
  if (!style) {
    style = buildStyle(theme, props, enclosing);
    styles.set(look, style);
  }
  return style;
}

/** The design system's text. Nested in another `CoreText`, it inherits the props it doesn't set. */
export function CoreText(props: CoreTextProps) {
  const { children, type, family } = props;
  const theme = useTheme();
  const enclosing = useContext(EnclosingFamily);
  const text = (
    <Text
      style={styleOf(theme, props, enclosing)}
      maxFontSizeMultiplier={props.maxFontSizeMultiplier ?? MAX_FONT_SIZE_MULTIPLIER}
      numberOfLines={props.numberOfLines}
      accessibilityRole={props.accessibilityRole}
      accessibilityLabel={props.accessibilityLabel}
      adjustsFontSizeToFit={props.adjustsFontSizeToFit}
      minimumFontScale={props.minimumFontScale}
      onTextLayout={props.onTextLayout}
      selectable={props.selectable}
      testID={props.testID}
    >
      {children}
    </Text>
  );
  // Plain children contain no spans, so skip the provider.
  if (typeof children !== 'object' || children === null) return text;
  const own = family ?? (type ? TYPES[type].family : (enclosing ?? 'body'));
  return <EnclosingFamily.Provider value={own}>{text}</EnclosingFamily.Provider>;
}
