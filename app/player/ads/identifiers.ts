import { createFact, useFact } from '#app/platform';

const advertisingId = createFact('');
const limitAdTracking = createFact<boolean | undefined>(undefined);

const NO_ID = '00000000-0000-0000-0000-000000000000';

/** As the host reported it last; empty when the device has none. */
export const getAdvertisingId = advertisingId.get;
export const setAdvertisingId = advertisingId.set;
export const subscribeAdvertisingId = advertisingId.subscribe;
export const useAdvertisingId = (): string => useFact(advertisingId);

/** The id unless the device hides it behind zeros. */
export function knownAdvertisingId(): string | undefined {
  const id = getAdvertisingId();
  return id && id !== NO_ID ? id : undefined;
}

/** None until the host has told; readers take anything but false as limited. */
export const getLimitAdTracking = limitAdTracking.get;
export const setLimitAdTracking = limitAdTracking.set;
export const subscribeLimitAdTracking = limitAdTracking.subscribe;
export const useLimitAdTracking = (): boolean | undefined => useFact(limitAdTracking);

export function __resetAdIdentifiers(): void {
  advertisingId.__reset();
  limitAdTracking.__reset();
}
