export const TROVIK_BANNER_HEIGHT_PX = 80;
export const CARD_BORDER_PX = 1;
/** The height of the strip's caret, a small icon button. */
export const STRIP_HEIGHT_PX = 32;
/** The text colour on the fills, which are light in both themes. */
export const INK = 'hintedGrey1';
