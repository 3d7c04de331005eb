export const RING_SIZE = 32;
export const PILL_HEIGHT = 32;
export const STRIP_MARGIN = 4;
export const PILL_WIDTH = 190;
export const ITEM_GAP = 6;
export const ICON_SIZE = 20;
