import type { GiftSubEvent } from '#app/pubsub';
import { CommunityHighlightEventType } from '../store';

export interface MysteryGiftPayload extends Omit<GiftSubEvent, 'giftCount'> {
  mysteryGiftCount: number;
}

export type CommunityGiftPayload = Omit<MysteryGiftPayload, 'giftToLiveFollowers'>;

export const MIN_COMMUNITY_GIFTS = 5;

export function bannerDurationSeconds(giftCount: number): number {
  if (giftCount < 5) return 5;
  const step = [10, 30, 50, 70, 90].findIndex((most) => giftCount <= most);
  return step < 0 ? 60 : (step + 1) * 10;
}

/** How long the card of a community gift stays: 10 seconds, and 5 more for every 25 gifts, up to 30. */
export const communityGiftDurationSeconds = (giftCount: number): number =>
  Math.min(30, 10 + 5 * Math.floor(giftCount / 25));

/** How long a gift stays in the events bar. */
export function entryDurationSeconds(giftCount: number): number {
  if (giftCount >= 100) return 25;
  if (giftCount >= 50) return 20;
  return giftCount >= 20 ? 15 : 10;
}

let isGiftingRefreshEnabled = true;

export function setGiftingRefreshEnabled(enabled: boolean): void {
  isGiftingRefreshEnabled = enabled;
}

export const __resetGiftingRefresh = (): void => setGiftingRefreshEnabled(true);

/** The kind of card that shows gifts. */
export const mysteryGiftHighlightVariant = () =>
  isGiftingRefreshEnabled
    ? CommunityHighlightEventType.CommunityGift
    : CommunityHighlightEventType.MysterySubGift;
