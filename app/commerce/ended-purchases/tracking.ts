/*
 * Turns an ended purchase from the host into analytics events, chosen by product type, platform
 * and whether it was booked. A purchase can yield none, one or two: booked Zibs report nothing
 * here, while a refused recurring subscription on Android reports both its result and a failure.
 */
import {
  MobileCommerceProductType,
  type MobileCommerceSource,
  MobileSubAction,
  SubLocation,
  type Track,
  trackMobileCommercePurchaseFailure,
  trackMobileSubscribeButton,
  trackSubscriptionPurchaseResultMobile,
} from '#app/telemetry';
import { type EndedPurchase, isNativeAndroid, type StoreProductType } from '../core';

/**
 * A full `Record`, so a new `StoreProductType` doesn't compile until it is mapped here.
 */
const PRODUCT_TYPES: Record<StoreProductType, MobileCommerceProductType> = {
  recurringSub: MobileCommerceProductType.Subscription,
  communityGift: MobileCommerceProductType.CommunityGift,
  singleGift: MobileCommerceProductType.SingleGift,
  nimbo: MobileCommerceProductType.Nimbo,
  zibs: MobileCommerceProductType.Zibs,
};

/** Reports what the sheet that sold it would have reported. Its session is the one that the store was given. */
export function trackEndedPurchase(track: Track, end: EndedPurchase): void {
  const { productType, sessionID, channelID, isBooked } = end;
  // Stands apart from the branches below: booked and refused subscriptions both pass through it,
  // with the outcome in `purchaseSuccess`.
  if (productType === 'recurringSub' && isNativeAndroid())
    trackSubscriptionPurchaseResultMobile(track, {
      channelId: channelID ?? '',
      channelDisplayName: end.channelName ?? '',
      purchasePrice: end.total,
      purchaseSuccess: isBooked,
    });
  // Refusals of every product type are reported here, so the gift's click event below is sent for
  // booked gifts only.
  if (!isBooked)
    trackMobileCommercePurchaseFailure(track, {
      commerceSessionId: sessionID,
      source: end.source as MobileCommerceSource,
      productType: PRODUCT_TYPES[productType],
      channelId: channelID,
      isSubscribed: end.isSubscribed,
      classification: 'not-booked',
      failureReason: 'The service refused the purchase',
    });
  else if (productType === 'singleGift')
    trackMobileSubscribeButton(track, {
      action: MobileSubAction.BuySingleGiftSubClick,
      channelId: channelID,
      isSubscribed: false,
      subLocation: SubLocation.ViewerCard,
      mobileCommerceSessionId: sessionID,
    });
}
