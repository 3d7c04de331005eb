import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { links, noop, useIsIosZevraBuild, useTrack } from '#app/platform';
import { armExternalCheckoutReturn, disarmExternalCheckoutReturn } from '#app/session';
import { trackSubscriptionPurchaseResultMobile } from '#app/telemetry';
import { boughtTextOf, type OfferDetails, type PurchaseAttempt, usePurchaseRunner } from '../../core';
import type { GiftEmAllOffer } from '../offers';
import { tierNumberFromString } from '../tiers';
import { sessionFields } from '../tracking';
import { bundleToOffer, giftEmAllToOffer, subscriptionToOffer } from './offer-details';
import type { CheckoutOptions, CheckoutResult } from './types';
import { directCheckoutUrl } from './urls';
import { useAurixSubscribe } from './use-aurix-subscribe';

const messages = defineMessages({
  gifted: {
    id: 'bjUwiW',
    defaultMessage:
      '{giftCount, plural, one {Successfully gifted # subscription to the community} other {Successfully gifted # subscriptions to the community}}',
  },
  noBrowser: { id: 'Checkout.noBrowser', defaultMessage: "We couldn't open the website." },
});

const NOT_BOUGHT: CheckoutResult = { success: false, cancelled: false };

/** The support panel's purchases. The handlers are new at every render and never reject. */
export function useCheckoutHandlers(options: CheckoutOptions) {
  const { platform, session, channelDisplayName, isAnonymous, currentTier } = options;
  const { commerceSessionId, source, channelId = '', isSubscribed } = session;
  const channel = { channelID: channelId, channelName: channelDisplayName };
  const intl = useIntl();
  const { formatMessage } = intl;
  const { addSnackbar } = useSnackbar();
  const track = useTrack();
  const isIosZevraBuild = useIsIosZevraBuild();
  const runner = usePurchaseRunner(options);
  const aurix = useAurixSubscribe(options);

  async function openWebsite(choice: Record<string, unknown>, higherTier?: string): Promise<CheckoutResult> {
    armExternalCheckoutReturn(noop, () => options.refetchSubscriptionState({}));
    try {
      await links().openURL(directCheckoutUrl(options.channelLogin, commerceSessionId, choice, higherTier));
    } catch {
      disarmExternalCheckoutReturn();
      addSnackbar({ type: 'error', message: formatMessage(messages.noBrowser) });
    }
    return NOT_BOUGHT;
  }

  async function purchase(attempt: PurchaseAttempt): Promise<CheckoutResult> {
    if ((platform !== 'ANDROID' && platform !== 'IOS') || aurix.isSpending) return NOT_BOUGHT;
    const { status } = await runner.runPurchase({ ...attempt, closeSheet: options.hideSupportPanelMenu });
    return { success: status === 'bought', cancelled: status === 'cancelled' };
  }

  const purchaseGifts = (giftCount: number, offer: OfferDetails) =>
    purchase({
      buy: (iap) =>
        iap.purchaseCommunityGiftSubs(commerceSessionId, source, channel, giftCount, isAnonymous, offer),
      tracking: sessionFields(session, 'gift'),
      successMessage: formatMessage(messages.gifted, { giftCount }),
      lateSuccessMessage: boughtTextOf(intl, {
        productType: 'communityGift',
        giftQuantity: giftCount,
        channelName: channelDisplayName,
      }),
      errorTypeOf: () => (offer.isEligible ? 'PURCHASE_FAILED' : 'GIFT_INELIGIBLE'),
    });

  async function handleSubscriptionSelect(id: string): Promise<CheckoutResult> {
    const option = options.subscriptions.find((one) => one.id === id);
    if (!option) return NOT_BOUGHT;
    const tier = tierNumberFromString(option.tier) ?? undefined;
    if (!options.isIapAvailable) {
      return openWebsite({ months: option.durationMonths }, tier === 1 ? undefined : option.productName);
    }
    const isPaying = platform === 'ANDROID' && isSubscribed && !options.isGiftSubscription;
    const isUpgrade = isPaying && currentTier !== null && tier !== undefined && tier > currentTier;
    const oldSubSkus = options.currentSku ? [options.currentSku] : [];
    const offer = subscriptionToOffer(option, isSubscribed, isUpgrade ? { oldSubSkus } : undefined);
    function trackResult(purchaseSuccess: boolean) {
      if (platform !== 'ANDROID') return;
      const result = { channelId, channelDisplayName, purchasePrice: offer.total, purchaseSuccess };
      trackSubscriptionPurchaseResultMobile(track, result);
    }
    return purchase({
      buy: (iap) => iap.purchaseRecurringSub(commerceSessionId, source, channel, offer),
      tracking: sessionFields(session, 'subscribe'),
      successMessage: boughtTextOf(intl, { productType: 'recurringSub', channelName: channelDisplayName }),
      errorTypeOf: () => (isIosZevraBuild ? 'IOS_ZEVRA_UNSUPPORTED' : 'PURCHASE_FAILED'),
      onFailed() {
        trackResult(false);
        // The viewer may have subscribed on another device.
        return options.refetchSubscriptionState({});
      },
      onBought() {
        trackResult(true);
        return options.refetchSubscriptionState({ tier, purchasedWithAurix: false });
      },
    });
  }

  async function handleBundleSelect(id: string): Promise<CheckoutResult> {
    const bundle = options.giftBundles.find((one) => one.id === id);
    if (!bundle) return NOT_BOUGHT;
    return options.isIapAvailable
      ? purchaseGifts(bundle.giftCount, bundleToOffer(bundle, isSubscribed, options.isGiftGpoEnabled))
      : openWebsite({ gift: true, gift_count: bundle.giftCount, is_anonymous: isAnonymous });
  }

  const handleGiftEmAllSelect = async (offer: GiftEmAllOffer, isExpired: boolean): Promise<CheckoutResult> =>
    isExpired || !offer.isEligible
      ? NOT_BOUGHT
      : purchaseGifts(offer.chargeQuantity, giftEmAllToOffer(offer, isSubscribed));

  return {
    handleSubscriptionSelect,
    handleBundleSelect,
    handleGiftEmAllSelect,
    handleAurixSubscribe: aurix.handleAurixSubscribe,
    isPurchasing: runner.isPurchasing || aurix.isSpending,
    showPurchaseError: runner.showPurchaseError,
    purchaseErrorType: runner.purchaseErrorType,
    dismissPurchaseError: runner.dismissPurchaseError,
  };
}
