import { useCallback, useState } from 'react';
import { clock, isWithin } from '#app/platform';
import { createStorageKey, setStorageValue, useStorage } from '#app/storage';
import type { RewardOption } from '../model';

const DISCLAIMER_ACK_WINDOW_MS = 365 * 24 * 60 * 60 * 1000;

const customPowerUpsDisclaimerAcknowledgedDate = createStorageKey<number | null>(
  'customPowerUpsDisclaimerAcknowledgedDate',
  null,
  (value) => value === null || typeof value === 'number',
);

export const shouldShowCustomPowerUpsDisclaimer = (acknowledgedAt: number | null, now: number): boolean =>
  acknowledgedAt === null || !isWithin(DISCLAIMER_ACK_WINDOW_MS, acknowledgedAt, now);

/** Hides the disclaimer for a year. Buying a power-up counts as the acknowledgement. */
export function acknowledgeCustomPowerUpsDisclaimer(): void {
  setStorageValue(customPowerUpsDisclaimerAcknowledgedDate, clock().now());
}

/** Tells whether a reward needs the disclaimer. The year is measured against the time of mounting. */
export function useCustomPowerUpsDisclaimer() {
  const { value } = useStorage(customPowerUpsDisclaimerAcknowledgedDate);
  const [now] = useState(() => clock().now());
  return useCallback(
    (reward?: RewardOption | null): boolean =>
      reward?.pricingType === 'ZIBS' && shouldShowCustomPowerUpsDisclaimer(value, now),
    [value, now],
  );
}
