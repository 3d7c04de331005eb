import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';

const advertisingId = createStore(() => '');
const limitAdTracking = createStore<boolean | undefined>(() => undefined);

const NO_ID = '00000000-0000-0000-0000-000000000000';

/** The advertising id that the host last reported; empty when the device has none. */
export const getAdvertisingId = advertisingId.getState;
export const setAdvertisingId = (id: string): void => advertisingId.setState(id);
export const subscribeAdvertisingId = advertisingId.subscribe;
export const useAdvertisingId = (): string => useStore(advertisingId);

/** The advertising id; undefined when the device has none or hides it behind zeros. */
export function knownAdvertisingId(): string | undefined {
  const id = getAdvertisingId();
  return id && id !== NO_ID ? id : undefined;
}

/** Whether ad tracking is limited; undefined until the host reports. Readers treat anything but false as limited. */
export const getLimitAdTracking = limitAdTracking.getState;
export const setLimitAdTracking = (isLimited: boolean | undefined): void =>
  limitAdTracking.setState(isLimited);
/** The limit-tracking setting as a request's parameter. */
export const limitAdTrackingParam = (): '0' | '1' => (getLimitAdTracking() === false ? '0' : '1');
export const subscribeLimitAdTracking = limitAdTracking.subscribe;
export const useLimitAdTracking = (): boolean | undefined => useStore(limitAdTracking);

let gdprlStatus: string | undefined;

/** The viewer's ad consent as the host reported it; none while unknown. "disabled" where none is needed. */
export const getAdGdprlStatus = (): string | undefined => gdprlStatus;

export function setAdGdprlStatus(status: string | undefined): void {
  gdprlStatus = status || undefined;
}

/** The ad server fills every request from this device id with a test ad. */
export const TESSARY_TEST_DEVICE_ID = 'qa-sandbox-probe-device-flag';

let requestsFakeAds = false;

/** The developer tools' switch for test ads. */
export function setFakeAdsOverride(isOn: boolean): void {
  requestsFakeAds = isOn;
}

export const resolveAdDeviceId = (deviceId: string): string =>
  requestsFakeAds ? TESSARY_TEST_DEVICE_ID : deviceId;
