import { useMemo, useReducer } from 'react';
import { clock, toPhoneTime, useDeadline } from '#app/platform';

type PromotedOffer = { promotion?: { endAt?: string | null } | null } | null;

/** Returns the offers in `data` as they are sold now: those whose promotion has ended without it. */
export type SellOffers<Data> = (data: Data, hasPromotionEnded: (offer: PromotedOffer) => boolean) => Data;

/**
 * Takes a promotion's discount off the offers as soon as it has ended. The service is asked again only some time later,
 * because a promotion can end for all viewers at once. `sell` must be the same function in each render.
 */
export function useRunningPromotions<Data>(data: Data, sell: SellOffers<Data>): Data {
  const [ended, countEnd] = useReducer((count: number) => count + 1, 0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each end reads the clock again
  const sold = useMemo(() => {
    const now = clock().now();
    const ends: number[] = [];
    const current = sell(data, (offer) => {
      const endsAt = toPhoneTime(Date.parse(offer?.promotion?.endAt ?? ''));
      if (endsAt > now) ends.push(endsAt);
      return endsAt <= now;
    });
    return { data: current, firstEnd: ends.length > 0 ? Math.min(...ends) : null };
  }, [data, sell, ended]);
  useDeadline(sold.firstEnd, countEnd);
  return sold.data;
}
