/** The least height of a card that sizes itself. */
export const CARD_MIN_HEIGHT_PX = 48;
/** The padding of a card that isn't full-bleed. */
export const CARD_INSET_PX = 8;
/** The width that the toggle and the dismiss button take in a card's top corner. */
export const HIGHLIGHT_CHROME_RESERVE_PX = 68;

export const HIGHLIGHT_FOOT_BAR_SIZE = 'xs';
