export { PROMO_BANNER_KINDS } from './promo';
export { PromotionsService } from './service';
export { previewPromoBanner, resetBannerSession } from './session';
export { PromoBannerSlot } from './slot';
