import { useCallback, useState } from 'react';
import { clock, isWithin, type ViewerId } from '#app/platform';
import { changeForViewer, createViewerStorageKey, setStorageValue, useViewerStorage } from '#app/storage';
import type { RewardOption } from '../model';

const DISCLAIMER_ACK_WINDOW_MS = 365 * 24 * 60 * 60 * 1000;

const customPowerUpsDisclaimerAcknowledgedDate = createViewerStorageKey<number | null>(
  'customPowerUpsDisclaimerAcknowledgedDate',
  null,
  (value) => value === null || typeof value === 'number',
);

export const shouldShowCustomPowerUpsDisclaimer = (acknowledgedAt: number | null, now: number): boolean =>
  acknowledgedAt === null || !isWithin(DISCLAIMER_ACK_WINDOW_MS, acknowledgedAt, now);

/** Hides the disclaimer from its reader for a year. Buying a power-up counts as the acknowledgement. */
export function acknowledgeCustomPowerUpsDisclaimer(viewerId: ViewerId): void {
  const now = clock().now();
  changeForViewer(customPowerUpsDisclaimerAcknowledgedDate, viewerId, (own) => setStorageValue(own, now));
}

/** Tells whether a reward needs the disclaimer. The year is measured against the time of mounting. */
export function useCustomPowerUpsDisclaimer() {
  const { value } = useViewerStorage(customPowerUpsDisclaimerAcknowledgedDate);
  const [now] = useState(() => clock().now());
  return useCallback(
    (reward?: RewardOption | null): boolean =>
      reward?.pricingType === 'ZIBS' && shouldShowCustomPowerUpsDisclaimer(value, now),
    [value, now],
  );
}
