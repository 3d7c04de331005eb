/*
 * Pairs a raw glyph with its themed wrapper for each navigation icon. The raw form takes svg props
 * as they are, for a place that sets its own width and fill, while the wrapper adds a default size
 * of 20, colour names and a title. Both are created at load, raw first, because the wrapper takes
 * the raw component as its argument.
 */
import { rawIcon, withIcon } from './icon';
import * as paths from './paths';

// Navigation icons.

export const RawIconAccount = rawIcon('RawIconAccount', paths.ACCOUNT);
export const IconAccount = withIcon(RawIconAccount);

/**
 * The path comes from `paths`, so other glyphs can draw the same shape under another display name.
 */
export const RawIconBrowse = rawIcon('RawIconBrowse', paths.BROWSE);
export const IconBrowse = withIcon(RawIconBrowse);

/**
 * The subpaths depend on their order. The stick starts at (8.5, 8), the plus sign 7 to its right,
 * and the stick's hole 7 back and 2 down, at (8.5, 10). A shape inserted between them would shift
 * those that follow.
 */
export const RawIconController = rawIcon(
  'RawIconController',
  'M17 4c.76 0 1.4.43 1.86.89.48.47.92 1.1 1.31 1.81a21 21 0 0 1 1.93 5.06c.45 1.8.7 3.68.54 5.16S21.7 20 20 20c-1.48 0-2.65-.76-3.61-1.53l-.36-.29-.49-.41-.44-.37c-1.02-.83-1.92-1.4-3.1-1.4-1.17 0-2.08.57-3.1 1.4l-.44.36-.5.42-.35.29C6.65 19.24 5.48 20 4 20c-1.71 0-2.48-1.6-2.63-3.08-.16-1.48.09-3.36.54-5.16A21 21 0 0 1 3.83 6.7c.4-.7.83-1.34 1.31-1.81C5.61 4.43 6.24 4 7 4c.52 0 1.02.12 1.51.27l.6.18.29.09c.87.25 1.75.46 2.6.46s1.74-.21 2.6-.46l.89-.27c.5-.15 1-.27 1.51-.27m0 2c-.38 0-.78.12-1.17.24l-.46.15-.22.07c-.88.25-2 .54-3.15.54s-2.26-.29-3.15-.54l-.22-.07-.46-.15A4 4 0 0 0 7 6c-.42.08-.8.59-1.08 1.06l-.15.27-.2.35a19 19 0 0 0-1.72 4.56 15 15 0 0 0-.52 4.21l.03.3.02.17.03.21c.07.4.22.87.59.87.81 0 1.49-.4 2.33-1.07l.4-.33.77-.64.34-.28A6.6 6.6 0 0 1 12 14c1.77 0 3.1.84 4.16 1.68l.35.28.75.64.4.33C18.52 17.6 19.2 18 20 18c.34 0 .5-.39.57-.76l.04-.22.04-.31c.12-1.15-.07-2.77-.5-4.47A20 20 0 0 0 18.6 8l-.36-.66-.15-.27c-.29-.47-.66-.98-1.08-1.06M8.5 8a2.5 2.5 0 1 1 0 5 2.5 2.5 0 0 1 0-5m7 0a1 1 0 0 1 1 .88v.62h.5a1 1 0 0 1 .12 2h-.62v.5a1 1 0 0 1-2 .12v-.62H14a1 1 0 0 1-.12-2h.62V9a1 1 0 0 1 1-1m-7 2a.5.5 0 1 0 0 1 .5.5 0 0 0 0-1',
);
export const IconController = withIcon(RawIconController);

/**
 * The circles of radius 10 and 8 leave a ring. The eyes and mouth lie inside the inner circle, so
 * a third outline fills them again.
 */
export const RawIconEmoticonsAll = rawIcon(
  'RawIconEmoticonsAll',
  'M12 2a10 10 0 1 1 0 20 10 10 0 0 1 0-20m0 2a8 8 0 1 0 0 16 8 8 0 0 0 0-16m2.8 9.86a1 1 0 1 1 1.4 1.42A6 6 0 0 1 12 17a6 6 0 0 1-4.2-1.71 1 1 0 0 1 1.4-1.43A4 4 0 0 0 12 15c1.09 0 2.08-.43 2.8-1.14M8.5 8a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3m7 0a1.5 1.5 0 1 1 0 3 1.5 1.5 0 0 1 0-3',
);
export const IconEmoticonsAll = withIcon(RawIconEmoticonsAll);

/**
 * The inner edge is written before the outer one. Even-odd filling counts the outlines around a
 * point, so their order makes no difference, and the piece comes out hollow.
 */
export const RawIconExtensions = rawIcon(
  'RawIconExtensions',
  'M10.5 4a1.47 1.47 0 0 0-1.32 2.13l.17.33A1.07 1.07 0 0 1 8.39 8H5a1 1 0 0 0-1 1v1.2a3.31 3.31 0 1 1 0 6.6V19a1 1 0 0 0 1 1h2.2a3.31 3.31 0 1 1 6.6 0H15a1 1 0 0 0 1-1v-3.39c0-.8.84-1.31 1.55-.96l.32.17a1.47 1.47 0 1 0 0-2.64l-.32.17a1.07 1.07 0 0 1-1.55-.96V9a1 1 0 0 0-1-1h-2.39c-.8 0-1.31-.83-.96-1.54l.17-.33A1.47 1.47 0 0 0 10.5 4M7.06 6a3.48 3.48 0 1 1 6.88 0H15a3 3 0 0 1 3 3v1.06a3.48 3.48 0 1 1 0 6.88V19a3 3 0 0 1-3 3h-2.4a1.06 1.06 0 0 1-.98-1.48l.08-.2a1.3 1.3 0 1 0-2.4 0l.08.2c.3.7-.21 1.48-.97 1.48H5a3 3 0 0 1-3-3v-3.4c0-.77.78-1.28 1.48-.98l.2.08a1.3 1.3 0 1 0 0-2.4l-.2.08c-.7.3-1.48-.21-1.48-.97V9a3 3 0 0 1 3-3z',
);
export const IconExtensions = withIcon(RawIconExtensions);

