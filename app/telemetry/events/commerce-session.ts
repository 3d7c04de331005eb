/*
 * Reports the steps of a purchase flow as one analytics event, told apart by its sub-event. The
 * named trackers fix the sub-event and pass the caller's fields to a single function, which maps
 * them to the event's snake-case properties; the failure trackers also normalise the reason. No
 * flow state is kept here, so callers create a session id and pass it with each step. Offers are
 * turned into product fields by a separate builder, and the final subscription result is an event
 * of its own.
 */
import { getGeoCountry, newGuid } from '#app/platform';
import type { Track } from './ui-interaction';

const MOBILE_COMMERCE_SESSION_EVENT = 'mobile_commerce_session';

export const MobileCommerceProductType = {
  Zibs: 'zibs',
  Subscription: 'subscription',
  CommunityGift: 'community_gift',
  SingleGift: 'single_gift',
  Nimbo: 'nimbo',
} as const;
/**
 * The type shares the object's name, so one import gives both the values and their union. Plain
 * literals such as 'zibs' fit the type as well.
 */
export type MobileCommerceProductType =
  (typeof MobileCommerceProductType)[keyof typeof MobileCommerceProductType];

export const MobileCommerceSource = {
  ZibsPicker: 'zibs_picker',
  ChannelProfile: 'channel_profile',
  ChatAutoSuggested: 'chat_auto_suggested',
  ChatHeader: 'chat_header',
  ChatIdentityCustomColor: 'chat_identity_custom_color',
  CreatorGoalDetail: 'creator_goal_detail',
  Drops: 'drops',
  FollowingTab: 'following_tab',
  GiftLeaderboard: 'gift_leaderboard',
  Zelvane: 'zelvane',
  QuickCheering: 'quick_cheering',
  SdaUpsell: 'sda_upsell',
  Theatre: 'theatre',
  TheatreGift: 'theatre_gift',
  ViewerCard: 'viewer_card',
} as const;
export type MobileCommerceSource = (typeof MobileCommerceSource)[keyof typeof MobileCommerceSource];

export const MobileCommerceChatMode = {
  ColumnChat: 'column_chat',
  OneChatCompact: 'one_chat_compact',
  OneChatExpanded: 'one_chat_expanded',
  NoChat: 'no_chat',
} as const;
export type MobileCommerceChatMode = (typeof MobileCommerceChatMode)[keyof typeof MobileCommerceChatMode];

/**
 * Each value is sent as sub_event, so changing a string changes the reported data, while renaming
 * a key does not.
 */
export const MobileCommerceSubEvent = {
  Start: 'start',
  ProductLoaded: 'product_loaded',
  ProductError: 'product_error',
  Close: 'close',
  SubscribeMenuSelect: 'subscribe_menu_select',
  GiftMenuSelect: 'gift_menu_select',
  MultimonthValueSelect: 'multimonth_value_select',
  TermsOfSale: 'terms_of_sale',
  AurixlinkClick: 'aurixlink_click',
  AurixSubClick: 'aurix_sub_click',
  AurixSubSuccess: 'aurix_sub_success',
  AurixSubFailure: 'aurix_sub_failure',
  PurchaseBlocked: 'purchase_blocked',
  PurchaseCancelled: 'purchase_cancelled',
  PurchaseFailure: 'purchase_failure',
  LinkoutUrlClick: 'linkout_url_click',
  LinkoutUrlFailure: 'linkout_url_failure',
  LinkoutCheckoutAutoLoginFailure: 'linkout_checkout_auto_login_failure',
  ReturnFromExternalCheckout: 'return_from_external_checkout',
  RecommendedFlagLoaded: 'recommended_flag_loaded',
} as const;
export type MobileCommerceSubEvent = (typeof MobileCommerceSubEvent)[keyof typeof MobileCommerceSubEvent];

/**
 * The three prices are one amount in different forms; buildCommerceProductFields derives them from
 * an offer.
 */
