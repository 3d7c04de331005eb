import { createContext, type ReactNode, useContext, useLayoutEffect, useMemo, useState } from 'react';
import type { DropClaim } from '#app/callouts';
import { noop } from '#app/platform';
import { TheatreDropsContext } from '#app/theatre-session';
import type { DropCategory, DropsCampaign, HighlightFeatureOptions, NewlyEarnedReward } from '../model';

export interface DropsHighlightValue {
  isLoggedIn: boolean;
  onRequestLogin(): void;
  /** The campaigns that may be featured. */
  displayCampaigns: readonly DropsCampaign[];
  /** The campaigns with the viewer's progress. */
  campaigns: readonly DropsCampaign[];
  /** True for a channel's first load only. */
  dropsLoading: boolean;
  currentCategory?: DropCategory;
  /** Claims a group of `campaigns` by its id, or in-game items whose claims were noted earlier. */
  claimReward(claims: string | readonly DropClaim[]): void;
  openDropsPanel(): void;
  dropsPanelOpen: boolean;
  onOpenSubscribe(): void;
  onOpenGift(): void;
  isSubscribed: boolean;
  canSubscribe: boolean;
  canGift: boolean;
  featureOptions?: HighlightFeatureOptions;
  selectTrackCampaignID?: string;
  /** What the viewer has earned since opening the channel, oldest first. */
  newlyEarnedRewards: readonly NewlyEarnedReward[];
  dropsAvailable: boolean;
}

export const NO_DROPS: DropsHighlightValue = {
  isLoggedIn: false,
  onRequestLogin: noop,
  displayCampaigns: [],
  campaigns: [],
  dropsLoading: false,
  claimReward: noop,
  openDropsPanel: noop,
  dropsPanelOpen: false,
  onOpenSubscribe: noop,
  onOpenGift: noop,
  isSubscribed: false,
  canSubscribe: false,
  canGift: false,
  newlyEarnedRewards: [],
  dropsAvailable: false,
};

export const DropsHighlightContext = createContext(NO_DROPS);
export const useDropsHighlightContext = (): DropsHighlightValue => useContext(DropsHighlightContext);

const PublishContext = createContext<(value: DropsHighlightValue) => void>(noop);

/** Holds a theatre's two drops contexts. `DropsController` fills them after the first picture. */
export function DropsProvider({ children }: { children?: ReactNode }) {
  const [value, publish] = useState(NO_DROPS);
  const { dropsAvailable, openDropsPanel: openDrops } = value;
  const entry = useMemo(() => ({ dropsAvailable, openDrops }), [dropsAvailable, openDrops]);
  return (
    <PublishContext value={publish}>
      <TheatreDropsContext value={entry}>
        <DropsHighlightContext value={value}>{children}</DropsHighlightContext>
      </TheatreDropsContext>
    </PublishContext>
  );
}

/** Fills the provider while mounted. Memoize `value`: each new one re-renders every reader. */
export function usePublishDrops(value: DropsHighlightValue): void {
  const publish = useContext(PublishContext);
  useLayoutEffect(() => {
    publish(value);
    return () => publish(NO_DROPS);
  }, [publish, value]);
}
