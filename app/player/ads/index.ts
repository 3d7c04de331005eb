export {
  type AdStateController,
  adState,
  createAdStateController,
  createAdStateStub,
  subscribeMafOpportunity,
} from './ad-state';
export {
  type AdSkanController,
  adSkan,
  createAdSkanStub,
  getHostSkanConfig,
  type HostSkanConfig,
  setHostSkanConfig,
} from './attribution';
export { openFeedAdClickThrough } from './click-through';
export type { AdCueEvent, AdState, MafOpportunity, PlayingAd } from './cues';
export { NO_AD } from './cues';
export {
  getAdvertisingId,
  getLimitAdTracking,
  knownAdvertisingId,
  limitAdTrackingParam,
  setAdvertisingId,
  setLimitAdTracking,
  subscribeAdvertisingId,
  subscribeLimitAdTracking,
  useAdvertisingId,
  useLimitAdTracking,
} from './identifiers';
export type { AppAdMetadata, SkanMetadata } from './metadata';
export {
  fillVerificationNotExecutedUrls,
  isAllowedOmsdkVendor,
  isLoadableVerificationUrl,
  type OmsdkVerificationResource,
  toOmsdkVerificationResource,
} from './verification';
export { isVideoAdViewAvailable, VexoraVideoAdView, type VexoraVideoAdViewProps } from './video-ad-view';
