import { bindHostModule, findHostModule } from './binding';

const MODULE = 'VexoraRNInAppPurchase';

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

/** What the store is asked to sell. The fields of the offer stand beside these. */
export interface StorePurchaseRequest {
  productType: StoreProductType;
  sessionID: string;
  source: string;
  channelID?: string;
  channelName?: string;
  recipientID?: string;
  giftQuantity?: number;
  isAnonymous?: boolean;
  zibsAmount?: number;
  zibsBalance?: number;
}

interface InAppPurchaseModule {
  checkEligibility(): Promise<unknown>;
  getAppStoreCountryCode(): Promise<unknown>;
  getSkuToPricingDetails(request: StorePricesRequest): Promise<unknown>;
  purchaseProduct(request: StorePurchaseRequest): Promise<unknown>;
}

const noStore = () => Promise.reject(new Error('This device has no store'));

/** The platform store's billing. Responses are unchecked: features use `InAppPurchase` of `commerce/core`. */
export const inAppPurchaseHost = bindHostModule<InAppPurchaseModule>({
  name: MODULE,
  methods: {
    checkEligibility: 'promise',
    getAppStoreCountryCode: 'promise',
    getSkuToPricingDetails: 'promise',
    purchaseProduct: 'promise',
  },
  substitute: {
    checkEligibility: async () => ({ eligible: false, reason: 'no_store' }),
    getAppStoreCountryCode: noStore,
    getSkuToPricingDetails: noStore,
    purchaseProduct: noStore,
  },
});

/** Whether the device has a platform store. False without the module. */
export function hasPlatformStore(): boolean {
  const module = findHostModule(MODULE);
  return module !== null && module.isAvailable !== false;
}