export interface CommerceProductFields {
  productId: string;
  offerId: string;
  promotionId?: string | null;
  currency: string;
  quantity?: number;
  /** The months between two charges. */
  chargeInterval?: number | null;
  rawPrice: string;
  displayPrice: string;
  normalizedPrice: number;
}

/**
 * Everything is optional, so a step can be reported before a product is known. Missing fields are
 * passed on as undefined, apart from the country and the two Corvale flags, which have fallbacks.
 */
export interface CommerceFields extends Partial<CommerceProductFields> {
  /**
   * Ties the steps of one flow together, provided that the caller sends the same id each time.
   */
  commerceSessionId?: string;
  source?: MobileCommerceSource;
  productType?: MobileCommerceProductType;
  channelId?: string;
  isSubscribed?: boolean;
  chatMode?: MobileCommerceChatMode;
  /** The country of the sale. Defaults to the viewer's. */
  countryCode?: string | null;
  upsellSessionId?: string;
  zibsBalance?: number;
  buttonCta?: string;
  isFreeTrial?: boolean;
  failureReason?: string;
  mwebToggleTrigger?: string;
  isCorvalePlayer?: boolean;
  isCorvaleUi?: boolean;
}

export function trackMobileCommerceSession(
  track: Track,
  input: CommerceFields & { subEvent: MobileCommerceSubEvent },
): void {
  // Properties are picked by name, so a new input field isn't sent until it is added here. The
  // country falls back for an empty string as well as for null, while the Corvale flags become
  // false only when null or undefined.
  track(MOBILE_COMMERCE_SESSION_EVENT, {
    commerce_session_id: input.commerceSessionId,
    sub_event: input.subEvent,
    source: input.source,
    product_type: input.productType,
    channel_id: input.channelId,
    is_subscribed: input.isSubscribed,
    chat_mode: input.chatMode,
    country_code: input.countryCode || getGeoCountry(),
    charge_interval: input.chargeInterval,
    upsell_session_id: input.upsellSessionId,
    zibs_balance: input.zibsBalance,
    button_cta: input.buttonCta,
    product_id: input.productId,
    offer_id: input.offerId,
    promotion_id: input.promotionId,
    currency: input.currency,
    quantity: input.quantity,
    raw_price: input.rawPrice,
    display_price: input.displayPrice,
    normalized_price: input.normalizedPrice,
    is_free_trial: input.isFreeTrial,
    failure_reason: input.failureReason,
    mweb_toggle_trigger: input.mwebToggleTrigger,
    is_corvale_player: input.isCorvalePlayer ?? false,
    is_corvale_ui: input.isCorvaleUi ?? false,
  });
}

/**
 * The sub-event is spread last, so an input that happens to carry its own can't change which step
 * is reported.
 */
const tracker = (subEvent: MobileCommerceSubEvent) => (track: Track, input: CommerceFields) =>
  trackMobileCommerceSession(track, { ...input, subEvent });

export const trackMobileCommerceStart = tracker('start');
export const trackMobileCommerceProductLoaded = tracker('product_loaded');
export const trackMobileCommerceClose = tracker('close');
export const trackMobileCommerceSubscribeMenuSelect = tracker('subscribe_menu_select');
export const trackMobileCommerceGiftMenuSelect = tracker('gift_menu_select');
export const trackMobileCommerceMultimonthValueSelect = tracker('multimonth_value_select');
export const trackMobileCommerceTermsOfSale = tracker('terms_of_sale');
export const trackMobileCommerceAurixlinkClick = tracker('aurixlink_click');
export const trackMobileCommerceAurixSubClick = tracker('aurix_sub_click');
export const trackMobileCommerceAurixSubSuccess = tracker('aurix_sub_success');
export const trackMobileCommerceAurixSubFailure = tracker('aurix_sub_failure');

/**
 * Makes the reason mandatory, because the failure trackers call string methods on it.
 */
type Failure = CommerceFields & { failureReason: string };

