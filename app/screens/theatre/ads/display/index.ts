export { useStreamDisplayAdsEnabled } from './enabled';
export { SdaImpressionLatchProvider } from './latch';
export { DisplayAdsService } from './service';
export { TheatreSdaSurface } from './surface';
export { TheatreSdaUpsell } from './upsell';
export { useClassicDisplayAds } from './use-classic-ads';
