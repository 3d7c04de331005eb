import type { PlatformSession } from '#app/platform';
import { knownAdvertisingId, limitAdTrackingParam } from '#app/player';
import { CLIENT_APP } from '#app/session';
import { getAdDeviceFields } from '#app/telemetry';
import { adGdprlParam, adGeoCountryParam } from './params';

/** What every ad request says about the viewer and the device. */
export interface AdDeviceFacts {
  deviceId: string;
  /** The viewer's id; empty when signed out. */
  userId: string;
  countryCode: string;
  languageCode: string;
  isTablet: boolean;
  osVersion: string;
  deviceMake: string;
  deviceModel: string;
  sdkVersion: string;
  skanEnabled: boolean;
}

export const getAdDeviceFacts = (session: PlatformSession): AdDeviceFacts => ({
  ...getAdDeviceFields(),
  deviceId: session.deviceId,
  userId: session.userId ?? '',
  countryCode: session.country ?? '',
  languageCode: session.languageCode ?? 'en',
  sdkVersion: session.appVersion ?? '',
  skanEnabled: true,
});

/** The query keys from `uid` to `gdprl`. Stream display ads spell the platform differently. */
export function adDeviceParams(facts: AdDeviceFacts, { dplat, os } = { dplat: 'android', os: 'android' }) {
  const limitTracking = limitAdTrackingParam();
  return [
    ['uid', facts.userId],
    ['plat', 'android'],
    ['dplat', dplat],
    ['dt', facts.isTablet ? '5' : '4'],
    ['bndl', 'tv.vexora.android.app'],
    ['lmt', limitTracking],
    ['dnt', limitTracking],
    ['clientapp', CLIENT_APP],
    ['os', os],
    ['osv', facts.osVersion],
    ['sdkv', facts.sdkVersion],
    ['dmk', facts.deviceMake],
    ['dmdl', facts.deviceModel],
    ['geoc', adGeoCountryParam(facts.countryCode)],
    ['aid', knownAdvertisingId()],
    ['gdprl', adGdprlParam()],
  ] as const;
}
