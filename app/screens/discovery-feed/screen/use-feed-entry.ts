import { useEffect, useState } from 'react';
import type { AppRoutes } from '#app/navigation';
import { clock, isRecord, isWithin } from '#app/platform';
import { onLoginPrompt } from '#app/session';
import { createStorageKey, removeStorageValue, setStorageValue, whenStorageSettled } from '#app/storage';
import type { OpeningLink } from '../deep-links';
import { useActiveCardStoreApi } from '../focus';
import { FEED_TAB_INDEX, TABS } from '../model';
import { type FeedInitialEntry, sessionOfTab, useFeedStoreApi } from '../store';

/** Where the feed opens. */
export interface FeedEntry {
  params: FeedInitialEntry;
  /** Whether the viewer was there already, before they logged in or out. */
  isReturn: boolean;
}

/** What one viewer's feed leaves to the next one's. */
export interface FeedPlace {
  /** Reads the tab and the card that the viewer is on. The feed that is mounted fills it in. */
  read?(): FeedInitialEntry;
  openingLink: OpeningLink;
}

/** How long ago the viewer can have left for a login that now leads them back. */
const LOGIN_MS = 20 * 60_000;

/** Where the feed was when the host's login prompt opened. */
const placeAtLogin = createStorageKey<{ params: FeedInitialEntry; atMs: number } | null>(
  'feedPlaceAtLogin',
  null,
  isRecord,
);

/** A login in the host's prompt restarts the app. Calls `onReturn` after one, with where the viewer was. */
function useReturnFromPrompt(
  place: FeedPlace,
  isLoggedIn: boolean,
  onReturn: (params: FeedInitialEntry) => void,
): void {
  useEffect(() => {
    const subscription = onLoginPrompt(() =>
      setStorageValue(placeAtLogin, { params: place.read?.(), atMs: clock().now() }),
    );
    return () => subscription.remove();
  }, [place]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, since a later login restarts nothing
  useEffect(() => {
    if (!isLoggedIn) return;
    void whenStorageSettled(placeAtLogin).then((left) => {
      if (!left) return;
      removeStorageValue(placeAtLogin);
      if (left.params && isWithin(LOGIN_MS, left.atMs)) onReturn(left.params);
    });
  }, []);
}

/** Where the former viewer's feed was. If it hadn't loaded the card of its entry yet, that is where it was going. */
function placeOf(place: FeedPlace, entry: FeedEntry): FeedInitialEntry {
  const current = place.read?.();
  const isAtCard = current?.clipSlug || current?.channelId;
  return isAtCard || current?.tab !== entry.params?.tab ? current : entry.params;
}

/**
 * The feed opens at its route's entry. For another viewer it loads again, but stays where the former one was: somebody
 * who logs in to react to a clip, or to follow a channel, comes back to it. `feedKey` is another one for each such feed.
 */
export function useFeedEntry(params: AppRoutes['DiscoveryFeed'], viewerKey: string, isLoggedIn: boolean) {
  const [place] = useState<FeedPlace>({ openingLink: { current: undefined } });
  const [held, setHeld] = useState({ params, viewerKey, entry: { params, isReturn: false } as FeedEntry });
  const [hasRestarted, setRestarted] = useState(false);
  useReturnFromPrompt(place, isLoggedIn, (params) => {
    setHeld((before) => ({ ...before, entry: { params, isReturn: true } }));
    setRestarted(true);
  });
  const feedKey = hasRestarted ? `${viewerKey}, returned` : viewerKey;
  if (held.params === params && held.viewerKey === viewerKey) return { place, entry: held.entry, feedKey };
  const isReturn = held.params === params && place.read !== undefined;
  const entry = { params: isReturn ? placeOf(place, held.entry) : params, isReturn };
  setHeld({ params, viewerKey, entry });
  return { place, entry, feedKey };
}

/** Lets the next viewer's feed know where this one was. */
export function useFillPlace(place: FeedPlace): void {
  const store = useFeedStoreApi();
  const activeCard = useActiveCardStoreApi();
  useEffect(() => {
    place.read = () => {
      const { activeTab, activeIndex } = activeCard.getState();
      const rows = sessionOfTab(store, activeTab)?.filteredEdges.slice(activeIndex) ?? [];
      const clip = activeTab === FEED_TAB_INDEX.clips ? rows[0]?.node : undefined;
      const clipSlug = clip?.__typename === 'FeedClip' ? clip.content?.slug : undefined;
      // An ad, or a row of recaps, may be the first on screen.
      const stream =
        activeTab === FEED_TAB_INDEX.live
          ? rows.find(({ node }) => node?.__typename === 'FeedStream')?.node
          : undefined;
      const channelId = stream?.__typename === 'FeedStream' ? stream.content?.broadcaster?.id : undefined;
      return { tab: TABS[activeTab], ...(clipSlug && { clipSlug }), ...(channelId && { channelId }) };
    };
  }, [place, store, activeCard]);
}
