import { useMemo } from 'react';
import { usePlatform } from '#app/platform';
import { usePreloadedShell } from '../cold-start';
import type { FeedRecommendationsContext } from '../model';
import { type FeedStoreTab, feedKey, useFeedSelector, useFeedStoreApi } from '../store';
import { chipOfFilter, filterOfChip, type SubfeedChip } from './chips';
import { type HeldChipSet, useHeldSubfeeds } from './held-chips';
import { useSubfeeds } from './use-subfeeds';

export interface TabSubfeeds extends HeldChipSet {
  isFiltered: boolean;
  select(chip: SubfeedChip): void;
}

/** One tab's chips. The feed store holds the choice, so the chips also follow a filter that a link clears. */
export function useTabSubfeeds(
  tab: FeedStoreTab,
  enabled: boolean,
  recsContext: FeedRecommendationsContext,
): TabSubfeeds {
  const store = useFeedStoreApi();
  const shell = usePreloadedShell(usePlatform().session);
  const isLive = tab === 'live';
  const { chips, loading } = useSubfeeds(
    isLive ? 'LIVE' : 'CLIPS',
    enabled,
    recsContext,
    isLive && shell?.subfeeds,
  );
  const filter = useFeedSelector(
    ({ sessions, activeKeyByTab }) => sessions[activeKeyByTab[tab] ?? '']?.subfeedFilter ?? null,
  );
  const activeChip = chipOfFilter(chips, filter) ?? (filter ? undefined : chips[0]);
  const held = useHeldSubfeeds({ chips, loading, activeId: activeChip?.id ?? null });
  return useMemo(
    () => ({
      ...held,
      isFiltered: filter !== null,
      select(chip) {
        const { setSubfeed, fetchInitial } = store.getState();
        const chosen = filterOfChip(chip);
        setSubfeed(tab, chosen);
        void fetchInitial(feedKey(tab, chosen));
      },
    }),
    [held, filter, store, tab],
  );
}
