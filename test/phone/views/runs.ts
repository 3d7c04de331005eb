import { appFonts, DEFAULT_FAMILY } from './fonts';
import type { NativeView, Props } from './tree';

/** A piece of text in one style, or the place of a view that stands in the text. */
export interface Run {
  text: string;
  /** Whether a view stands here. */
  isView: boolean;
  family: string;
  fontSize: number;
  /** 0 for the font's own. */
  lineHeight: number;
  letterSpacing: number;
  hasTabularFigures: boolean;
  color: unknown;
  decoration: unknown;
}

/** What a text inside a text takes over from the outer one. */
const INHERITED = [
  'allowFontScaling',
  'color',
  'fontFamily',
  'fontSize',
  'fontStyle',
  'fontVariant',
  'fontWeight',
  'letterSpacing',
  'lineHeight',
  'maxFontSizeMultiplier',
  'textDecorationLine',
  'textTransform',
];

const TRANSFORMS: Record<string, (text: string) => string> = {
  uppercase: (text) => text.toUpperCase(),
  lowercase: (text) => text.toLowerCase(),
  capitalize: (text) => text.replace(/(^|\s)\S/g, (letter) => letter.toUpperCase()),
};

function familyOf({ fontFamily, fontWeight, fontStyle }: Props): string {
  const isBold = fontWeight === 'bold' || Number(fontWeight) >= 600;
  const fallback = isBold ? 'Inter-SemiBold' : DEFAULT_FAMILY;
  const family = appFonts.has(String(fontFamily)) ? String(fontFamily) : fallback;
  const italic = `${family}_italic`;
  return fontStyle === 'italic' && appFonts.has(italic) ? italic : family;
}

/** The phone's text size enlarges fonts and line heights alike, up to the limit that a text sets. */
function scaleOf({ allowFontScaling, maxFontSizeMultiplier }: Props, fontScale: number): number {
  if (allowFontScaling === false) return 1;
  const limit = Number(maxFontSizeMultiplier);
  return limit >= 1 ? Math.min(fontScale, limit) : fontScale;
}

/** Stands for a view. */
const VIEW = '\uFFFC';

function createRun(text: string, props: Props, fontScale: number): Run {
  const scale = scaleOf(props, fontScale);
  return {
    text: TRANSFORMS[String(props.textTransform)]?.(text) ?? text,
    isView: text === VIEW,
    family: familyOf(props),
    fontSize: Number(props.fontSize ?? 14) * scale,
    lineHeight: Number(props.lineHeight ?? 0) * scale,
    letterSpacing: Number(props.letterSpacing ?? 0),
    hasTabularFigures: String(props.fontVariant).includes('tabular-nums'),
    color: props.color,
    decoration: props.textDecorationLine,
  };
}

/** What a text or a text field shows. */
export function runsOf(view: NativeView, fontScale: number, outer: Props = {}): Run[] {
  const own = view.props;
  const props = { ...outer };
  for (const name of INHERITED) if (own[name] !== undefined) props[name] = own[name];
  if (view.isTextInput) {
    const typed = own.text ?? own.value ?? own.defaultValue;
    const color = typed ? props.color : own.placeholderTextColor;
    return [createRun(String(typed || own.placeholder || ' '), { ...props, color }, fontScale)];
  }
  const runs = view.children.flatMap((child) => {
    if (child.isText) return runsOf(child, fontScale, props);
    return createRun(child.name === 'RCTRawText' ? child.text : VIEW, props, fontScale);
  });
  // An empty text is as high as a line.
  return runs.length > 0 ? runs : [createRun('', props, fontScale)];
}

/** The views that stand in a text, in their order. */
export const inlineViewsOf = (text: NativeView): NativeView[] =>
  text.children.flatMap((child) => {
    if (child.isText) return inlineViewsOf(child);
    return child.name === 'RCTRawText' ? [] : [child];
  });
