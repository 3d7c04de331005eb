import { usePromotionSource } from '#app/commerce/promotions';
import { useAfterFirstFrame, useChannel, useTheatreGift, useTheatreSubscribe } from '#app/theatre-session';
import { usePromoBannerImpressions } from './session';
import { useTheatrePromoBanner } from './use-promo-banner';

/** Finds the promotions for the support buttons and the banner. `isBannerSuppressed`: the stage has no banner. */
export function PromotionsService({ isBannerSuppressed }: { isBannerSuppressed: boolean }): null {
  const channel = useChannel();
  const { canSubscribe, isSubscribed } = useTheatreSubscribe();
  usePromotionSource({
    channelId: channel.id,
    channelLogin: channel.login,
    currentUserID: channel.viewer.id,
    hasSubscriptionProducts: useTheatreGift().canGift,
    canSubscribe: canSubscribe && !isSubscribed,
    isDeferred: !useAfterFirstFrame(),
  });
  const banner = useTheatrePromoBanner();
  usePromoBannerImpressions(banner && !isBannerSuppressed ? banner.promo : null, channel);
  return null;
}
