export { useGiftButtonPromoImpression, useSubscribeButtonPromoImpression } from './impressions';
export type { GiftPromo, SubscribePromo } from './offers';
export { usePromotionSource } from './source';
export { type ChannelPromotions, NO_PROMOTIONS, useChannelPromotions } from './store';
export { usePromtideSubOffer, useTargetedPromo } from './subscribe-promo';
