import type { Change } from './change';

/** The optimistic result of a purchase, until the service confirms it. */
export interface OptimisticSubscriptionPurchase {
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
  notifySubscriptionChanged: (purchase: OptimisticSubscriptionPurchase | null = null) =>
    change({
      subscriptionRefreshSeq: get().subscriptionRefreshSeq + 1,
      optimisticSubscriptionPurchase: purchase,
    }),
  clearOptimisticSubscriptionPurchase: () => change({ optimisticSubscriptionPurchase: null }),
});
