import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { formatDisplayName, hapticImpact, useIsIosZevraBuild, usePlatformOrNull } from '#app/platform';
import {
  generateCommerceSessionId,
  MobileSubAction,
  SubLocation,
  trackMobileSubscribeButton,
} from '#app/telemetry';
import { isStorePurchaseInFlight, type PurchaseErrorType, usePurchaseRunner } from '../../core';
import { type SingleGiftOffer, singleGiftOfferToOfferDetails } from './offer';
import { usePendingGift } from './pending-gifts';
import { type SingleGiftSession, singleGiftSessionFields } from './telemetry';

const messages = defineMessages({
  success: { id: 'ZgbfYM', defaultMessage: 'Successfully gifted a subscription to {recipientName}' },
});

export interface GiftRecipient {
  recipientID: string;
  recipientLogin: string;
  recipientDisplayName: string;
}

const resolveGiftPurchaseErrorType = (classification: string): PurchaseErrorType =>
  classification === 'blocked' ? 'GIFT_INELIGIBLE' : 'PURCHASE_FAILED';

interface SingleGiftPurchaseOptions {
  session: SingleGiftSession;
  channelName: string;
  recipient: GiftRecipient;
  requireLogin(): void;
  onClose(): void;
}

/** Buys a gift for one viewer in the platform store. Also returns the state of `PurchaseFailureModal`. */
export function useSingleGiftPurchase({
  session,
  channelName,
  recipient,
  requireLogin,
  onClose,
}: SingleGiftPurchaseOptions) {
  const { commerceSessionId, source, channelID, channelLogin } = session;
  const { formatMessage } = useIntl();
  const platform = usePlatformOrNull();
  const analytics = platform?.analytics;
  const isUnsupportedBuild = useIsIosZevraBuild();
  const { runPurchase, refusePurchase, ...state } = usePurchaseRunner({ requireLogin });
  const buyerId = platform?.session.userId ?? '';
  const { isKnown, isPending, markPending, release } = usePendingGift(
    buyerId,
    channelID,
    recipient.recipientID,
  );

  function report(action: MobileSubAction): void {
    if (!analytics) return;
    trackMobileSubscribeButton(analytics.track, {
      action,
      channelLogin,
      channelId: channelID,
      isSubscribed: false,
      subLocation: SubLocation.ViewerCard,
      mobileCommerceSessionId: commerceSessionId,
    });
  }

  async function gift(offer: SingleGiftOffer, isAnonymous: boolean): Promise<void> {
    if (!isKnown || isPending || isStorePurchaseInFlight()) return;
    hapticImpact();
    if (isUnsupportedBuild) return refusePurchase('IOS_ZEVRA_UNSUPPORTED');
    report(MobileSubAction.ConfirmSingleGiftSubClick);
    const { status } = await runPurchase({
      buy: (iap) =>
        iap.purchaseSingleGiftSub(
          generateCommerceSessionId(),
          source,
          { channelID, channelName },
          recipient,
          isAnonymous,
          singleGiftOfferToOfferDetails(offer),
        ),
      tracking: singleGiftSessionFields(session),
      successMessage: formatMessage(messages.success, {
        recipientName: formatDisplayName(recipient.recipientLogin, recipient.recipientDisplayName),
      }),
      showsPending: true,
      errorTypeOf: resolveGiftPurchaseErrorType,
      onBought() {
        report(MobileSubAction.BuySingleGiftSubClick);
        return release();
      },
      onFailed: release,
      closeSheet: onClose,
    });
    if (status === 'pending') markPending();
    if (status === 'cancelled') report(MobileSubAction.CancelSingleGiftSubClick);
  }
  return { ...state, isPending, gift };
}
