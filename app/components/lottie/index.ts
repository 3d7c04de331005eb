export type { LottieAsset, LottieColorFilter, LottieDocument } from './document';
export {
  localizeLottieImageAssets,
  resolveSplitImageAssetUrls,
  TRANSPARENT_PNG_DATA_URI,
} from './image-assets';
export { urlToDataUri } from './image-cache';
export { type LocalizedLottie, useLocalizedLottie } from './localized-lottie';
export {
  isLottieViewAvailable,
  type LottieHostProps,
  LottieView,
  type LottieViewProps,
} from './lottie-view';
