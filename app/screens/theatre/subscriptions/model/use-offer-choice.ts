import { useState } from 'react';
import { useIntl } from 'react-intl';
import {
  createCommerceLinkoutTracking,
  isStorePurchaseInFlight,
  type ResolvedCheckoutUrl,
  useExternalCheckoutLinkout,
} from '#app/commerce/core';
import {
  type CheckoutResult,
  type CommerceSession,
  type GiftEmAllOffer,
  type SubscriptionPurchaseOption,
  type SupportMode,
  sessionFields,
  type useCheckoutHandlers,
} from '#app/commerce/subscriptions';
import { defineMessages, useSnackbar } from '#app/components';
import { links, useTrack } from '#app/platform';
import type { WebPricingCheckout } from './use-web-pricing-checkout';

const messages = defineMessages({
  noCheckout: {
    id: 'SupportPanel.noCheckout',
    defaultMessage: "We couldn't open the checkout. Please try again.",
  },
});

interface OfferChoiceOptions {
  session: CommerceSession;
  checkout: ReturnType<typeof useCheckoutHandlers>;
  web: WebPricingCheckout;
  isAnonymous: boolean;
  onSubscriptionChosen(option: SubscriptionPurchaseOption): void;
  onReturnFromWebsite(): void;
}

/** Routes a tapped offer to the store or to the website, and holds it as the selection meanwhile. */
export function useOfferChoice({ session, checkout, web, ...options }: OfferChoiceOptions) {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const track = useTrack();
  const linkout = useExternalCheckoutLinkout();
  const [selectedId, select] = useState<string | null>(null);
  const deselect = (id: string) => select((current) => (current === id ? null : current));
  const isBusy = () => isStorePurchaseInFlight() || linkout.isOpening;

  async function buyInApp(id: string, buy: () => Promise<CheckoutResult>): Promise<void> {
    select(id);
    if (!(await buy()).success) deselect(id);
  }

  function buyOnWeb(id: string, mode: SupportMode, resolveUrl?: () => Promise<ResolvedCheckoutUrl>): boolean {
    const tracking = createCommerceLinkoutTracking({ ...sessionFields(session, mode), track });
    const failing = (report: () => void) => () => {
      report();
      addSnackbar({ type: 'error', message: formatMessage(messages.noCheckout) });
    };
    if (!resolveUrl) {
      tracking.badUrl();
      return false;
    }
    const isAccepted = linkout.open({
      resolveUrl,
      openURL: (url) => links().openURL(url),
      onRelayFailure: tracking.relayFailure,
      onBadUrl: failing(tracking.badUrl),
      onOpenFailure: failing(tracking.openFailure),
      onOpenSuccess() {
        tracking.openSuccess();
        web.refreshCheckoutRelayCode();
      },
      onReturn: tracking.returned,
      reread: options.onReturnFromWebsite,
      onSettled: () => deselect(id),
    });
    if (isAccepted) select(id);
    return isAccepted;
  }

  return {
    selectedId,
    clearSelection: () => select(null),
    isPurchasing: checkout.isPurchasing || linkout.isOpening,
    chooseSubscription(id: string): void {
      if (isBusy()) return;
      const option = web.subscriptions.find((one) => one.id === id);
      if (!web.isWebPricingInUse || (option && !option.opensWebCheckout)) {
        if (option) options.onSubscriptionChosen(option);
        void buyInApp(id, () => checkout.handleSubscriptionSelect(id));
        return;
      }
      const resolveUrl = option && (() => web.resolveCheckoutUrl(option.productName, option.durationMonths));
      if (buyOnWeb(id, 'subscribe', resolveUrl) && option) options.onSubscriptionChosen(option);
    },
    chooseBundle(id: string): void {
      if (isBusy()) return;
      const bundle = web.giftBundles.find((one) => one.id === id);
      if (bundle?.opensWebCheckout) {
        buyOnWeb(id, 'gift', () =>
          web.resolveGiftCheckoutUrl(bundle.productName, bundle.giftCount, options.isAnonymous),
        );
      } else void buyInApp(id, () => checkout.handleBundleSelect(id));
    },
    chooseGiftEmAll(offer: GiftEmAllOffer, isExpired: boolean): void {
      if (!isBusy()) void buyInApp(offer.offerID, () => checkout.handleGiftEmAllSelect(offer, isExpired));
    },
  };
}
