import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import type { ListViewToken } from 'react-native';
import { useLatestRef } from '#app/platform';
import { FOLLOWING_CARD_IMPRESSION_THRESHOLD } from '#app/screens/shared/media-cards';

export const LIVE_CHANNEL_VIEWABILITY_CONFIG = {
  itemVisiblePercentThreshold: Math.round(FOLLOWING_CARD_IMPRESSION_THRESHOLD * 100),
  minimumViewTime: 0,
};

/** The functions that track the mounted cards' impressions, by list key. */
const FirersContext = createContext<Map<string, () => void> | null>(null);

function createImpressionTracker() {
  const firers = new Map<string, () => void>();
  const fired = new Set<string>();
  return {
    Provider: ({ children }: { children?: ReactNode }) => (
      <FirersContext.Provider value={firers}>{children}</FirersContext.Provider>
    ),
    onViewableItemsChanged({ viewableItems }: { viewableItems: readonly ListViewToken[] }): void {
      for (const { key, isViewable } of viewableItems) {
        if (!isViewable || fired.has(key)) continue;
        fired.add(key);
        firers.get(key)?.();
      }
    },
    viewabilityConfig: LIVE_CHANNEL_VIEWABILITY_CONFIG,
  };
}

export type LiveChannelImpressionTracker = ReturnType<typeof createImpressionTracker>;

/** Tracks each card of a list as displayed once, however often it scrolls into view or remounts. */
export const useLiveChannelImpressions = () => useState(createImpressionTracker)[0];

export function useLiveChannelCardImpression(key: string, fire: () => void): void {
  const firers = useContext(FirersContext);
  const latestFire = useLatestRef(fire);
  useEffect(() => {
    firers?.set(key, () => latestFire.current());
    return () => void firers?.delete(key);
  }, [firers, key, latestFire]);
}
