import { createContext, type ReactNode, useContext, useState } from 'react';
import { createStore, type StoreApi } from 'zustand';
import type { ChannelSkin } from '#app/ads/sponsorships';
import type { TheatreLayoutMode } from '#app/theatre-session';

export interface RibbonView {
  /** Null while the ribbon's room is kept for a channel whose skin isn't known yet. */
  skin: ChannelSkin | null;
  stageMode: TheatreLayoutMode;
  onPress(): void;
  onPressDSA(): void;
}

type RibbonStore = StoreApi<{ view: RibbonView | null }>;

const createRibbonStore = (): RibbonStore => createStore(() => ({ view: null }));

const RibbonContext = createContext(createRibbonStore());

/** Carries the ribbon from the theatre's one service to the stage in use. */
export function ChannelSkinsRibbonProvider({ children }: { children?: ReactNode }) {
  const [store] = useState(createRibbonStore);
  return <RibbonContext value={store}>{children}</RibbonContext>;
}

export const useRibbonStore = () => useContext(RibbonContext);
