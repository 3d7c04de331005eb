import { createContext, useContext } from 'react';
import type { FeedRecommendationsContext } from '../model';
import type { StoriesShelfController } from '../stories-shelf';
import type { TabSubfeeds } from '../subfeeds';

/** What the screen shares with its pages. */
export interface FeedChrome {
  shelf: StoriesShelfController;
  subfeeds: Record<'live' | 'clips', TabSubfeeds>;
  /** The context in which chips and followed channels are requested. It stays as it was when the feed mounted. */
  recsContext: FeedRecommendationsContext;
  /** False while the feed holds back its first load. */
  mayLoad: boolean;
  /** Reads the stories shelf again, with each refresh of the tab below it. */
  refetchStories(): void;
  openFollowing(): void;
  /** Receives the function that refreshes the Following tab, for a pull on the stories shelf; null when it unmounts. */
  onFollowingRefreshHandle(handle: (() => void) | null): void;
  /** Called when the Following tab shows its first content, or its error. */
  onFollowingSettled(): void;
}

export const FeedChromeContext = createContext<FeedChrome | null>(null);

export function useFeedChrome(): FeedChrome {
  const chrome = useContext(FeedChromeContext);
  if (!chrome) throw new Error('A feed page was rendered outside the feed');
  return chrome;
}
