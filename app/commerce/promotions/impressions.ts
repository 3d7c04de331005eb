import { useEffect } from 'react';
import { clock, useTrack, type ViewerId } from '#app/platform';
import { classifyGiftBannerOffer } from '#app/pubsub';
import { communityOffersOf, productsOf, trackPromotionImpression } from '../subscriptions';
import type { SubscribePromo } from './offers';
import { useListedOffers } from './source';
import type { PromotionAudience } from './store';

const MAX_REPORTED_IMPRESSIONS = 200;
const ELEMENT = 'channel_page_cta';

const subscribeKeys = new Set<string>();
const giftKeys = new Set<string>();

/** Remembers an impression. True the first time, and again once `capacity` newer ones have pushed it out. */
function isFirst(keys: Set<string>, parts: ViewerId[], capacity = Number.POSITIVE_INFINITY): boolean {
  const key = parts.join('|');
  if (keys.has(key)) return false;
  keys.add(key);
  for (const oldest of keys) {
    if (keys.size <= capacity) break;
    keys.delete(oldest);
  }
  return true;
}

/** Reports each offer of a subscribe button's promotion once per viewer and channel. */
export function useSubscribeButtonPromoImpression({
  promoInfo,
  channelId,
  currentUserID,
}: PromotionAudience & { promoInfo: SubscribePromo | null }): void {
  const track = useTrack();
  useEffect(() => {
    if (!channelId || !promoInfo || promoInfo.promoEndDate.getTime() <= clock().now()) return;
    const { promoID: promotionId, promotionInstanceID: promotionInstanceId } = promoInfo;
    for (const offerId of promoInfo.offerIDs) {
      if (isFirst(subscribeKeys, [currentUserID, channelId, promotionId, offerId], MAX_REPORTED_IMPRESSIONS))
        trackPromotionImpression(track, ELEMENT, {
          channelId,
          offerId,
          promotionId,
          promotionInstanceId,
        });
    }
  }, [track, promoInfo, channelId, currentUserID]);
}

interface GiftImpressionOptions extends PromotionAudience {
  channelLogin: string | undefined;
  /** The discount that the button's label shows. */
  labelPercent: number | undefined;
}

/** Reports the gift offer behind a gift button's label once, if its discount is the one on the label. */
export function useGiftButtonPromoImpression(options: GiftImpressionOptions): void {
  const { channelLogin, channelId, currentUserID, labelPercent } = options;
  const track = useTrack();
  const { data } = useListedOffers(
    channelLogin,
    Boolean(currentUserID) && labelPercent !== undefined,
    'cache-only',
  );
  useEffect(() => {
    const found = classifyGiftBannerOffer(
      productsOf(data).flatMap((product) => communityOffersOf(product).map((offer) => ({ offer }))),
      { allowTargetedGift: false },
    );
    if (!channelId || !found || found.discountPercent !== labelPercent) return;
    if (isFirst(giftKeys, [currentUserID, channelId, found.promotionId, found.offerId]))
      trackPromotionImpression(track, ELEMENT, { ...found, channelId });
  }, [track, data, labelPercent, channelId, currentUserID]);
}

export function resetPromoImpressionsForTest(): void {
  subscribeKeys.clear();
  giftKeys.clear();
}
