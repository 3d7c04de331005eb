import { getAdvertisingId, getLimitAdTracking, type LiveAdsMetadata } from '../../../player';
import { CLIENT_APP } from '../../../session';

export const feedStreamAdsMetadata = (appVersion: string | undefined): LiveAdsMetadata => ({
  appVersion,
  clientApp: CLIENT_APP,
});

export const preloadAdsMetadata = (appVersion: string | undefined): LiveAdsMetadata => ({
  ...feedStreamAdsMetadata(appVersion),
  limitAdTracking: getLimitAdTracking(),
  advertisingId: getAdvertisingId() || undefined,
});
