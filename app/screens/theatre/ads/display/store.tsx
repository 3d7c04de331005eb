import { createContext, type ReactNode, useContext, useState } from 'react';
import { createStore, type StoreApi } from 'zustand';
import { createSdaImpressionLatch, type SdaImpressionLatch } from '#app/ads/display';

interface DisplayAdsState {
  impressionLatch: SdaImpressionLatch;
  /** The ad break whose Nimbo offer was dismissed last. */
  dismissedOffer?: string;
}

const createDisplayAdsStore = (): StoreApi<DisplayAdsState> =>
  createStore(() => ({ impressionLatch: createSdaImpressionLatch() }));

const DisplayAdsContext = createContext(createDisplayAdsStore());

/** Lets both stages share what has happened to an ad, so that a rotation neither counts it again nor repeats its offer. */
export function DisplayAdsProvider({ children }: { children?: ReactNode }) {
  const [store] = useState(createDisplayAdsStore);
  return <DisplayAdsContext value={store}>{children}</DisplayAdsContext>;
}

export const useDisplayAdsStore = () => useContext(DisplayAdsContext);
