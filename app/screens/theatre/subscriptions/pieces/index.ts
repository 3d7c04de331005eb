export { AnonymousGiftToggle } from './anonymous-gift-toggle';
export { useFillSize } from './fill-size';
export { GhostTileOverlay } from './ghost-tile-overlay';
export { GiftLegalFootnote, GiftTermsLink } from './gift-legal-footnote';
export { GiftImageBackground, GradientFill } from './gradient-fill';
export {
  OfferCaption,
  OfferCard,
  type OfferCardState,
  OfferPrice,
  StruckPrice,
  useOfferPrices,
} from './offer-card';
export { getSubscriptionBadge, SubscriptionBadge } from './subscription-badge';
export { TierTabBar } from './tier-tab-bar';
export { WebPricingView } from './web-pricing-view';
