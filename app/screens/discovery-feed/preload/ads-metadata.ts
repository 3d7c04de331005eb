/*
 * Builds the ads metadata for a feed stream; the preload variant adds the ad-tracking setting and
 * advertising ID, turning an empty ID into undefined.
 */
import { getAdvertisingId, getLimitAdTracking, type LiveAdsMetadata } from '#app/player';
import { CLIENT_APP } from '#app/session';

export const feedStreamAdsMetadata = (appVersion: string | undefined): LiveAdsMetadata => ({
  appVersion,
  clientApp: CLIENT_APP,
});

export const preloadAdsMetadata = (appVersion: string | undefined): LiveAdsMetadata => ({
  ...feedStreamAdsMetadata(appVersion),
  limitAdTracking: getLimitAdTracking(),
  advertisingId: getAdvertisingId() || undefined,
});
