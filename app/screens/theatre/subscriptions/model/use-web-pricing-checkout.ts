import { useMemo } from 'react';
import {
  applyGiftWebPricing,
  applyWebPricing,
  computeGiftWebPricingByBundleId,
  computeWebPricingByOfferId,
  GIFT_TO_LIVE_FOLLOWERS_TAG_KEY,
  type GiftBundle,
  type SupportOffers,
  transformSubscriptionsByTier,
  useMobileBrowserUpgradeUrl,
} from '#app/commerce/subscriptions';

const HIDDEN_GIFT_COUNT = 2;

const isListed = ({ giftCount, tagBindings }: GiftBundle) =>
  giftCount !== HIDDEN_GIFT_COUNT && !tagBindings.some(({ key }) => key === GIFT_TO_LIVE_FOLLOWERS_TAG_KEY);

interface WebPricingCheckoutOptions {
  channelLogin: string;
  commerceSessionId: string;
  offers: SupportOffers;
  showWebPricing: boolean;
  /** Whether the website bills the subscription, so that only the website can upgrade it. */
  isWebSubUpgrade: boolean;
}

/** The offers as displayed, at website prices where those apply, and the URLs of their web checkout. */
export function useWebPricingCheckout(options: WebPricingCheckoutOptions) {
  const { channelLogin, commerceSessionId, showWebPricing, isWebSubUpgrade } = options;
  const { byTier, bundles, webData } = options.offers;
  const urls = useMobileBrowserUpgradeUrl(showWebPricing || isWebSubUpgrade, commerceSessionId, {
    isWebSubUpgrade,
    channelLogin,
  });

  const subscriptions = useMemo(() => {
    const onTheWeb = Object.values(transformSubscriptionsByTier(webData, null, 'webOffers')).flat();
    if (isWebSubUpgrade) return onTheWeb.map((option) => ({ ...option, opensWebCheckout: true }));
    const inApp = Object.values(byTier).flat();
    return showWebPricing ? applyWebPricing(inApp, computeWebPricingByOfferId(inApp, onTheWeb)) : inApp;
  }, [byTier, webData, showWebPricing, isWebSubUpgrade]);

  const giftBundles = useMemo(() => {
    const listed = bundles.filter(isListed);
    return showWebPricing
      ? applyGiftWebPricing(listed, computeGiftWebPricingByBundleId(listed, webData))
      : listed;
  }, [bundles, webData, showWebPricing]);

  return {
    /** The options of every tier. */
    subscriptions,
    giftBundles,
    isWebPricingInUse: showWebPricing || isWebSubUpgrade,
    isWebSubUpgrade,
    resolveCheckoutUrl: urls.resolveUrl,
    resolveGiftCheckoutUrl: urls.resolveGiftUrl,
    refreshCheckoutRelayCode: urls.refreshRelayCode,
  };
}

export type WebPricingCheckout = ReturnType<typeof useWebPricingCheckout>;
