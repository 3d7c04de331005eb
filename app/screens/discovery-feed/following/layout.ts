export const FOLLOWING_HORIZONTAL_PADDING = 16;
export const FOLLOWING_OFFLINE_HORIZONTAL_PADDING = 8;
export const FOLLOWING_SECTION_HEADER_GAP = 16;
export const FOLLOWING_SECTION_GAP = 16;
/** The space above and below each row. */
export const FOLLOWING_ROW_VERTICAL_PADDING = 8;
