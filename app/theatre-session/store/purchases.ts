import type { Change } from './change';

/** The optimistic result of a purchase, until the service confirms it. */
export interface OptimisticSubscriptionPurchase {
  /** The channel subscribed to. The theatre may have gone on to another one since. */
  channelId: string;
  tier?: string;
  platform?: string;
  purchasedWithAurix?: boolean;
}

export interface PurchaseFacts {
  /** A number that rises with every change of the viewer's subscription. */
  subscriptionRefreshSeq: number;
  optimisticSubscriptionPurchase: OptimisticSubscriptionPurchase | null;
}

export const INITIAL_PURCHASES: PurchaseFacts = {
  subscriptionRefreshSeq: 0,
  optimisticSubscriptionPurchase: null,
};

export const purchaseActions = (change: Change<PurchaseFacts>, get: () => PurchaseFacts) => ({
  /** Call after any change of a subscription, with what the viewer has bought, if that is known. */
  notifySubscriptionChanged: (purchase = get().optimisticSubscriptionPurchase) =>
    change({
      subscriptionRefreshSeq: get().subscriptionRefreshSeq + 1,
      optimisticSubscriptionPurchase: purchase,
    }),
  clearOptimisticSubscriptionPurchase: () => change({ optimisticSubscriptionPurchase: null }),
});
