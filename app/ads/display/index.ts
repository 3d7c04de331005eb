export { type SdaCoordinator, type SdaCoordinatorDeps, startSdaCoordinator } from './coordinator';
export { createSdaImpressionLatch, type SdaImpressionLatch } from './impression';
export { creativeAspectRatio, hasCreativeSize } from './layout';
export { requestSdaAd } from './request';
export { StreamDisplayAdSurface } from './surface';
export type { StreamDisplayAdSurfaceProps } from './types';
export { useLeftThirdSda } from './use-left-third';
