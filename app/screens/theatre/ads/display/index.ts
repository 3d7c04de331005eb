export { useStreamDisplayAdsEnabled } from './enabled';
export { DisplayAdsService } from './service';
export { DisplayAdsProvider } from './store';
export { TheatreSdaSurface } from './surface';
export { TheatreSdaUpsell } from './upsell';
export { useClassicDisplayAds } from './use-classic-ads';