export const RawIconNavChannels = rawIcon('RawIconNavChannels', paths.NAV_CHANNELS);
export const IconNavChannels = withIcon(RawIconNavChannels);

/**
 * The three bars end at y 16, two units above the axis at y 18, and their tops are at y 11, 6 and
 * 9. Each bar's start is relative to the one before it, so moving the first moves the others.
 */
export const RawIconNavDashboard = rawIcon(
  'RawIconNavDashboard',
  'M5 5a1 1 0 0 0-2 0v14a1 1 0 0 0 1 1h16a1 1 0 1 0 0-2H5zm4 7a1 1 0 1 0-2 0v3a1 1 0 1 0 2 0zm3-6a1 1 0 0 1 1 1v8a1 1 0 1 1-2 0V7a1 1 0 0 1 1-1m5 4a1 1 0 1 0-2 0v5a1 1 0 1 0 2 0z',
);
export const IconNavDashboard = withIcon(RawIconNavDashboard);

// Filled: the hollow heart is on buttons that follow.
export const RawIconNavFollowing = rawIcon('RawIconNavFollowing', paths.HEART);
/**
 * A test holds this heart's path to be different from that of `IconFollowHollow`, so the two must
 * not come to share path data.
 */
export const IconNavFollowing = withIcon(RawIconNavFollowing);

export const RawIconNavSearch = rawIcon('RawIconNavSearch', paths.NAV_SEARCH);
export const IconNavSearch = withIcon(RawIconNavSearch);

/**
 * The gear is hollow between its two outlines. The hub's circles of radius 4 and 2 share the
 * centre (12, 12) and leave a ring 2 units thick.
 */
export const RawIconNavSettings = rawIcon(
  'RawIconNavSettings',
  'M14.04 2.8c.37-.26.89-.38 1.4-.2a10 10 0 0 1 2.98 1.73c.41.35.57.86.52 1.31q-.11 1.15.42 2.11.49.84 1.4 1.3l.22.12c.41.18.78.57.87 1.11a10 10 0 0 1 0 3.44 1.5 1.5 0 0 1-.75 1.05l-.12.06q-1.06.48-1.62 1.42-.54.96-.42 2.1c.05.46-.1.97-.52 1.32a10 10 0 0 1-2.98 1.72 1.5 1.5 0 0 1-1.4-.2q-.94-.68-2.04-.69c-1.1-.01-1.42.25-2.03.7a1.5 1.5 0 0 1-1.4.2 10 10 0 0 1-2.99-1.73 1.5 1.5 0 0 1-.52-1.31 3.5 3.5 0 0 0-.42-2.11 3.4 3.4 0 0 0-1.4-1.3l-.22-.12a1.5 1.5 0 0 1-.87-1.11 10 10 0 0 1 0-3.44c.08-.48.39-.85.75-1.05l.12-.06a3.5 3.5 0 0 0 1.62-1.42q.54-.96.42-2.1a1.5 1.5 0 0 1 .52-1.32 10 10 0 0 1 2.98-1.72 1.5 1.5 0 0 1 1.4.2q.94.67 2.04.69c1.1.02 1.42-.25 2.04-.7m.95 1.78c-.86.57-1.88.92-2.99.92s-2.13-.35-3-.92A8 8 0 0 0 7.08 5.7a5.4 5.4 0 0 1-.7 3.05 5.4 5.4 0 0 1-2.3 2.13 8 8 0 0 0 0 2.24 5.4 5.4 0 0 1 2.3 2.13c.55.96.76 2.02.7 3.05A8 8 0 0 0 9 19.42c.86-.57 1.88-.92 2.99-.92s2.13.35 3 .92a8 8 0 0 0 1.93-1.12c-.06-1.03.15-2.1.7-3.05a5.4 5.4 0 0 1 2.3-2.13 8 8 0 0 0 0-2.24 5.4 5.4 0 0 1-2.3-2.13 5.4 5.4 0 0 1-.7-3.05A8 8 0 0 0 15 4.58M12 8a4 4 0 1 1 0 8 4 4 0 0 1 0-8m0 2a2 2 0 1 0 0 4 2 2 0 0 0 0-4',
);
export const IconNavSettings = withIcon(RawIconNavSettings);

/**
 * The screen is cut out of the body, and the button at x 11 to 13 lies within that hole, which
 * makes it solid.
 */
export const RawIconPhone = rawIcon(
  'RawIconPhone',
  'M17 2a2 2 0 0 1 2 1.85V20a2 2 0 0 1-1.85 2H7a2 2 0 0 1-2-1.85V4a2 2 0 0 1 1.85-2H7zm0 2H7v16h10zm-4.5 12a.5.5 0 0 1 .5.41v1.09a.5.5 0 0 1-.41.5H11.5a.5.5 0 0 1-.5-.41V16.5a.5.5 0 0 1 .41-.5h.09z',
);
export const IconPhone = withIcon(RawIconPhone);

export const RawIconStreaming = rawIcon('RawIconStreaming', paths.STREAMING);
export const IconStreaming = withIcon(RawIconStreaming);
