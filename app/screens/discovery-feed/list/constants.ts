/** Times of the feed's lists, in milliseconds. */
export const FREE_SCROLL_LOADING_SPINNER_DELAY_MS = 400;
/** How long after its last scroll event a list counts as still. A page then snaps, and the chips settle. */
export const CHIPS_SETTLE_VETO_MS = 150;
/** How long a resized list may take to reach its card. */
export const RESIZE_MS = 3000;
/** How long after a screen reader's jump no other card becomes the active one. */
export const A11Y_JUMP_DISARM_MS = 500;
/** How much is rendered above and below the viewport, in viewport heights. */
export const FREE_SCROLL_DRAW_AHEAD = 2;
export const PAGED_DRAW_AHEAD = 1;
/** The assumed height of a row that hasn't been measured, in points. */
export const ESTIMATED_ROW_HEIGHT = 370;
