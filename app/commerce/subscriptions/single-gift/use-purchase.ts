/*
 * Takes one gift from the tap to its outcome. `gift` turns away taps that must not buy, then hands
 * the purchase to the shared runner, which drives the store, the messages and the failure state. A
 * purchase that stays pending is recorded under its buyer, channel and recipient, and that record
 * blocks further taps until it ends, when the sheet closes.
 */
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import {
  formatDisplayName,
  hapticImpact,
  useIsIosZevraBuild,
  useLatestRef,
  useTrack,
  useViewerId,
} from '#app/platform';
import {
  generateCommerceSessionId,
  MobileSubAction,
  SubLocation,
  trackMobileSubscribeButton,
} from '#app/telemetry';
import { boughtTextOf, isStorePurchaseInFlight, type PurchaseErrorType, usePurchaseRunner } from '../../core';
import { type SingleGiftOffer, singleGiftOfferToOfferDetails } from './offer';
import { usePendingGift } from './pending-gifts';
import { type SingleGiftSession, singleGiftSessionFields } from './telemetry';

export interface GiftRecipient {
  recipientID: string;
  recipientLogin: string;
  recipientDisplayName: string;
}

/**
 * Only `blocked` gets an error of its own; any other classification becomes a general failure.
 */
const resolveGiftPurchaseErrorType = (classification: string): PurchaseErrorType =>
  classification === 'blocked' ? 'GIFT_INELIGIBLE' : 'PURCHASE_FAILED';

interface SingleGiftPurchaseOptions {
  session: SingleGiftSession;
  channelName: string;
  recipient: GiftRecipient;
  requireLogin(): void;
  onClose(): void;
}

/**
 * Buys a gift for one viewer in the platform store, and closes the sheet once a pending one has ended. Also returns the state
 * of `PurchaseFailureModal`.
 */
export function useSingleGiftPurchase({
  session,
  channelName,
  recipient,
  requireLogin,
  onClose,
}: SingleGiftPurchaseOptions) {
  const { commerceSessionId, source, channelID, channelLogin } = session;
  const intl = useIntl();
  const track = useTrack();
  const isUnsupportedBuild = useIsIosZevraBuild();
  const { runPurchase, refusePurchase, ...state } = usePurchaseRunner({ requireLogin });
  const buyerId = useViewerId();
  const pendingGift = usePendingGift(buyerId, channelID, recipient.recipientID);
  const { isKnown, isPending, hasEnded, markPending } = pendingGift;
  // The ref keeps `onClose` out of the effect's triggers. A parent that passes a new function on
  // each render would otherwise have it called again and again once the gift has ended.
  const close = useLatestRef(onClose);
  useEffect(() => {
    if (hasEnded) close.current();
  }, [hasEnded, close]);

  function report(action: MobileSubAction): void {
    trackMobileSubscribeButton(track, {
      action,
      channelLogin,
      channelId: channelID,
      isSubscribed: false,
      subLocation: SubLocation.ViewerCard,
      mobileCommerceSessionId: commerceSessionId,
    });
  }

  async function gift(offer: SingleGiftOffer, isAnonymous: boolean): Promise<void> {
    // Until it is known whether a gift is pending, a tap does nothing, as it might buy a second
    // one. Such taps end here without haptics, report or message.
    if (!isKnown || isPending || isStorePurchaseInFlight()) return;
    hapticImpact();
    // Refused before the report, so this build sends no confirm click.
    if (isUnsupportedBuild) return refusePurchase('IOS_ZEVRA_UNSUPPORTED');
    report(MobileSubAction.ConfirmSingleGiftSubClick);
    const { recipientID, recipientLogin, recipientDisplayName } = recipient;
    const recipientName = formatDisplayName(recipientLogin, recipientDisplayName);
    const { status } = await runPurchase({
      // The store call gets a newly generated session id, whereas the click reports carry the id
      // of the sheet's session.
      buy: (iap) =>
        iap.purchaseSingleGiftSub(
          generateCommerceSessionId(),
          source,
          { channelID, channelName },
          { recipientID, recipientName },
          isAnonymous,
          singleGiftOfferToOfferDetails(offer),
        ),
      tracking: singleGiftSessionFields(session),
      successMessage: boughtTextOf(intl, { productType: 'singleGift', recipientName }),
      // The sheet knows of it by the buyer's name.
      showsPending: Boolean(buyerId),
      errorTypeOf: resolveGiftPurchaseErrorType,
      onBought: () => report(MobileSubAction.BuySingleGiftSubClick),
      closeSheet: onClose,
    });
    // Only these two outcomes need work here; what the runner keeps of a failure reaches the
    // caller through `state`.
    if (status === 'pending') markPending();
    if (status === 'cancelled') report(MobileSubAction.CancelSingleGiftSubClick);
  }
  // `isPending` comes after the spread, so the pending gift's value wins over one of the same name
  // in `state`.
  return { ...state, isPending, gift };
}
