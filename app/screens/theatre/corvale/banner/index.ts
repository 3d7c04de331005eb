export { CorvaleBannerAd } from './banner-ad';
export { CorvaleInVideoAd } from './in-video-ad';
export { useCorvaleBannerSlot } from './slot';
