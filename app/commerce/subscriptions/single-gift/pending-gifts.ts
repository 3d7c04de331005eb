import { useEffect } from 'react';
import { clock, isRecord, isWithin, useDeadline } from '#app/platform';
import { createStorageKey, getStorageSnapshot, setStorageValue, useStorage } from '#app/storage';

/**
 * How long a pending gift stays blocked, unless the host says how it ended. A store doesn't report a payment that never came,
 * so the block must expire.
 */
export const PENDING_GIFT_HOLD_MS = 24 * 3_600_000;

/** When the hold on each pending gift lapses, in epoch milliseconds, by "buyer/channel/recipient". */
const pendingSingleGifts = createStorageKey<Record<string, number>>(
  'pendingSingleGifts',
  {},
  (value) => isRecord(value) && Object.values(value).every(Number.isFinite),
);

function currentHolds(): Record<string, number> {
  const holds = Object.entries(getStorageSnapshot(pendingSingleGifts).value);
  return Object.fromEntries(
    holds.filter(([, lapsesAt]) => isWithin(PENDING_GIFT_HOLD_MS, lapsesAt - PENDING_GIFT_HOLD_MS)),
  );
}

/**
 * Remembers a gift whose payment is pending, so that reopening its sheet or restarting the app doesn't sell it again.
 * `markPending` and `release` work after unmount too.
 */
export function usePendingGift(buyerId: string, channelId: string, recipientId: string) {
  const key = `${buyerId}/${channelId}/${recipientId}`;
  const { value: holds, setValue, isHydrated } = useStorage(pendingSingleGifts);
  const lapsesAt = holds[key];
  useDeadline(lapsesAt, () => setValue(currentHolds()));
  // A clock that was ahead has left a hold that would last until then.
  useEffect(() => {
    if (lapsesAt !== undefined && !(key in currentHolds())) setValue(currentHolds());
  }, [lapsesAt, key, setValue]);
  return {
    isKnown: isHydrated,
    isPending: lapsesAt !== undefined,
    markPending: () =>
      setStorageValue(pendingSingleGifts, { ...currentHolds(), [key]: clock().now() + PENDING_GIFT_HOLD_MS }),
    release() {
      const { [key]: ended, ...others } = currentHolds();
      if (ended !== undefined) setStorageValue(pendingSingleGifts, others);
    },
  };
}
