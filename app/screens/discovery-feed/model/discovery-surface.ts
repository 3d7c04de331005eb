/*
 * Picks the label for where a clip was found: a non-null override wins, then a category filter;
 * any other filter, or none, gives the clips feed.
 */
import type { SubfeedFilter } from './request';

/** Where in the app the viewer found a clip. */
export const DISCOVERY_SURFACE = {
  clipsFeed: 'home#clips_feed',
  clipsCategorySubfeed: 'home#clips_feed#clips_category_subfeed',
  liveFeedClipsShelf: 'home#live_feed#clips_shelf',
} as const;

export const clipsFeedDiscoverySurface = (filter?: SubfeedFilter | null, override?: string | null): string =>
  override ??
  (filter?.type === 'category' ? DISCOVERY_SURFACE.clipsCategorySubfeed : DISCOVERY_SURFACE.clipsFeed);
