import { asRecord, asText, HOST_EVENTS, subscribeToHost } from '#app/host';
import { withTimeout } from '../with-timeout';
import type { OfferDetails } from './offer-details';
import { type PurchaseResponse, readEligibility, readPrices, readPurchase } from './responses';
import { type StorePricesRequest, type StorePurchaseRequest, storeModule } from './store-module';

/** The timeout for queries to the store. Purchases have none: giving up on one could hide a charge. */
const STORE_TIMEOUT_MS = 10_000;

export interface PurchaseChannel {
  channelID: string;
  channelName: string;
}

const ask = async (question: () => Promise<unknown>) =>
  withTimeout(Promise.resolve(question()), STORE_TIMEOUT_MS, 'The store did not respond');

export interface PurchaseResult extends PurchaseResponse {
  /** For a pending purchase: resolves once the host says whether the service has booked it. */
  ending?: Promise<boolean>;
}

const followed = new Set<string>();

/** Undefined if somebody waits already: then this was another tap on the same pending purchase. */
function followEnding({ sessionID }: StorePurchaseRequest, { offerID }: OfferDetails) {
  const key = `${sessionID}/${offerID}`;
  if (followed.has(key)) return undefined;
  followed.add(key);
  return new Promise<boolean>((resolve) => {
    const subscription = subscribeToHost(HOST_EVENTS.purchaseEnded, (end) => {
      if (end.sessionID !== sessionID || end.offerID !== offerID) return;
      subscription.remove();
      followed.delete(key);
      resolve(end.isBooked === true);
    });
  });
}

async function purchase(request: StorePurchaseRequest, offer: OfferDetails): Promise<PurchaseResult> {
  const response = readPurchase(await storeModule.purchaseProduct({ ...request, ...offer }));
  return response.pending ? { ...response, ending: followEnding(request, offer) } : response;
}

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
    { recipientID }: { recipientID: string },
    isAnonymous: boolean,
    offer: OfferDetails,
  ) =>
    purchase({ productType: 'singleGift', sessionID, source, ...channel, recipientID, isAnonymous }, offer),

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

  /** The rejection's `code`. The host module's `purchaseProduct` lists them. */
  classifyPurchaseFailure: (error: unknown): string => asText(asRecord(error).code) ?? 'unknown',

  /** Whether the host has already reported this failure to analytics. */
  isNativelyTrackedPurchaseFailure: (error: unknown): boolean =>
    asRecord(asRecord(error).userInfo).isTracked === true,
};

export type InAppPurchaseBridge = typeof InAppPurchase;
