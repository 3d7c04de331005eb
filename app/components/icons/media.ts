/*
 * Builds glyphs when the module loads, nearly all as a pair: `rawIcon` turns path data into a bare
 * svg, and `withIcon` wraps that with a size, a theme colour and an optional title. The path data
 * is either written inline or taken from `paths`. A raw glyph must stand above its wrapper, since
 * `withIcon` is called at once and reads the glyph's display name then.
 */
import { rawIcon, withIcon } from './icon';
import * as paths from './paths';

// Icons of the player and chat.

export const RawIconCamera = rawIcon(
  'RawIconCamera',
  'M2 6a3 3 0 0 1 3-3h14a3 3 0 0 1 3 3v12a3 3 0 0 1-3 3H5a3 3 0 0 1-3-3zm3-1a1 1 0 0 0-1 1v12a1 1 0 0 0 1 1h14a1 1 0 0 0 1-1V6a1 1 0 0 0-1-1zm11 2a1 1 0 0 1 1-1h1a1 1 0 1 1 0 2h-1a1 1 0 0 1-1-1m-7 5a3 3 0 1 1 6 0 3 3 0 0 1-6 0m3-5a5 5 0 1 0 0 10 5 5 0 0 0 0-10',
);
/**
 * The wrapper's display name is the raw one without "Raw", here IconCamera, so the string passed
 * to `rawIcon` should match the constant.
 */
export const IconCamera = withIcon(RawIconCamera);

/**
 * `paths.CLIP` is an array, and `rawIcon` flattens its arguments, so arrays and plain strings can
 * be passed alike. Each string becomes a path element keyed by its own text, so one glyph must not
 * hold the same string twice.
 */
export const RawIconClip = rawIcon('RawIconClip', paths.CLIP);
export const IconClip = withIcon(RawIconClip);

export const RawIconDJ = rawIcon(
  'RawIconDJ',
  'M20 11.94A7.97 7.97 0 0 0 12 4c-4.42 0-8 3.56-8 7.94 0 1.2.15 1.96.33 2.52.12.37.41 0 .56-.13a2.5 2.5 0 0 1 3.47.05c1.42 1.41 2.73 3.37.92 5.17-.97.96-2.44 1.37-3.55.33a11.6 11.6 0 0 1-3.3-4.8c-.26-.8-.43-1.78-.43-3.14C2 6.44 6.48 2 12 2s10 4.45 10 9.94c0 1.37-.17 2.34-.43 3.14a11.6 11.6 0 0 1-3.3 4.8c-1.11 1.04-2.58.64-3.55-.33-1.8-1.8-.5-3.76.92-5.17a2.5 2.5 0 0 1 3.48-.05c.27.26.4.57.55.13.18-.56.33-1.33.33-2.52',
);
export const IconDJ = withIcon(RawIconDJ);

/**
 * Two arrows that point to opposite corners. Each is the other after half a turn about the centre:
 * the corner at x 3, y 21 answers the one at x 21, y 3. They don't touch, so even-odd filling
 * leaves both solid.
 */
export const RawIconFill = rawIcon(
  'RawIconFill',
  'M9.8 12.8a1 1 0 0 1 1.49 1.31l-.08.1L6.4 19H9a1 1 0 0 1 .12 2H4a1 1 0 0 1-1-.88V15a1 1 0 0 1 2-.12v2.71zM20 3a1 1 0 0 1 1 .88V9a1 1 0 0 1-2 .12V6.4l-4.8 4.8a1 1 0 0 1-1.49-1.32l.08-.1L17.6 5H15a1 1 0 0 1-.12-2H20',
);
export const IconFill = withIcon(RawIconFill);

export const RawIconFit = rawIcon('RawIconFit', paths.FIT);
export const IconFit = withIcon(RawIconFit);

export const RawIconGlyphLength = rawIcon('RawIconGlyphLength', paths.GLYPH_LENGTH);
export const IconGlyphLength = withIcon(RawIconGlyphLength);

