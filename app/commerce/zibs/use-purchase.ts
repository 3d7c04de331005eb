import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { rereadIntoCache } from '#app/graphql';
import {
  generateCommerceSessionId,
  type MobileCommerceChatMode,
  MobileCommerceProductType,
  type MobileCommerceSource,
} from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import { addBoughtZibs, ZIBS_BALANCE_QUERY } from '../cheermotes';
import {
  boughtTextOf,
  type InAppPurchaseBridge,
  type OfferDetails,
  type PurchaseErrorType,
  usePurchaseAftermath,
  usePurchaseRunner,
} from '../core';
import type { ZibsProblem } from './dialogs';
import { MWEB_ZIBS_BUY_CARD_OFFERS_QUERY } from './query';

const PROBLEMS: Partial<Record<PurchaseErrorType, ZibsProblem>> = {
  ALREADY_OWNED: 'owned',
  NOT_BOOKED: 'not-booked',
};

export interface ZibsPurchaseRequest {
  zibsAmount: number;
  zibsBalance?: number | null;
  channelID?: string | null;
  offerDetails?: OfferDetails | null;
  commerceSessionId: string;
  source: MobileCommerceSource;
  chatMode?: MobileCommerceChatMode;
  displayPrice?: string;
  onPurchaseStart?(): void;
  /** Called last, after every `onPurchaseStart`. */
  onPurchaseEnd?(): void;
  onPurchaseSuccess?(): void;
  /** Called when the purchase fails, so that the caller can show it. If the caller has unmounted, a snackbar does. */
  onPurchaseError?(problem: ZibsProblem): void;
  iap?: InAppPurchaseBridge;
}

/**
 * Sells one bundle. While any purchase is in flight in the app, `isPurchasing` is true, and `purchase` does nothing and
 * notifies nobody.
 */
export function useZibsPurchase(request: ZibsPurchaseRequest) {
  const intl = useIntl();
  const client = useApolloClient();
  const { safely } = usePurchaseAftermath();
  const { runPurchase, isPurchasing } = usePurchaseRunner({
    iap: request.iap,
    requireLogin: useChannel().requireLogin,
  });

  const rereadBalance = () => rereadIntoCache(client, { query: ZIBS_BALANCE_QUERY });

  async function purchase(): Promise<void> {
    const { offerDetails, zibsAmount, zibsBalance, channelID, source } = request;
    if (!offerDetails?.productID || !offerDetails.offerID || !offerDetails.isEligible) return;
    const { status } = await runPurchase({
      buy(iap) {
        void safely(request.onPurchaseStart);
        const sessionId = generateCommerceSessionId();
        return iap.purchaseZibs(
          sessionId,
          source,
          zibsAmount,
          zibsBalance ?? 0,
          channelID ?? '',
          offerDetails,
        );
      },
      tracking: {
        commerceSessionId: request.commerceSessionId,
        source,
        productType: MobileCommerceProductType.Zibs,
        zibsBalance: zibsBalance ?? undefined,
        channelId: channelID || undefined,
        chatMode: request.chatMode,
        displayPrice: request.displayPrice,
      },
      successMessage: boughtTextOf(intl, { productType: 'zibs', zibsAmount }),
      onBought() {
        if (typeof zibsBalance === 'number') addBoughtZibs(client, zibsBalance, zibsAmount);
        rereadBalance();
        void safely(() => client.refetchQueries({ include: [MWEB_ZIBS_BUY_CARD_OFFERS_QUERY] }));
        request.onPurchaseSuccess?.();
      },
      // The Zibs may have come all the same, and the viewer must see that before they buy again.
      onFailed: rereadBalance,
      showFailure: (type) => request.onPurchaseError?.(PROBLEMS[type] ?? 'failed'),
    });
    if (status !== 'busy' && status !== 'signed-out') void safely(request.onPurchaseEnd);
  }
  return { isPurchasing, purchase };
}
