import { usePromotionSource } from '#app/commerce/promotions';
import {
  useAfterFirstFrame,
  useChannel,
  useCompactPlayer,
  useTheatreGift,
  useTheatreSubscribe,
} from '#app/theatre-session';
import { useOffersMakeWay } from '../../layout';
import { usePromoBannerImpressions } from './session';
import { useTheatrePromoBanner } from './use-promo-banner';

/** Finds the promotions for the support buttons and the banner. Reports the banner only where the viewer can see it. */
export function PromotionsService({ hasBanner }: { hasBanner: boolean }): null {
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
  const isCompact = useCompactPlayer();
  const makesWay = useOffersMakeWay();
  const isBannerShown = hasBanner && !isCompact && !makesWay;
  usePromoBannerImpressions(banner && isBannerShown ? banner.promo : null, channel);
  return null;
}
