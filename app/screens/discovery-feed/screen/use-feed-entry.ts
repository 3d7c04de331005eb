import { useEffect, useState } from 'react';
import type { AppRoutes } from '#app/navigation';
import { useActiveCardStoreApi } from '../focus';
import { FEED_TAB_INDEX, TABS } from '../model';
import { sessionOfTab, useFeedStoreApi } from '../store';

type EntryParams = AppRoutes['DiscoveryFeed'];

/** Where the feed opens. */
export interface FeedEntry {
  params: EntryParams;
  /** Whether the viewer was there already, before they logged in or out. */
  isReturn: boolean;
}

/** Reads the tab and the clip that the viewer is on. The feed that is mounted fills it in. */
export interface FeedPlace {
  read?(): EntryParams;
}

/**
 * The feed opens at its route's entry. For another viewer it loads anew, but stays where the former one was: somebody
 * who logs in to react to a clip comes back to that clip.
 */
export function useFeedEntry(params: EntryParams, viewerKey: string) {
  const [place] = useState<FeedPlace>({});
  const [held, setHeld] = useState({ params, viewerKey, entry: { params, isReturn: false } as FeedEntry });
  if (held.params === params && held.viewerKey === viewerKey) return { place, entry: held.entry };
  const isReturn = held.params === params && place.read !== undefined;
  const entry = { params: isReturn ? place.read?.() : params, isReturn };
  setHeld({ params, viewerKey, entry });
  return { place, entry };
}

/** Lets the next viewer's feed know where this one was. */
export function useFillPlace(place: FeedPlace): void {
  const store = useFeedStoreApi();
  const activeCard = useActiveCardStoreApi();
  useEffect(() => {
    place.read = () => {
      const { activeTab, activeIndex } = activeCard.getState();
      const node =
        activeTab === FEED_TAB_INDEX.clips
          ? sessionOfTab(store, activeTab)?.filteredEdges[activeIndex]?.node
          : undefined;
      const clipSlug = node?.__typename === 'FeedClip' ? node.content?.slug : undefined;
      return { tab: TABS[activeTab], ...(clipSlug && { clipSlug }) };
    };
  }, [place, store, activeCard]);
}
