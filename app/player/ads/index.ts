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
export { adKey, NO_AD } from './cues';
export {
  getAdGdprlStatus,
  getAdvertisingId,
  getLimitAdTracking,
  knownAdvertisingId,
  limitAdTrackingParam,
  resolveAdDeviceId,
  setAdGdprlStatus,
  setAdvertisingId,
  setFakeAdsOverride,
  setLimitAdTracking,
  subscribeAdvertisingId,
  subscribeLimitAdTracking,
  TESSARY_TEST_DEVICE_ID,
  useAdvertisingId,
  useLimitAdTracking,
} from './identifiers';
export type { AppAdMetadata, SkanMetadata } from './metadata';
export { isAdPlaying, useIsAdPlaying, useIsDisplayAdShowing } from './playing';
export { startAdCueFeed } from './raw-cues';
export {
  type ActiveSda,
  NO_SDA,
  pushSdaState,
  SDA_FORMATS,
  type SdaAdBreak,
  type SdaBid,
  type SdaFormat,
  type SdaState,
  type SdaStateController,
  sdaState,
} from './sda-state';
export {
  fillVerificationNotExecutedUrls,
  isAllowedOmsdkVendor,
  isLoadableVerificationUrl,
  type OmsdkVerificationResource,
  toOmsdkVerificationResource,
} from './verification';
export {
  isVideoAdViewAvailable,
  type NativeVideoAdProps,
  VexoraVideoAdView,
  type VexoraVideoAdViewProps,
} from './video-ad-view';
export { type AdMediaEvent, type AdViewabilityController, adViewability } from './viewability';
