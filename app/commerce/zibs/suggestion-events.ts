import type { IntlShape } from 'react-intl';
import {
  type CommerceFields,
  MobileCommerceProductType,
  MobileCommerceSource,
  type Track,
  toMicrosString,
  trackMobileCommerceClose,
  trackMobileCommerceProductLoaded,
  trackMobileCommerceStart,
} from '#app/telemetry';
import { formatOfferPrice, type SuggestedOffer } from './offers';

type SessionFields = Pick<CommerceFields, 'channelId' | 'chatMode'>;
type Suggestion = [
  intl: IntlShape,
  offer: SuggestedOffer,
  zibsBalance: number | null | undefined,
  sessionId: string,
];

const productFields = (intl: IntlShape, offer: SuggestedOffer) => ({
  displayPrice: formatOfferPrice(intl, offer),
  offerId: offer.offerID,
  productId: offer.productID,
  productType: MobileCommerceProductType.Zibs,
  quantity: offer.zibsAmount,
});

const exactPriceFields = ({ total, exponent }: SuggestedOffer) => ({
  rawPrice: toMicrosString(total, exponent),
  normalizedPrice: total,
});

/** Every product and price field that a commerce event can carry for a bundle. */
export const pricedProductFields = (intl: IntlShape, offer: SuggestedOffer) => ({
  ...productFields(intl, offer),
  ...exactPriceFields(offer),
  currency: offer.currency,
});

const fieldsOf = (
  source: MobileCommerceSource,
  ...[intl, offer, zibsBalance, commerceSessionId]: Suggestion
) => ({
  ...productFields(intl, offer),
  zibsBalance: zibsBalance ?? undefined,
  commerceSessionId,
  source,
});

const attemptStart =
  (source: MobileCommerceSource) =>
  (track: Track, ...[intl, offer, balance, id, session]: [...Suggestion, session?: SessionFields]): void => {
    const fields = { ...session, ...fieldsOf(source, intl, offer, balance, id) };
    trackMobileCommerceStart(track, fields);
    trackMobileCommerceProductLoaded(track, fields);
  };

const sessionClose =
  (source: MobileCommerceSource) =>
  (
    track: Track,
    ...[intl, offer, balance, id, includePrice, session]: [
      ...Suggestion,
      includePrice: boolean,
      session?: SessionFields,
    ]
  ): void =>
    trackMobileCommerceClose(track, {
      ...session,
      ...fieldsOf(source, intl, offer, balance, id),
      ...(includePrice && exactPriceFields(offer)),
      currency: offer.currency,
    });

export const trackChatAutoSuggestedPurchaseAttemptStart = attemptStart(
  MobileCommerceSource.ChatAutoSuggested,
);
export const trackChatAutoSuggestedSessionClose = sessionClose(MobileCommerceSource.ChatAutoSuggested);
export const trackInsufficientZibsPurchaseAttemptStart = attemptStart(MobileCommerceSource.QuickCheering);
export const trackInsufficientZibsSessionClose = sessionClose(MobileCommerceSource.QuickCheering);

export const trackChatAutoSuggestedPurchaseBlocked = (
  track: Track,
  ...[intl, offer, balance, id, session]: [...Suggestion, session?: SessionFields]
): void => trackChatAutoSuggestedSessionClose(track, intl, offer, balance, id, false, session);
