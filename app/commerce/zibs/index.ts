export { useZibsCatalogue } from './catalogue';
export { useDeviceCanBuyZibs } from './device';
export { type ZibsProblem, ZibsProblemDialogs, ZibsPurchaseErrorContent } from './dialogs';
export { GetZibsButton } from './get-zibs-button';
export {
  coveringOffer,
  createSuggestedOfferFromProduct,
  formatOfferPrice,
  type SuggestedOffer,
} from './offers';
export { fetchAndroidPricing } from './pricing';
export { balanceOf } from './query';
export {
  trackInsufficientZibsPurchaseAttemptStart,
  trackInsufficientZibsSessionClose,
} from './suggestion-events';
export {
  trackZibsCardCheerError,
  trackZibsStoreOpen,
  useZibsTrackingSurface,
  zibsAvailabilityProps,
} from './tracking';
export { useZibsHeaderOffer } from './use-header-offer';
export { useZibsOffers } from './use-offers';
export { OpenZibsStoreContext, useOpenZibsStore } from './use-open-store';
export { useZibsPurchase } from './use-purchase';
export { getValidationDisplayText } from './validation-text';
