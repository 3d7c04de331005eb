export type FeedTabKey = 'following' | 'live' | 'clips';

export const FEED_TAB_INDEX = { following: 0, live: 1, clips: 2 } as const satisfies Record<
  FeedTabKey,
  number
>;

export const TABS: readonly FeedTabKey[] = ['following', 'live', 'clips'];

/** The first part of a location: "home" of "home#live_feed". */
export const feedNavMedium = (location: string | null | undefined): string | undefined =>
  location?.split('#', 1)[0] || undefined;

/** Where the viewer is, as page views and everything opened from the feed name it. */
export function buildPageviewLocation({
  settledTab,
  currentSubfeedId,
  freeScroll = false,
}: {
  settledTab: FeedTabKey;
  currentSubfeedId?: string | null;
  freeScroll?: boolean;
}): string {
  if (settledTab === 'following') return 'home#following_tab';
  const live = freeScroll ? 'live_feed_free_scrolling' : 'live_feed';
  return `home#${settledTab === 'live' ? live : 'clips_feed'}${currentSubfeedId ? `#${currentSubfeedId}` : ''}`;
}
