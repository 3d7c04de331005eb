import type { Device } from '../runtime/device';
import { DEFAULT_FAMILY, fonts, skia, systemFontsFor, weightOf } from './fonts';
import { type Run, runsOf } from './runs';
import type { NativeView, Point, Size } from './tree';

/** A line of a text, whose letters are given by their places in it. */
export interface Line {
  start: number;
  end: number;
  left: number;
  baseline: number;
}

export interface TextLayout extends Size {
  lines: Line[];
  /** Whether the last line ends in an ellipsis. */
  isTruncated: boolean;
  /** Where the inline views stand. One without room has no place. */
  places: (Point | undefined)[];
}

/** A text that can be laid out in any width. */
export interface Paragraph {
  /** Whether the text as a whole is written from right to left. */
  startsRight: boolean;
  runs: Run[];
  inlineSizes: Size[];
  layOut(room: number): TextLayout;
}

const RIGHT_TO_LEFT = /^[^\p{L}\u200e]*[\p{Script=Arabic}\p{Script=Hebrew}\u200f]/u;

/** How a text is aligned, and how many lines it may have. */
function styleOf(view: NativeView, startsRight: boolean, { isRightToLeft }: Device) {
  const { numberOfLines, multiline, textAlign } = view.props;
  const { Center, Left, Right } = skia.TextAlign;
  const maxLines = view.isTextInput && !multiline ? 1 : Number(numberOfLines ?? 0);
  // In a right-to-left layout React Native swaps left and right.
  const side = (textAlign === 'right') === isRightToLeft ? Left : Right;
  return {
    textAlign: textAlign === 'center' ? Center : side,
    textDirection: startsRight ? skia.TextDirection.RTL : skia.TextDirection.LTR,
    ...(maxLines > 0 && { maxLines, ellipsis: '…' }),
  };
}

/** Breaks the runs into lines. Inline views stand on the baseline. */
function breakLines(runs: Run[], inlineSizes: Size[], style: ReturnType<typeof styleOf>, room: number) {
  const textStyle = { fontFamilies: [DEFAULT_FAMILY] };
  const builder = skia.ParagraphBuilder.MakeFromFontProvider(
    new skia.ParagraphStyle({ ...style, textStyle, applyRoundingHack: false }),
    fonts,
  );
  const sizes = inlineSizes.values();
  for (const { isView, text, family, fontSize, letterSpacing, hasTabularFigures } of runs) {
    if (isView) {
      const { width = 0, height = 0 } = sizes.next().value ?? {};
      const { AboveBaseline } = skia.PlaceholderAlignment;
      builder.addPlaceholder(width, height, AboveBaseline, skia.TextBaseline.Alphabetic, 0);
      continue;
    }
    const runStyle = new skia.TextStyle({
      fontFamilies: [family, ...systemFontsFor(text)],
      fontSize,
      letterSpacing,
      fontFeatures: hasTabularFigures ? [{ name: 'tnum', value: 1 }] : [],
      fontVariations: [{ axis: 'wght', value: weightOf(family) }],
    });
    builder.pushStyle(runStyle);
    builder.addText(text);
    builder.pop();
  }
  const paragraph = builder.build();
  // In endless room, lines at its right end have no place.
  paragraph.layout(Math.min(room, 10_000));
  const broken = {
    lines: paragraph.getLineMetrics(),
    isTruncated: paragraph.didExceedMaxLines(),
    unwrappedWidth: paragraph.getMaxIntrinsicWidth(),
    inlineBoxes: paragraph.getRectsForPlaceholders().map(({ rect }) => rect),
  };
  paragraph.delete();
  builder.delete();
  return broken;
}

/**
 * How far the baseline is below the top of a line whose height the text sets: the letters are centred in it. If they are
 * higher, iOS takes all that is missing from above.
 */
function baselineIn(lineHeight: number, ascent: number, descent: number, platform: Device['platform']) {
  const leading = lineHeight - ascent - descent;
  return ascent + (platform === 'ios' && leading < 0 ? leading : leading / 2);
}

const layouts = new Map<string, TextLayout>();
const MOST_LAYOUTS = 50_000;

/** Prepares a text for being laid out, by React Native's rules for the platform. */
export function createParagraph(view: NativeView, inlineSizes: Size[], device: Device): Paragraph {
  const { platform, window } = device;
  const runs = runsOf(view, window.fontScale);
  const startsRight = RIGHT_TO_LEFT.test(runs.map(({ text }) => text).join(''));
  const toPixels = (points: number) => Math.ceil(points * window.scale - 0.01) / window.scale;
  const lineHeight = toPixels(Math.max(0, ...runs.map((run) => run.lineHeight)));
  // On iOS an inline view doesn't move the text of a line whose height is given.
  const movesText = platform === 'android' || lineHeight === 0;
  const shownSizes = movesText ? inlineSizes : inlineSizes.map(({ width }) => ({ width, height: 0 }));

  function layOut(room: number): TextLayout {
    // The text has been measured to whole pixels, and its box may miss one.
    const broken = breakLines(runs, shownSizes, styleOf(view, startsRight, device), room + 1 / window.scale);
    let height = 0;
    const lines = broken.lines.map(({ startIndex, endExcludingWhitespaces, left, ascent, descent }) => {
      const baseline = height + (lineHeight ? baselineIn(lineHeight, ascent, descent, platform) : ascent);
      height += lineHeight || toPixels(ascent + descent);
      return { start: startIndex, end: endExcludingWhitespaces, left, baseline };
    });
    const places = inlineSizes.map((size, at) => {
      const [x = 0, , , bottom = 0] = broken.inlineBoxes[at] ?? [];
      const line = lines[broken.lines.findIndex(({ baseline }) => Math.abs(baseline - bottom) < 0.1)];
      return line && { x, y: line.baseline - size.height };
    });
    const width = Math.min(toPixels(broken.unwrappedWidth), room);
    return { width, height, lines, isTruncated: broken.isTruncated, places };
  }

  const { numberOfLines, multiline, textAlign } = view.props;
  const settings = [platform, device.isRightToLeft, numberOfLines, multiline, textAlign];
  const key = JSON.stringify([settings, runs, inlineSizes]);
  return {
    startsRight,
    runs,
    inlineSizes,
    layOut(room) {
      const known = layouts.get(key + room);
      if (known) return known;
      if (layouts.size > MOST_LAYOUTS) layouts.clear();
      const layout = layOut(room);
      layouts.set(key + room, layout);
      return layout;
    },
  };
}
