export const CARD_WIDTH = 118;
export const CARD_HEIGHT = 177;
export const CARD_CORNER_RADIUS = 8;
/** Room above the face for the sheets that peek out behind it. */
export const CARD_TOP_RESERVE = 10;
export const CARD_GAP = 8;
