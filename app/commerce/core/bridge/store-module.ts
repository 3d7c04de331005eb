import { bindHostModule } from '#app/host';
import type { OfferDetails } from './offer-details';
import type { PurchaseResponse, StoreEligibility, StorePricesResponse } from './responses';

export type StoreProductType = 'recurringSub' | 'communityGift' | 'singleGift' | 'nimbo' | 'zibs';

/** A SKU, with the promotion to price it under. */
export interface StoreSku {
  sku: string;
  googlePromotionReference?: string;
  promotionalSKU?: string;
}

export interface StorePricesRequest {
  skus: StoreSku[];
  productType: StoreProductType;
}

/** What the store is asked to sell, and to whom. */
export interface StorePurchaseRequest {
  productType: StoreProductType;
  sessionID: string;
  source: string;
  channelID?: string;
  channelName?: string;
  recipientID?: string;
  recipientName?: string;
  giftQuantity?: number;
  isAnonymous?: boolean;
  zibsAmount?: number;
  zibsBalance?: number;
}

export interface StorePurchase extends StorePurchaseRequest, OfferDetails {}

/** The argument of `purchaseProduct`, and how the purchase ended. */
export interface EndedPurchase extends StorePurchase {
  /** False if the service has refused to book it. */
  isBooked: boolean;
}

interface InAppPurchaseModule {
  /** False on a device without a store. It is read once, so it can't tell whether the store is connected yet. */
  readonly isAvailable?: boolean;
  /**
   * Whether this phone can pay. On iOS, only Zibs ask: answer as StoreKit's `canMakePayments`, which is false where parents
   * forbid purchases. Reject while the store can't be reached: the app then asks again by itself. A refusal stands until the
   * viewer has been away, as to the store's own app.
   */
  checkEligibility(): Promise<StoreEligibility>;
  /** The country of the viewer's store account. Outside the United States the app shows no link to the website's checkout. */
  getAppStoreCountryCode(): Promise<{ countryCode?: string }>;
  /** Called on Android only: on iOS the service says the prices. */
  getSkuToPricingDetails(request: StorePricesRequest): Promise<StorePricesResponse>;
  /**
   * Sells a product to the viewer who is logged in now, and keeps the purchase for them until the service has booked it: the
   * guide says how. Rejects only if nothing was paid, or if the service refuses to book it. A rejection's `code` is its class:
   * "owned" if the store account has the product already, "other-account" if it lacks the subscription to upgrade, "blocked"
   * for a gift that the store refused, "not-booked" for what was paid and the service refuses. `userInfo.isTracked` says that
   * the host has reported it to analytics.
   */
  purchaseProduct(request: StorePurchase): Promise<PurchaseResponse>;
  /**
   * Returns the buyer's purchases that have ended since `purchaseProduct` called them pending or cancelled, also in an earlier
   * run, and forgets them. The app calls it when the buyer is there to read how they ended, and then after each
   * `VexoraRNInAppPurchase:ended`.
   */
  takeEndedPurchases(buyerID: string): Promise<readonly EndedPurchase[]>;
}

const noStore = () => Promise.reject(new Error('This device has no store'));

/** The platform store's billing. */
export const storeModule = bindHostModule<InAppPurchaseModule>({
  name: 'VexoraRNInAppPurchase',
  methods: {
    isAvailable: 'constant',
    checkEligibility: 'promise',
    getAppStoreCountryCode: 'promise',
    getSkuToPricingDetails: 'promise',
    purchaseProduct: 'promise',
    takeEndedPurchases: 'promise',
  },
  substitute: {
    checkEligibility: async () => ({ eligible: false, reason: 'no_store' }),
    getAppStoreCountryCode: noStore,
    getSkuToPricingDetails: noStore,
    purchaseProduct: noStore,
    takeEndedPurchases: async () => [],
  },
});
