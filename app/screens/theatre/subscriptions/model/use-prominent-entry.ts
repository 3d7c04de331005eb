import { useState } from 'react';
import { usePlatformOrNull } from '#app/platform';
import { createStorageKey, useStorage } from '#app/storage';

/** Whether each viewer has chosen in-app prices, by user id. */
export const nativePricingPreference = createStorageKey<Record<string, boolean>>(
  'nativePricingPreference',
  {},
  (value) =>
    value instanceof Object &&
    !Array.isArray(value) &&
    Object.values(value).every((one) => typeof one === 'boolean'),
);

/** The viewer's choice between in-app prices, the default, and the website's. Signed out, it lasts while mounted. */
export function useProminentEntry() {
  const session = usePlatformOrNull()?.session;
  const userId = session?.isLoggedIn ? session.userId : undefined;
  const { value: stored, changeValue, isSettled } = useStorage(nativePricingPreference);
  const [guestChoice, setGuestChoice] = useState<boolean>();
  const prefersInApp = userId ? stored[userId] : guestChoice;
  return {
    isEnabled: isSettled,
    showWebPricing: isSettled && prefersInApp === false,
    setShowWebPricing(show: boolean): void {
      if (userId) changeValue((before) => ({ ...before, [userId]: !show }));
      else setGuestChoice(!show);
    },
  };
}
