/** Times of the feed's lists, in milliseconds. */
export const FREE_SCROLL_LOADING_SPINNER_DELAY_MS = 400;
/** After so long without a scroll event a page that stands askew is brought in line. */
export const PAGED_SNAP_IDLE_MS = 120;
export const CHIPS_SETTLE_VETO_MS = 150;
/** For so long after a jump no other card becomes the active one. */
export const A11Y_JUMP_DISARM_MS = 500;
/** Rendered before and behind the visible part, in heights of the list. */
export const FREE_SCROLL_DRAW_AHEAD = 2;
export const PAGED_DRAW_AHEAD = 1;
