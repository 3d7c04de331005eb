// The prize's measurements in layout points. The art is a square box; the card's top edge crops its rope.

export const ART_BODY_WIDTH_PX = 82;
/** Layout points for each pixel of the source art, in which the body is 922 wide. */
const SCALE = ART_BODY_WIDTH_PX / 922;

export const ART_BOX_SIZE_PX = 2500 * SCALE;
export const ART_BODY_HEIGHT_PX = 1177 * SCALE;
/** The distance from the card's top edge to the bottom of the prize's body. */
export const ART_STILL_HEIGHT_PX = 135;

// Measured from the box's top left corner. The prize swings around the top of its rope.
export const ART_BODY_CENTRE_X_PX = 1278 * SCALE;
export const ART_ROPE_CENTRE_X_PX = 1351 * SCALE;
export const ART_TOP_CROP_PX = 1859 * SCALE - ART_STILL_HEIGHT_PX;

// Measured from the middle of the card's top edge.
export const ART_BODY_CENTRE_OFFSET_PX = Math.round(ART_BODY_CENTRE_X_PX - ART_BOX_SIZE_PX / 2);
export const ART_BODY_CENTRE_Y_PX = ART_STILL_HEIGHT_PX - ART_BODY_HEIGHT_PX / 2;
export const ART_BODY_CONFETTI_ORIGIN_Y_PX = ART_BODY_CENTRE_Y_PX - 0.15 * ART_BODY_HEIGHT_PX;
export const ART_VISIBLE_HEIGHT_PX = 2316 * SCALE - ART_TOP_CROP_PX;

/** The room that a full swing needs on each side of the box. */
export const ART_SWING_SIDE_SLACK_PX = 70;