export const RawIconGlyphViews = rawIcon('RawIconGlyphViews', paths.GLYPH_VIEWS);
export const IconGlyphViews = withIcon(RawIconGlyphViews);

export const RawIconLayout = rawIcon('RawIconLayout', paths.LAYOUT);
export const IconLayout = withIcon(RawIconLayout);

/**
 * After a closed bar the next move is relative to that bar's start, so the bars begin at y 18, 11
 * and 4. Changing the first y moves all three.
 */
export const RawIconList = rawIcon(
  'RawIconList',
  'M20 18a1 1 0 0 1 .12 2H4a1 1 0 0 1-.12-2H4zm0-7a1 1 0 1 1 0 2H4a1 1 0 1 1 0-2zm0-7a1 1 0 1 1 0 2H4a1 1 0 0 1 0-2z',
);
export const IconList = withIcon(RawIconList);

/**
 * The bar covers y 18 to 20, the same place as the lowest bar of `RawIconList`.
 */
export const RawIconListLineOne = rawIcon('RawIconListLineOne', 'M4 20a1 1 0 0 1 0-2h16a1 1 0 0 1 0 2z');
export const IconListLineOne = withIcon(RawIconListLineOne);

/**
 * The bars cover y 11 to 13 and 18 to 20. They match the lower two of `RawIconList`, so bars stay
 * in place when one of these glyphs replaces another.
 */
export const RawIconListLineTwo = rawIcon(
  'RawIconListLineTwo',
  'M4 13a1 1 0 0 1 0-2h16a1 1 0 0 1 0 2zm0 7a1 1 0 0 1 0-2h16a1 1 0 0 1 0 2z',
);
export const IconListLineTwo = withIcon(RawIconListLineTwo);

/**
 * Four nested outlines, filled by turns under the even-odd rule: the frame is solid, the screen is
 * a hole, the triangle's border is solid again and its middle is a hole. Removing one outline
 * inverts everything inside it.
 */
export const RawIconMediaVideo = rawIcon(
  'RawIconMediaVideo',
  'M20 3a2 2 0 0 1 2 1.85V19a2 2 0 0 1-1.85 2H4a2 2 0 0 1-2-1.85V5a2 2 0 0 1 1.85-2H4zm0 2H4v14h16zm-9.66 2.64.52.23.34.16.38.19.43.22.47.25.51.28.27.15.51.3.48.3.43.27.38.25.48.33.36.26.1.07a1.23 1.23 0 0 1 0 1.98l-.33.24-.44.3-.35.25-.4.26-.46.28-.5.3-.53.31-.51.28-.47.25-.43.22-.39.2-.62.28-.23.1a1.23 1.23 0 0 1-1.71-1l-.06-.56-.03-.37-.05-.66-.02-.51-.01-.56v-.3l-.01-.3v-.6l.02-.55.02-.5.03-.46.03-.4.08-.75a1.24 1.24 0 0 1 1.71-1m.61 2.5-.43-.2-.03.48-.03.55v.6l-.01.33v.33l.01.6.01.3.03.51.02.24.43-.22.49-.26.53-.3.29-.15.55-.33.49-.3.44-.29.2-.13-.41-.27-.47-.29-.8-.48-.29-.16-.53-.3z',
);
export const IconMediaVideo = withIcon(RawIconMediaVideo);

/**
 * The capsule's outer edge has a radius of 5 and its inner edge a radius of 3, about the same axis
 * at x 12. That leaves a wall 2 units thick.
 */
