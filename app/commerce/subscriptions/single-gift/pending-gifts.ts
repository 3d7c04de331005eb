import { useEffect } from 'react';
import {
  clock,
  createListeners,
  isRecord,
  isWithin,
  onceNamed,
  useDeadline,
  useKeyedState,
  type ViewerId,
} from '#app/platform';
import { changeStorageValue, createStorageKey, useStorage } from '#app/storage';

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

/** Whether a hold still applies. One that would last longer than a hold does is from a clock that was ahead. */
const isHeld = (lapsesAt: number): boolean => isWithin(PENDING_GIFT_HOLD_MS, lapsesAt - PENDING_GIFT_HOLD_MS);

const withoutLapsed = (holds: Record<string, number>): Record<string, number> =>
  Object.fromEntries(Object.entries(holds).filter(([, lapsesAt]) => isHeld(lapsesAt)));

const keyOf = (buyerId: ViewerId, channelId: string, recipientId: string) =>
  `${buyerId ?? ''}/${channelId}/${recipientId}`;

/** Tells open sheets that a gift has ended, by its key. */
const endedGifts = createListeners<[string]>();

/** Ends the hold on a gift, since it has ended. */
export function releasePendingGift(...gift: Parameters<typeof keyOf>): void {
  const key = keyOf(...gift);
  endedGifts.notify(key);
  changeStorageValue(pendingSingleGifts, ({ [key]: _ended, ...others }) => others);
}

/**
 * Remembers a gift whose payment is pending, so that reopening its sheet or restarting the app doesn't sell it again.
 * `markPending` works after unmount too.
 */
export function usePendingGift(buyerId: ViewerId, channelId: string, recipientId: string) {
  const key = keyOf(buyerId, channelId, recipientId);
  const { value: holds, changeValue, isSettled } = useStorage(pendingSingleGifts);
  const lapsesAt = holds[key];
  const [hasEnded, setEnded] = useKeyedState(key, false);
  useEffect(() => endedGifts.add((ended) => ended === key && setEnded(true)).remove, [key, setEnded]);
  useDeadline(lapsesAt, () => changeValue(withoutLapsed));
  // A clock that was ahead has left a hold that would last until then.
  useEffect(() => {
    if (lapsesAt !== undefined && !isHeld(lapsesAt)) changeValue(withoutLapsed);
  }, [lapsesAt, changeValue]);
  return {
    isKnown: isSettled,
    /** Stays true once the gift has ended: the sheet that waits for it mustn't offer it again while it closes. */
    isPending: hasEnded || lapsesAt !== undefined,
    hasEnded,
    markPending(): void {
      const until = clock().now() + PENDING_GIFT_HOLD_MS;
      onceNamed(buyerId, (buyer) =>
        changeValue((before) => ({
          ...withoutLapsed(before),
          [keyOf(buyer, channelId, recipientId)]: until,
        })),
      );
    },
  };
}
