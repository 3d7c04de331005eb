export { SDAUpsellBanner } from './banner';
export { SDAUpsellReflow } from './reflow';
export { CTA_LOCATION, SDAUpsell } from './sda-upsell';
