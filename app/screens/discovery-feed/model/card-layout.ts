/** The numbers by which the feed's cards line up, in points. An aspect is width by height. */

export const FS_LANDSCAPE_VIDEO_ASPECT = 16 / 9;
export const FS_VERTICAL_VIDEO_ASPECT = 45 / 64;
/** The largest share of the list's height that a portrait video takes. */
export const VERTICAL_MEDIA_VIEWPORT_FRACTION = 0.8;
export const OVERLAY_ICON_COLOR = '#efeff1';
export const FS_ICON_COLOR = '#ffffff';
export const STATUS_PILL_SCRIM = 'rgba(0, 0, 0, 0.5)';
/** The colours of icon buttons over video. */
export const MEDIA_SCRIM_OVERRIDE = {
  backgroundButtonIconPrimary: 'rgba(0, 0, 0, 0.5)',
  backgroundButtonIconPrimaryPressed: 'rgba(0, 0, 0, 0.7)',
} as const;

export const TABS_BAR_PADDING_TOP = 8;
export const TABS_ROW_PADDING_BOTTOM = 4;
export const TABS_ROW_PADDING_END = 8;
export const SUBFEEDS_TO_FEED_ITEM_GAP = 16;
export const SUBFEEDS_TO_BIG_SIX_GAP = 9;

export function freeScrollVideoHeight({
  cardWidth,
  viewportHeight,
  isVertical,
}: {
  cardWidth: number;
  viewportHeight: number;
  isVertical: boolean;
}): number {
  if (cardWidth <= 0) return 0;
  if (!isVertical) return cardWidth / FS_LANDSCAPE_VIDEO_ASPECT;
  const height = cardWidth / FS_VERTICAL_VIDEO_ASPECT;
  return viewportHeight > 0 ? Math.min(height, viewportHeight * VERTICAL_MEDIA_VIEWPORT_FRACTION) : height;
}

export const MULTI_CARD_ASPECT = 0.5625;
export const SINGLE_CARD_ASPECT = 0.703125;
export const GRID_HORIZONTAL_PADDING = 12;
export const GRID_COLUMN_GAP = 8;
export const GRID_ROW_GAP = 8;
export const CARD_CORNER_RADIUS = 6;
export const STACK_SHEET_HEIGHT = 18;
export const STACK_BACK_INSET = 14;
export const STACK_FRONT_INSET = 5;
export const STACK_FRONT_OFFSET = 4;
export const STACK_TOP_PADDING = 10;
export const CARD_SHADOW_ALPHA = 0.22;
export const CARD_SHADOW_RADIUS_IOS = 12;
export const CARD_SHADOW_OFFSET_Y_IOS = 6;
export const GRADIENT_HEIGHT = 83;
export const GRADIENT_MID_STOP = 0.5715;
export const GRADIENT_MID_ALPHA = 0.62;
export const GRADIENT_END_ALPHA = 0.8;
export const CREATOR_INFO_PADDING = 8;
export const CREATOR_AVATAR_SIZE = 16;
export const CREATOR_NAME_GAP = 5;
export const HEADER_ICON_SIZE = 20;
export const HEADER_ICON_GAP = 6;
export const DIVIDER_WIDTH = 63;
export const DIVIDER_HEIGHT = 1;
export const DIVIDER_VERTICAL_SPACING = 20;
export const DIVIDER_TOP_PADDING = 12;

/** The cards that the recap row shows: at most four, and never three, which would leave a gap in its two columns. */
export const clampRecapCards = <Card>(cards: readonly Card[]): readonly Card[] =>
  cards.slice(0, cards.length === 3 ? 2 : 4);

export function chunkRecapRows<Card>(cards: readonly Card[]) {
  const rows: { position: 'top' | 'bottom'; cards: readonly Card[] }[] = [];
  for (let index = 0; index < cards.length; index += 2) {
    rows.push({ position: index === 0 ? 'top' : 'bottom', cards: cards.slice(index, index + 2) });
  }
  return rows;
}

export type RecapSlope = 'start' | 'end' | 'center';

/** To which side the sheets behind a card lean. */
export const recapSlopeFor = (index: number, isSingle: boolean): RecapSlope =>
  isSingle ? 'center' : index % 2 === 1 ? 'start' : 'end';

/** The side insets of the sheets behind a card. A stack that leans is as wide as one that doesn't. */
export const stackSheetInsets = (slope: RecapSlope, inset: number) =>
  ({
    start: { start: 0, end: 2 * inset },
    end: { start: 2 * inset, end: 0 },
    center: { start: inset, end: inset },
  })[slope];
