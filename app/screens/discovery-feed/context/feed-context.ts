import { createContext, useContext, useEffect, useState } from 'react';
import type { LiveChannelFacts } from '#app/host';
import type { Listeners } from '#app/platform';
import type { DualFormatArm } from '#app/player';
import type { FeedEdge, FeedNode, StreamContent } from '../model';
import type { FeedNavigation } from '../navigation';
import type { FeedInteractionReporter, FeedItemTracking, FeedWaits, SwipeCwtTracker } from '../tracking';
import type { FollowMemory } from './follow-memory';

/** What the feed does for its cards. The object stays the same while the screen is mounted. */
export interface FeedServices {
  tracking: FeedItemTracking;
  reporter: FeedInteractionReporter;
  navigation: FeedNavigation;
  /** Opens the channel of the card at this row. */
  openStream(content: StreamContent, rowIndex: number): void;
  /** Opens a live channel that has no card of its own, such as a shelf's cell. The caller tracks the tap. */
  openLiveChannel(login: string, facts: LiveChannelFacts): void;
  /** The page view's location, such as "home#clips_feed". */
  getLocation(): string;
  /** Why a clip's view ends: the viewer has moved on, or has left the feed. */
  getTeardownReason(): 'swipe' | 'dismiss';
  waits: FeedWaits;
  swipeWaits: SwipeCwtTracker;
  follows: FollowMemory;
  /** Notified with the tab's index when the active tab is tapped again. */
  tabRetaps: Listeners<[number]>;
}

const ServicesContext = createContext<FeedServices | null>(null);
export const FeedServicesProvider = ServicesContext.Provider;

export function useFeedServices(): FeedServices {
  const services = useContext(ServicesContext);
  if (!services) throw new Error('A feed card was rendered outside the feed');
  return services;
}

/** The location that the caller was mounted in. While it renders, `getLocation` may still name the last tab. */
export function useLocationAtMount(): string {
  const { getLocation } = useFeedServices();
  const [location, setLocation] = useState(getLocation);
  useEffect(() => setLocation(getLocation()), [getLocation]);
  return location;
}

/**
 * Whether the feed is on the screen, whichever tab shows: for what plays there. It is `useIsOnScreen`, but for the moments when a
 * theatre closes over the feed, and when the app returns.
 */
export const FeedVisibleContext = createContext(true);
export const useFeedVisible = (): boolean => useContext(FeedVisibleContext);

export const DualFormatArmContext = createContext<DualFormatArm>('control');

/**
 * Passed to every card. Whether the card is active is left out: call `useFeedRowRole` only where that matters, or the
 * whole card re-renders as the viewer scrolls past.
 */
export interface FeedContainerContext {
  role: { isFirstItem: boolean };
  index: number;
  feedTab: number;
  edge: FeedEdge;
  itemHeight: number;
  freeScroll: boolean;
}

export interface FeedContainerProps<Node extends FeedNode = FeedNode> {
  node: Node;
  container: FeedContainerContext;
}