export const RawIconMic = rawIcon(
  'RawIconMic',
  'M19.07 12.01a1 1 0 0 1 .85 1.13 8 8 0 0 1-6.92 6.8V21a1 1 0 1 1-2 0v-1.06a8 8 0 0 1-6.92-6.8 1 1 0 0 1 1.98-.28 6 6 0 0 0 11.88 0 1 1 0 0 1 1.13-.85ZM12 2a5 5 0 0 1 5 5v5a5 5 0 0 1-10 0V7a5 5 0 0 1 5-5m0 2a3 3 0 0 0-3 3v5a3 3 0 1 0 6 0V7a3 3 0 0 0-3-3',
);
export const IconMic = withIcon(RawIconMic);

export const RawIconMiniPlayerPause = rawIcon('RawIconMiniPlayerPause', paths.MINI_PLAYER_PAUSE);
export const IconMiniPlayerPause = withIcon(RawIconMiniPlayerPause);

/**
 * Draws the same path as `RawIconPlay` and differs from it only in its display name, so an edit to
 * `paths.PLAY` changes both.
 */
export const RawIconMiniPlayerPlay = rawIcon('RawIconMiniPlayerPlay', paths.PLAY);
export const IconMiniPlayerPlay = withIcon(RawIconMiniPlayerPlay);

export const RawIconPlay = rawIcon('RawIconPlay', paths.PLAY);
export const IconPlay = withIcon(RawIconPlay);

/**
 * The bar starts with an absolute move and covers x 17 to 20, so reshaping the triangle before it
 * doesn't shift it.
 */
export const RawIconRadioNext = rawIcon(
  'RawIconRadioNext',
  'M3.57 5.87A1.33 1.33 0 0 1 5.42 4.8l.64.28.51.24.6.28.68.33.49.25.79.41.56.3.59.33.61.35.64.37.6.36.56.35.78.5.7.46.6.41.52.36.54.4.2.15c.71.54.71 1.6 0 2.13l-.43.32-.27.2-.66.46-.6.4-.44.3-.73.47-.81.5-.58.35-.62.36-.62.35-.6.33-.56.3-.53.29-.75.38-.68.33-.77.37-.74.33-.23.1a1.33 1.33 0 0 1-1.84-1.07l-.08-.7-.07-.77-.05-.69-.05-.78-.03-.57-.03-.6-.02-.64-.01-1.03v-.71l.01-1.03.03-.94.03-.6.03-.54.05-.75.06-.66.07-.72zM19 5a1 1 0 0 1 1 .88V18a1 1 0 0 1-.88 1H18a1 1 0 0 1-1-.88V6a1 1 0 0 1 .88-1H18z',
);
export const IconRadioNext = withIcon(RawIconRadioNext);

/**
 * The waves are centred on the mast's tip at (12, 10). Radii of 9 and 7 bound the outer pair and
 * radii of 5 and 3 the inner pair, so both are 2 units thick. Moving the tip means moving the
 * waves as well.
 */
export const RawIconRadioStation = rawIcon(
  'RawIconRadioStation',
  'M12 8.5a1.5 1.5 0 0 1 1.1 2.52l3.81 8.57a1 1 0 1 1-1.82.82L14.46 19H9.54l-.62 1.4a1 1 0 0 1-1.83-.8l3.8-8.58A1.5 1.5 0 0 1 12 8.5m0 4.96L10.43 17h3.14zM7.05 3.64a1 1 0 0 1 0 1.41A7 7 0 0 0 5 10c0 1.28.34 2.47.94 3.5a1 1 0 1 1-1.73 1A9 9 0 0 1 3 10a9 9 0 0 1 2.64-6.36 1 1 0 0 1 1.41 0m11.31 0A9 9 0 0 1 21 10a9 9 0 0 1-1.2 4.5 1 1 0 0 1-1.74-1A7 7 0 0 0 19 10a7 7 0 0 0-2.05-4.95 1 1 0 0 1 1.41-1.41M9.88 6.46a1 1 0 0 1 0 1.42A3 3 0 0 0 9 10q0 .71.3 1.3l.1.2a1 1 0 1 1-1.73 1A5 5 0 0 1 7 10a5 5 0 0 1 1.46-3.54 1 1 0 0 1 1.42 0m5.66 0A5 5 0 0 1 17 10a5 5 0 0 1-.67 2.5 1 1 0 0 1-1.78-.9l.05-.1A3 3 0 0 0 15 10a3 3 0 0 0-.88-2.12 1 1 0 0 1 1.42-1.42',
);
export const IconRadioStation = withIcon(RawIconRadioStation);

