import type { FeedInteractionInput } from '#app/telemetry';
import type {
  FeedAdAttributes,
  FeedEdge,
  FeedItemsAnswer,
  FeedItemsPage,
  FeedItemsVariables,
  FeedRecommendationsContext,
  RecapCard,
  VideoCodec,
} from '../model';
import type { SeatedEdge } from './session';

export interface FeedRequestTrackRecord {
  sessionID: string;
  requestID: string;
  limit: number;
  feedLocation: 'LIVE' | 'CLIPS';
  isPagination: boolean;
  phase: 'request' | 'response';
  status?: 'success' | 'fail';
}

/** The store's dependencies: it reaches the network and analytics only through these. */
export interface FeedStoreDeps {
  /** Rejects when the response lacks the items. */
  query(variables: FeedItemsVariables): Promise<FeedItemsAnswer>;
  track(record: FeedRequestTrackRecord): void;
  createId(): string;
  createAdAttributes(): FeedAdAttributes;
  now(): number;
  getRecommendationsContext(): FeedRecommendationsContext;
  getSupportedClipVideoCodecs(): readonly VideoCodec[] | undefined;
  buildPendingInteractions(edges: readonly FeedEdge[]): readonly FeedInteractionInput[];
  /** Loads the clip that a link leads to. */
  fetchLinkedClip?(slug: string): Promise<FeedEdge | null>;
  /** Loads a channel's stream; null if the channel is offline. */
  fetchStream?(channelId: string): Promise<FeedEdge | null>;
  /** Resolves with the first page that the host has preloaded, if any. */
  awaitHostPreload?(): Promise<FeedItemsPage | null>;
  fetchRecaps?(): Promise<readonly RecapCard[]>;
  fetchSeatedEdge?(): Promise<SeatedEdge | null>;
  maxInactiveSessions: number;
}
