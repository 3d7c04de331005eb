import { createContext } from 'react';
import { noop } from '#app/platform';
import type { FeedEntryReferral } from '../model';

export interface FeedLinks {
  /** Shows the Clips tab with this clip first. The source is the item that the viewer tapped. */
  openClip(slug: string, source: { itemTrackingId: string; discoverySurface: string }): void;
  /** The latest link into the feed, if it is attributed. */
  referral?: FeedEntryReferral;
}

export const FeedLinksContext = createContext<FeedLinks>({ openClip: noop });
