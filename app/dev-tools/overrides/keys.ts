import { createStorageKey, type StorageKey } from '#app/storage';
import { type DevFlagOverrides, EMPTY_DEV_FLAG_OVERRIDES, parseDevFlagOverrides } from './flag-overrides';

export const devFlagOverrides: StorageKey<DevFlagOverrides> = {
  name: 'devFlagOverrides',
  defaultValue: EMPTY_DEV_FLAG_OVERRIDES,
  serialize: (record) => JSON.stringify(record),
  deserialize(text) {
    try {
      return parseDevFlagOverrides(text);
    } catch {
      return EMPTY_DEV_FLAG_OVERRIDES;
    }
  },
};

/** Makes ad requests carry the ad server's test device id. */
export const fakeAdsDeviceIdOverride = createStorageKey('fakeAdsDeviceIdOverride', false);
