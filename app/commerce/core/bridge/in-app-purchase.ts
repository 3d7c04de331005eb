import { asRecord, asText, HOST_EVENTS, subscribeToHost } from '#app/host';
import { withTimeout } from '../with-timeout';
import type { OfferDetails } from './offer-details';
import { type PurchaseResponse, readEligibility, readPrices, readPurchase } from './responses';
import {
  type EndedPurchase,
  type StorePricesRequest,
  type StorePurchaseRequest,
  storeModule,
} from './store-module';

/** The timeout for queries to the store. Purchases have none: giving up on one could hide a charge. */
const STORE_TIMEOUT_MS = 10_000;

export interface PurchaseChannel {
  channelID: string;
  channelName: string;
}

const ask = async (question: () => Promise<unknown>) =>
  withTimeout(Promise.resolve(question()), STORE_TIMEOUT_MS, 'The store did not respond');

const purchase = async (request: StorePurchaseRequest, offer: OfferDetails): Promise<PurchaseResponse> =>
  readPurchase(await storeModule.purchaseProduct({ ...request, ...offer }));

/** The platform store, with its responses checked. Run purchases through `usePurchaseRunner`. */
export const InAppPurchase = {
  get isAvailable(): boolean {
    return !storeModule.isStub && storeModule.isAvailable !== false;
  },

  checkEligibility: async () => readEligibility(await ask(storeModule.checkEligibility)),

  getAppStoreCountryCode: async (): Promise<{ countryCode?: string }> => ({
    countryCode: asText(asRecord(await ask(storeModule.getAppStoreCountryCode)).countryCode),
  }),

  getSkuToPricingDetails: async (request: StorePricesRequest) =>
    readPrices(await ask(() => storeModule.getSkuToPricingDetails(request))),

  purchaseRecurringSub: (sessionID: string, source: string, channel: PurchaseChannel, offer: OfferDetails) =>
    purchase({ productType: 'recurringSub', sessionID, source, ...channel }, offer),

  purchaseCommunityGiftSubs: (
    sessionID: string,
    source: string,
    channel: PurchaseChannel,
    giftQuantity: number,
    isAnonymous: boolean,
    offer: OfferDetails,
  ) =>
    purchase(
      { productType: 'communityGift', sessionID, source, ...channel, giftQuantity, isAnonymous },
      offer,
    ),

  purchaseSingleGiftSub: (
    sessionID: string,
    source: string,
    channel: PurchaseChannel,
    { recipientID, recipientName }: { recipientID: string; recipientName?: string },
    isAnonymous: boolean,
    offer: OfferDetails,
  ) =>
    purchase(
      { productType: 'singleGift', sessionID, source, ...channel, recipientID, recipientName, isAnonymous },
      offer,
    ),

  purchaseNimbo: (sessionID: string, source: string, offer: OfferDetails) =>
    purchase({ productType: 'nimbo', sessionID, source }, offer),

  purchaseZibs: (
    sessionID: string,
    source: string,
    zibsAmount: number,
    zibsBalance: number,
    channelID: string,
    offer: OfferDetails,
  ) => purchase({ productType: 'zibs', sessionID, source, zibsAmount, zibsBalance, channelID }, offer),

  /** The buyer's purchases that have ended unheard. Each is returned once. */
  takeEndedPurchases: async (buyerID: string): Promise<readonly EndedPurchase[]> =>
    (await storeModule.takeEndedPurchases(buyerID)) ?? [],

  /** Calls back when `takeEndedPurchases` has something to return. */
  subscribeToEnds: (listener: () => void) => subscribeToHost(HOST_EVENTS.purchaseEnded, listener),

  /** The rejection's `code`. The host module's `purchaseProduct` lists them. */
  classifyPurchaseFailure: (error: unknown): string => asText(asRecord(error).code) ?? 'unknown',

  /** Whether the host has already reported this failure to analytics. */
  isNativelyTrackedPurchaseFailure: (error: unknown): boolean =>
    asRecord(asRecord(error).userInfo).isTracked === true,
};

export type InAppPurchaseBridge = typeof InAppPurchase;