/**
 * The panes are holes at x 5 to 14 and 16 to 19, and what is left between them is the divider. The
 * arrow lies inside the left hole, so it is filled again.
 */
export const RawIconRightColumnOpen = rawIcon(
  'RawIconRightColumnOpen',
  'M19 3a2 2 0 0 1 2 2v14a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V5a2 2 0 0 1 2-2zm-5 2H5v14h9zm5 0h-3v14h3zM9.8 9.17a1 1 0 0 1 1.5 1.32l-.1.1L9.8 12l1.4 1.41a1 1 0 0 1-1.31 1.5l-.1-.08-2.12-2.12a1 1 0 0 1-.08-1.32l.08-.1z',
);
export const IconRightColumnOpen = withIcon(RawIconRightColumnOpen);

/**
 * The upright phone ends at y 10 and the lying one begins at y 11. An overlap would turn into a
 * hole.
 */
export const RawIconRotateDevice = rawIcon(
  'RawIconRotateDevice',
  'M3 5a2 2 0 0 1 2-2h6a2 2 0 0 1 2 2v4a1 1 0 1 1-2 0V5H5v4a1 1 0 0 1-2 0zm15.72-.24a1 1 0 0 1 1.15.81l.42 2.35a1.1 1.1 0 0 1-.7 1.23 1.1 1.1 0 0 1-1.34-.45l-.21-.33c-.6-.9-1.68-2.31-3.02-3.25a1 1 0 1 1 1.14-1.64c.72.5 1.36 1.1 1.91 1.7a1 1 0 0 1 .65-.42M3 19a2 2 0 0 0 2 2h14a2 2 0 0 0 2-2v-6a2 2 0 0 0-2-2H5a2 2 0 0 0-2 2zm2 0v-6h14v6z',
);
export const IconRotateDevice = withIcon(RawIconRotateDevice);

/**
 * The number is part of the path, so the glyph suits a skip of 10 only. Another step needs another
 * glyph.
 */
export const RawIconSkipBackwards10 = rawIcon(
  'RawIconSkipBackwards10',
  'M5.46 1a1 1 0 0 1 1 .7l.02.1.33 1.63a10 10 0 0 1 7.4-1.21A10 10 0 1 1 2 12a1 1 0 1 1 2 0 8 8 0 1 0 1.76-5.05A1 1 0 0 1 4 6.33L4 6.2l.5-4.33A1 1 0 0 1 5.47 1m4.01 6.62a1 1 0 0 1 .53.88v7a1 1 0 0 1-2 0v-5.13a1 1 0 0 1-1.05-1.7l1.5-1a1 1 0 0 1 1.02-.05M14 7.5a3 3 0 0 1 3 2.82v3.18a3 3 0 0 1-6 .18V10.5a3 3 0 0 1 3-3m0 2a1 1 0 0 0-1 .88v3.12a1 1 0 0 0 2 .12V10.5a1 1 0 0 0-1-1',
);
export const IconSkipBackwards10 = withIcon(RawIconSkipBackwards10);

/**
 * As with the 10, the digits are drawn in the path. The zero is an outer and an inner outline, and
 * the inner one becomes its hole.
 */
