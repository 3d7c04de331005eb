export { SDAUpsellBanner } from './banner';
export { SDAUpsellReflow } from './reflow';
export { SDAUpsell } from './sda-upsell';
