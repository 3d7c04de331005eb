import { usePromotionSource } from '#app/commerce/promotions';
import { useChannel, useIsVideoSettled, useTheatreGift, useTheatreSubscribe } from '#app/theatre-session';
import { usePromoBannerSession } from './session';

/** Finds the channel's promotions for the support buttons and the banner. */
export function PromotionsService(): null {
  const channel = useChannel();
  const { canSubscribe, isSubscribed } = useTheatreSubscribe();
  usePromotionSource({
    channelId: channel.id,
    channelLogin: channel.login,
    currentUserID: channel.viewer.id,
    hasSubscriptionProducts: useTheatreGift().canGift,
    canSubscribe: canSubscribe && !isSubscribed,
    isDeferred: !useIsVideoSettled(),
  });
  usePromoBannerSession(channel.login);
  return null;
}
