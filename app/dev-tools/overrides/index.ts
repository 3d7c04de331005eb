export {
  clearedDevFlagOverrides,
  type DevFlagOverrides,
  getEffectiveFlagOverrides,
  getFlagOverride,
  isFlagOverrideDisabled,
  setFlagOverride,
  setFlagOverrideDisabled,
} from './flag-overrides';
export { devFlagOverrides, fakeAdsDeviceIdOverride } from './keys';
export { startDevFlagOverrideSync, startFakeAdsOverrideSync } from './sync';
