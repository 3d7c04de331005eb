export { PromotionsService } from './service';
export { PromoBannerSlot } from './slot';