export const RawIconSkipForward30 = rawIcon(
  'RawIconSkipForward30',
  'M18.54 1a1 1 0 0 1 .93.77l.02.11.5 4.33a1 1 0 0 1-1.76.74A8 8 0 1 0 20 12a1 1 0 1 1 2 0A10 10 0 1 1 9.8 2.22a10 10 0 0 1 7.11 1.05l.28.16.33-1.63a1 1 0 0 1 1.02-.8M15 7.5a2.5 2.5 0 0 1 2.5 2.5v4a2.5 2.5 0 0 1-5 0v-4A2.5 2.5 0 0 1 15 7.5m-6.22 0a2.72 2.72 0 0 1 2.07 4.48 2.7 2.7 0 0 1-1.88 4.45H8.5a2.3 2.3 0 0 1-2.04-1.23l-.07-.16-.1-.22a1 1 0 0 1 1.8-.89l.05.1.09.23a.3.3 0 0 0 .2.17h.37a.7.7 0 0 0 .56-1.12l-.08-.08-.06-.06a.6.6 0 0 0-.34-.16l-.1-.01a1 1 0 0 1-.11-2h.12a.6.6 0 0 0 .32-.1l.07-.06.1-.1a.72.72 0 0 0-.4-1.23l-.1-.01H8.5a.3.3 0 0 0-.24.12l-.03.06-.1.22a1 1 0 0 1-1.88-.67l.04-.11.1-.22a2.3 2.3 0 0 1 1.94-1.4h.17zm6.22 2a.5.5 0 0 0-.5.5v4a.5.5 0 0 0 1 0v-4a.5.5 0 0 0-.5-.5',
);
export const IconSkipForward30 = withIcon(RawIconSkipForward30);

/**
 * The disc's outline runs in along x 14, round a circle of radius 4 and out again along x 16. The
 * slot and the middle are therefore outside the shape, and the dot of radius 2 placed there is
 * solid rather than cut out.
 */
export const RawIconSmalldj = rawIcon(
  'RawIconSmalldj',
  'M12 2q.83 0 1.61.13l.39.07v6.34a4 4 0 1 0 2 3.66V2.83A10 10 0 1 1 12 2m0 8a2 2 0 1 1 0 4 2 2 0 0 1 0-4',
);
export const IconSmalldj = withIcon(RawIconSmalldj);

/**
 * The needle and its hub are one outline. The last circle, of radius 1, cuts the hub of radius 3
 * into a ring.
 */
export const RawIconSpeedometer = rawIcon(
  'RawIconSpeedometer',
  'M12 2a10 10 0 0 1 6.84 2.7l.23.23A10 10 0 0 1 22 12 10 10 0 1 1 12 2m1 2.06V5a1 1 0 1 1-2 0v-.94a8 8 0 0 0-3.9 1.62l.66.66a1 1 0 1 1-1.42 1.42l-.66-.67A8 8 0 0 0 4.06 11H5a1 1 0 1 1 0 2h-.94a8 8 0 0 0 15.88 0H19a1 1 0 1 1 0-2h.94a8 8 0 0 0-1.62-3.9l-3.61 3.6a3 3 0 1 1-1.42-1.4l3.62-3.62A8 8 0 0 0 13 4.06M12 11a1 1 0 1 0 0 2 1 1 0 0 0 0-2',
);
export const IconSpeedometer = withIcon(RawIconSpeedometer);

export const RawIconTimer = rawIcon('RawIconTimer', paths.TIMER);
export const IconTimer = withIcon(RawIconTimer);

export const RawIconVolumeMax = rawIcon('RawIconVolumeMax', paths.VOLUME_MAX);
export const IconVolumeMax = withIcon(RawIconVolumeMax);

export const RawIconVolumeOff = rawIcon('RawIconVolumeOff', paths.VOLUME_OFF);
export const IconVolumeOff = withIcon(RawIconVolumeOff);

/**
 * Exported in its raw form, so whoever renders it passes the width, height and fill. Without a
 * size it is 24 by 24, and it takes no colour names or `title`.
 */
export const RawIconWebcam = rawIcon('RawIconWebcam', paths.WEBCAM);
