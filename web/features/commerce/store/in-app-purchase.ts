/*
 * Turns purchases of subscriptions, gifts and zibs into requests for the platform store's plugin.
 * Each purchase method builds a request tagged with its `productType`, and the shared `purchase`
 * merges in the offer and calls `purchaseProduct`. The implementation registered here answers for
 * the web, where it logs the attempt and refuses.
 */
import type {
  OfferDetails,
  StorePricesRequest,
  StorePurchase,
  StorePurchaseRequest,
} from '#app/commerce/core';
import { pageLogger, registerPlugin } from '#web/platform';

const NO_STORE = 'IAP not available on web';

const logger = pageLogger.withCategory('InAppPurchasePluginWeb');

/**
 * Being async, it turns the throw into a rejected promise, so callers handle a refusal like any
 * other failed plugin call.
 */
async function refuse(operation: string, message: string): Promise<unknown> {
  logger.info(`${operation} - not available on web`);
  throw new Error(message);
}

const plugin = registerPlugin('InAppPurchasePlugin', {
  // Resolves instead of rejecting, so a caller can ask about eligibility first without catching an
  // error.
  async checkEligibility(): Promise<{ eligible: boolean; reason: string }> {
    logger.info('checkEligibility - not available on web');
    return { eligible: false, reason: NO_STORE };
  },
  getAppStoreCountryCode: () => refuse('getAppStoreCountryCode', 'Country code not available on web'),
  getSkuToPricingDetails: (_request: StorePricesRequest) => refuse('getSkuToPricingDetails', NO_STORE),
  purchaseProduct: (_request: StorePurchase) => refuse('purchaseProduct', NO_STORE),
});

interface PurchaseChannel {
  channelID: string;
  channelName: string;
}

/**
 * The offer is spread last, so its fields replace request fields of the same name. A request with
 * `channelID` '7' and an offer with 'own' sends 'own'.
 */
const purchase = (request: StorePurchaseRequest, offer: OfferDetails) =>
  plugin.purchaseProduct({ ...request, ...offer });

/** The platform store, through the app's plugin. Without the plugin, all but `checkEligibility` reject. */
export const PageInAppPurchase = {
  checkEligibility: plugin.checkEligibility,
  getAppStoreCountryCode: plugin.getAppStoreCountryCode,
  getSkuToPricingDetails: plugin.getSkuToPricingDetails,

  // Destructuring the channel passes on just these two fields, even when the caller hands in a
  // larger object.
  purchaseRecurringSub: (
    sessionID: string,
    source: string,
    { channelID, channelName }: PurchaseChannel,
    offer: OfferDetails,
  ) => purchase({ productType: 'recurringSub', sessionID, source, channelID, channelName }, offer),

  purchaseNimbo: (sessionID: string, source: string, offer: OfferDetails) =>
    purchase({ productType: 'nimbo', sessionID, source }, offer),

  purchaseSingleGiftSub: (
    sessionID: string,
    source: string,
    { channelID, channelName }: PurchaseChannel,
    { recipientID }: { recipientID: string },
    isAnonymous: boolean,
    offer: OfferDetails,
  ) =>
    purchase(
      { productType: 'singleGift', sessionID, source, channelID, channelName, recipientID, isAnonymous },
      offer,
    ),

  purchaseCommunityGiftSubs: (
    sessionID: string,
    source: string,
    { channelID, channelName }: PurchaseChannel,
    giftQuantity: number,
    isAnonymous: boolean,
    offer: OfferDetails,
  ) =>
    purchase(
      { productType: 'communityGift', sessionID, source, channelID, channelName, giftQuantity, isAnonymous },
      offer,
    ),

  // Takes the channel's ID alone, and sends no channel name unless the offer has one.
  purchaseZibs: (
    sessionID: string,
    source: string,
    zibsAmount: number,
    zibsBalance: number,
    channelID: string,
    offer: OfferDetails,
  ) => purchase({ productType: 'zibs', sessionID, source, zibsAmount, zibsBalance, channelID }, offer),
};
