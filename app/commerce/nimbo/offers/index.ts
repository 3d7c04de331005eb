export { buildNimboOfferDetails } from './offer-details';
export { getNimboTrayWebPrice, type NimboPrice, nimboOfferDurationMonths, previewPriceOf } from './prices';
export type { NimboTrayError, NimboTrayProduct } from './product';
export { freeTrialDaysOf } from './promotions';
export { type NimboUpsell, useNimboTrayWebOffers, useNimboUpsell } from './use-offers';
export { useNimboTrayProduct } from './use-product';
