// Sizes in points, shared by the Corvale stage's chrome.

/** The minimum height of the top bar and of sheet headers. */
export const CORVALE_BAR_HEIGHT = 44;
export const CORVALE_TOP_OFFSET = 12;
/** The horizontal inset, which is added to the safe area on each side. */
export const CORVALE_H_INSET = 16;
export const CORVALE_DISCLOSURE_GAP = 16;
/** The distance from the top of the identity row to the space for chat. */
export const CORVALE_ROW_BOTTOM = 56;
export const CORVALE_AVATAR_SIZE = 32;
export const CORVALE_ROW_GAP = 8;
export const CORVALE_NAME_SIZE = 16;
export const CORVALE_STAT_PADDING_VERTICAL = 2;
export const CORVALE_LEADING_CONTROL_INSET = 48;
export const CORVALE_TRAILING_CONTROL_INSET = 128;
/** The cast button's width, which is added to the trailing control inset while there is one. */
export const CORVALE_CAST_BUTTON_WIDTH = 48;
export const CORVALE_SECOND_ROW_GAP = 20;
export const CORVALE_RAIL_BUTTON_SIZE = 32;
export const CORVALE_SHOW_CHAT_BOTTOM_GAP = 16;
export const CORVALE_SCRUBBER_HEIGHT = 44;
/** The gap between the scrubber and the bottom safe area. */
export const CORVALE_SCRUBBER_SAFE_AREA_GAP = 8;

export const corvaleSecondRowTop = (rowTop: number, minimum = 0): number =>
  Math.max(rowTop + CORVALE_ROW_BOTTOM, minimum) + CORVALE_SECOND_ROW_GAP;
