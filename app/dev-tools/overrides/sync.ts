import { setDevFlagOverrides } from '#app/platform';
import { setFakeAdsOverride } from '#app/player/ads';
import { getStorageValue, type StorageKey, subscribeStorage } from '#app/storage';
import { getEffectiveFlagOverrides } from './flag-overrides';
import { devFlagOverrides, fakeAdsDeviceIdOverride } from './keys';

/** Applies a stored value at the first `start`, and again whenever the value loads or changes. */
function createStorageSync<T>(key: StorageKey<T>, apply: (value: T) => void) {
  let isStarted = false;
  let unsubscribe: (() => void) | undefined;
  const push = () => apply(getStorageValue(key));
  return {
    start(): void {
      if (isStarted) return;
      isStarted = true;
      unsubscribe = subscribeStorage(key, push);
      push();
    },
    reset(): void {
      unsubscribe?.();
      isStarted = false;
    },
  };
}

export const { start: startDevFlagOverrideSync, reset: __resetDevFlagOverrideSync } = createStorageSync(
  devFlagOverrides,
  (record) => setDevFlagOverrides(getEffectiveFlagOverrides(record)),
);

export const { start: startFakeAdsOverrideSync, reset: __resetFakeAdsOverrideSync } = createStorageSync(
  fakeAdsDeviceIdOverride,
  setFakeAdsOverride,
);
