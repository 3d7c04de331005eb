import { createContext, useContext } from 'react';
import type { FeedRecommendationsContext } from '../model';
import type { StoriesShelfController } from '../stories-shelf';
import type { TabSubfeeds } from '../subfeeds';

/** What the screen shares with its pages. */
export interface FeedChrome {
  shelf: StoriesShelfController;
  subfeeds: Record<'live' | 'clips', TabSubfeeds>;
  recsContext: FeedRecommendationsContext;
  /** False while the feed holds back its first load. */
  mayLoad: boolean;
  /** Missing while the feed has no Following tab. */
  openFollowing?(): void;
}

export const FeedChromeContext = createContext<FeedChrome | null>(null);

export function useFeedChrome(): FeedChrome {
  const chrome = useContext(FeedChromeContext);
  if (!chrome) throw new Error('A feed page was rendered outside the feed');
  return chrome;
}
