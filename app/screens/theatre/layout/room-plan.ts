import { clamp } from '#app/platform';

/** What takes height on an upright stage before anything else does, in points. */
export interface TakenRoom {
  /** The video, or the part of a full-screen one that nothing may cover. */
  player: number;
  /** Ads and notices under the video. */
  ads: number;
  /** The channel's card, while it is collapsed. */
  metadata: number;
  /** The transcript's least height. */
  chat: number;
  /** What a room's mode or a lost connection puts above the composer. */
  banner: number;
  composer: number;
  callout: number;
  /** The card that tells a viewer who gave them a subscription. */
  giftThanks: number;
  /** What an expanded highlight or a raid's card needs at least; the rest of it scrolls. */
  details: number;
  promoBanner: number;
  /** The offer below a display ad. */
  upsell: number;
}

export interface RoomPlan {
  hasMetadata: boolean;
  /** Whether a callout fits beside what else the viewer has on screen. Otherwise it waits. */
  hasCallout: boolean;
  /** The current highlight: its card, one line, or nothing until there is room again. */
  highlight: 'card' | 'line' | 'none';
  /** Whether there is room for extras, such as the promo banner or a hint's picture. */
  isRoomy: boolean;
  hasUpsell: boolean;
}

/** The usual heights at normal text size. */
const CALLOUT = 96;
const CARD = 72;
const LINE = 36;
const OFFER = 48;

/** The share of a callout's height below which the metadata makes way for it. The rest of it scrolls. */
const READABLE_CALLOUT = 0.75;

const TEXT_LINE = 20;
const LINE_PADDING = 7;
const HEIGHT_PER_LINE = 170;

/** The height that chat keeps whatever else shows: five lines on a usual phone, three on the smallest. */
export const leastChatHeight = (stageHeight: number, textScale: number): number =>
  clamp(Math.round(stageHeight / HEIGHT_PER_LINE), 2, 5) * (TEXT_LINE * textScale + LINE_PADDING);

/**
 * Decides what shows between an upright video and the composer. Chat keeps its lines; then come what the viewer has
 * expanded and a callout, the metadata, the current highlight, and offers.
 */
export function planRoom(height: number, taken: TakenRoom, textScale: number): RoomPlan {
  const { details, giftThanks, metadata } = taken;
  const prompts = taken.callout + giftThanks;
  const room = height - taken.player - taken.ads - taken.chat - taken.banner - taken.composer;
  const wanted = prompts * READABLE_CALLOUT + details;
  const offers = taken.promoBanner + taken.upsell;
  const hasMetadata = wanted === 0 || room - offers - metadata >= wanted;
  const left = room - offers - prompts - (hasMetadata ? metadata : 0);
  // Offers leave room for a callout and a card that may come. Otherwise the video would move with each of them.
  const spare = room - metadata - (CALLOUT + CARD) * textScale;
  return {
    hasMetadata,
    // Goes by a callout's usual height, not by this one's: a hidden callout takes no room, and would return at once.
    hasCallout:
      details + giftThanks === 0 || room - details - giftThanks >= CALLOUT * READABLE_CALLOUT * textScale,
    highlight: left >= CARD * textScale ? 'card' : left >= LINE * textScale ? 'line' : 'none',
    isRoomy: spare >= OFFER * textScale,
    hasUpsell: spare - taken.promoBanner >= OFFER * textScale,
  };
}
