import { getUniqueID, noop } from '#app/platform';
import {
  buildFeedAdAttributes,
  type FeedEdge,
  type FeedItemsAnswer,
  type FeedRecommendationsContext,
} from '../model';
import type { FeedStoreDeps } from '../store';

export const answerOf = (edges: FeedEdge[]) => ({ feedItems: { edges } }) as FeedItemsAnswer;

/** A feed store's dependencies, with empty pages unless told otherwise. */
export const createTestDeps = (more: Partial<FeedStoreDeps> = {}): FeedStoreDeps => ({
  query: async () => answerOf([]),
  track: noop,
  createId: getUniqueID,
  createAdAttributes: () => buildFeedAdAttributes(false),
  now: () => 0,
  getRecommendationsContext: () => ({}) as FeedRecommendationsContext,
  getSupportedClipVideoCodecs: () => undefined,
  buildPendingInteractions: () => [],
  maxInactiveSessions: 1,
  ...more,
});
