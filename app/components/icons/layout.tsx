/*
 * Makes the glyphs of the layout controls in two ways. Filled shapes go through `rawIcon`, while
 * the two phone outlines go through `phoneIcon`, which strokes lines instead. Both give a
 * `RawIcon`, so `withIcon` can wrap either.
 */
import Svg, { Path, Rect } from 'react-native-svg';
import { IconShareAlternate } from './arrows';
import { type RawIcon, rawIcon, withIcon } from './icon';

// The controls of the theatre's layout.

/** The share sign of the phone's platform. */
export const IconPlatformShare = IconShareAlternate;

/**
 * The arcs start at y 10.16, 13.84 and 17.52, because each relative move adds 3.68 to where the
 * last arc ended.
 */
export const RawIconCast = rawIcon(
  'RawIconCast',
  'M1.88 10.16V12c4.57 0 8.28 3.7 8.28 8.28H12c0-5.6-4.54-10.12-10.12-10.12m0 3.68v1.84a4.6 4.6 0 0 1 4.6 4.6h1.84a6.44 6.44 0 0 0-6.44-6.44m0 3.68v2.76h2.76a2.76 2.76 0 0 0-2.76-2.76m18.4-13.8H3.72c-1.02 0-1.84.82-1.84 1.84v2.76h1.84V5.56h16.56v12.88h-6.44v1.84h6.44c1.02 0 1.84-.82 1.84-1.84V5.56c0-1.02-.83-1.84-1.84-1.84',
);
export const IconCast = withIcon(RawIconCast);

/**
 * The slash is a path of its own. Even-odd filling works per path, so it can't cut a hole where it
 * crosses the bubble.
 */
export const RawIconHideChat = rawIcon(
  'RawIconHideChat',
  'M5.4 18A3.4 3.4 0 0 1 2 14.6V6.4q.02-1.11.63-1.97a1 1 0 0 0 .26.48l1.17 1.17A2 2 0 0 0 4 6.5v8c0 .83.67 1.5 1.5 1.5h8.49l2 2h-1.72l-1.57 2.77a.8.8 0 0 1-1.4 0L9.73 18zM8.51 3H18.6A3.4 3.4 0 0 1 22 6.4v8.2q0 .83-.36 1.53L20 14.49V6.5c0-.83-.67-1.5-1.5-1.5h-7.99z',
  'M2.5 3.9A1 1 0 0 1 3.9 2.5l17.2 17.2a1 1 0 0 1-1.41 1.41z',
);
export const IconHideChat = withIcon(RawIconHideChat);

/** The outline of a phone with one line across it. The colour of the lines is `fill`, like that of other glyphs. */
/* @__NO_SIDE_EFFECTS__ */
function phoneIcon(name: string, line: string): RawIcon {
  // `fill` is taken out for the strokes, and "none" comes after the spread so that the outline
  // stays hollow. At 24 pixels a line is 1.66667 × 24 / 20 = 2 pixels wide.
  const Glyph: RawIcon = ({ fill, ...props }) => (
    <Svg width={24} height={24} viewBox="0 0 20 20" {...props} fill="none">
      <Rect
        x={4.16667}
        y={1.66667}
        width={11.66667}
        height={16.66667}
        rx={2}
        stroke={fill}
        strokeWidth={1.66667}
        strokeLinejoin="round"
      />
      <Path d={line} stroke={fill} strokeWidth={1.66667} strokeLinecap="round" />
    </Svg>
  );
  Glyph.displayName = name;
  return Glyph;
}

/**
 * The line runs from the outline's left edge to its right one, 4.16667 + 11.66667.
 */
export const RawIconClassicSplitView = phoneIcon('RawIconClassicSplitView', 'M4.16667 8.33333H15.83333');
export const IconClassicSplitView = withIcon(RawIconClassicSplitView);

export const RawIconVerticalView = phoneIcon('RawIconVerticalView', 'M7.08333 14.16667H12.91667');
export const IconVerticalView = withIcon(RawIconVerticalView);