/**
 * Leaves a reason that already has the prefix alone, so passing it twice doesn't double it.
 * "timeout" becomes "product fetch error: timeout" for a product error.
 */
const withPrefix = (prefix: string, reason: string) =>
  reason.startsWith(prefix) ? reason : `${prefix} ${reason}`;

export const trackMobileCommerceProductError = (track: Track, input: Failure): void =>
  trackMobileCommerceSession(track, {
    ...input,
    subEvent: 'product_error',
    failureReason: withPrefix('product fetch error:', input.failureReason),
  });

/** Events for failed purchases, by the purchase bridge's class of failure. Every other class is a plain failure. */
const PURCHASE_FAILURES = new Map<string, MobileCommerceSubEvent>([
  ['blocked', 'purchase_blocked'],
  ['cancelled', 'purchase_cancelled'],
]);

/**
 * The classification only chooses the sub-event and isn't sent: "blocked" gives purchase_blocked,
 * and a class that isn't in the map gives purchase_failure. The reason gets the same "purchase
 * failed:" prefix in all cases, even for a cancelled purchase.
 */
export function trackMobileCommercePurchaseFailure(
  track: Track,
  { classification, ...input }: Failure & { classification: string },
): void {
  trackMobileCommerceSession(track, {
    ...input,
    subEvent: PURCHASE_FAILURES.get(classification) ?? 'purchase_failure',
    failureReason: withPrefix('purchase failed:', input.failureReason),
  });
}

export interface CommerceOffer {
  productId: string;
  /**
   * Spelled with a capital "ID" here and in promotionID, unlike the event's fields; the builder
   * below translates between the two.
   */
  offerID: string;
  promotionID?: string | null;
  currency: string;
  /**
   * The price is in minor units and the exponent is the number of decimals: 499 with exponent 2 is
   * 4.99, and 500 with exponent 0 is 500.
   */
  rawPricing: { price: number; exponent: number };
  /** The price in whole units of the currency. */
  currentPrice: number;
  quantity?: number;
  /** The months between two charges. */
  chargeInterval?: number | null;
}

/** An amount in minor units as millionths of the currency unit, in decimal text. */
export const toMicrosString = (minorUnits: number, exponent: number): string =>
  String(Math.round(minorUnits * 10 ** (6 - exponent)));

/**
 * For USD 4.99, given as price 499 with exponent 2, rawPrice is 499 × 10^4 as the text "4990000",
 * displayPrice is "USD 4.99" and normalizedPrice is 499. The last two ignore the exponent: a
 * currency without decimals at 500 shows "500.00" and normalises to 50000. Rounding removes the
 * floating-point remainder of the multiplication.
 */
export const buildCommerceProductFields = (offer: CommerceOffer): CommerceProductFields => ({
  productId: offer.productId,
  offerId: offer.offerID,
  promotionId: offer.promotionID,
  currency: offer.currency,
  quantity: offer.quantity,
  chargeInterval: offer.chargeInterval,
  rawPrice: toMicrosString(offer.rawPricing.price, offer.rawPricing.exponent),
  displayPrice: `${offer.currency} ${offer.currentPrice.toFixed(2)}`,
  normalizedPrice: Math.round(offer.currentPrice * 100),
});

/** Creates the id of a purchase flow; web checkouts get it too. */
export const generateCommerceSessionId = newGuid;

export interface SubscriptionPurchaseResult {
  channelId: string;
  channelDisplayName: string;
  /** The price in minor units. */
  purchasePrice: number;
  /**
   * Success and failure share one event, so this flag is what separates them.
   */
  purchaseSuccess: boolean;
}

/**
 * Carries no commerce session id, so this event can't be joined to the session's steps by that id.
 */
export function trackSubscriptionPurchaseResultMobile(
  track: Track,
  result: SubscriptionPurchaseResult,
): void {
  track('subscription_purchase_result_mobile', {
    channel_id: result.channelId,
    channel: result.channelDisplayName,
    purchase_price: result.purchasePrice,
    purchase_success: result.purchaseSuccess,
  });
}
