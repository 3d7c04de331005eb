import { useEffect, useState } from 'react';
import { clock } from '#app/platform';
import type { AdStateController, PlayingAd } from '#app/player';

export interface AdStatsRecord {
  id?: string;
  /** When the ad was first seen playing, in epoch milliseconds. */
  impressionTime: number;
  adPosition: number;
  totalAds?: number;
  creativeId?: string;
}

const keyOf = (ad: PlayingAd) => [ad.adPlacementId, ad.adSessionId, ad.adPosition, ad.vastAdId].join('|');

function sightingOf(controller: AdStateController): { key: string; record: AdStatsRecord } | null {
  const state = controller.getState();
  if (!state.playing) return null;
  const { ad } = state;
  const record = {
    id: ad.adPlacementId || undefined,
    impressionTime: clock().now(),
    adPosition: ad.adPosition,
    totalAds: ad.numberOfAds,
    creativeId: ad.vastAdId,
  };
  return { key: keyOf(ad), record };
}

/** The record of the ad that plays, or that played last. Null before the first ad. */
export function useAdStatsRecord(controller: AdStateController): AdStatsRecord | null {
  const [last, setLast] = useState(() => sightingOf(controller));
  useEffect(() => {
    const subscription = controller.subscribe(() => {
      const next = sightingOf(controller);
      if (next) setLast((current) => (current?.key === next.key ? current : next));
    });
    return () => subscription.remove();
  }, [controller]);
  return last?.record ?? null;
}
