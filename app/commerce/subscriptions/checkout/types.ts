import type { ViewerId } from '#app/platform';
import type { BillingPlatform, InAppPurchaseBridge } from '../../core';
import type { GiftBundle, SubscriptionPurchaseOption } from '../offers';
import type { TierNumber } from '../tiers';
import type { CommerceSession } from '../tracking';

/** What was just bought. Without a tier the outcome is unknown, and only a refetch can tell. */
export interface SubscriptionChange {
  tier?: TierNumber;
  purchasedWithAurix?: boolean;
}

export interface CheckoutOptions {
  iap?: InAppPurchaseBridge;
  /** Whether the platform store sells the offers. If not, choosing one opens the website. */
  isIapAvailable: boolean;
  platform: BillingPlatform;
  /** The panel's commerce session, which also holds the channel's id and whether the viewer subscribes. */
  session: CommerceSession;
  channelLogin: string;
  channelDisplayName: string;
  currentUserID: ViewerId;
  isGiftSubscription: boolean;
  currentTier: TierNumber | null;
  /** The store SKU of the viewer's subscription. */
  currentSku?: string | null;
  isAnonymous: boolean;
  /** The options of every tier. */
  subscriptions: readonly SubscriptionPurchaseOption[];
  giftBundles: readonly GiftBundle[];
  isGiftGpoEnabled: boolean;
  /** Refetches the viewer's subscription. Also called when the panel has unmounted meanwhile. */
  refetchSubscriptionState(change: SubscriptionChange): unknown;
  /** Called after every purchase, unless the panel has unmounted. */
  hideSupportPanelMenu(): void;
  requireLogin(): void;
}

export interface CheckoutResult {
  success: boolean;
  /** True if the viewer backed out of the store's dialog. */
  cancelled: boolean;
}
