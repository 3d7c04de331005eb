import type { ApolloClient, ObservableQuery } from '@apollo/client';

/** A follow or unfollow that happened outside the script layer. */
export interface FollowChange {
  viewerId: string;
  channelId: string;
  /** Tells one change of a channel from the next, by identity only. */
  revision: unknown;
}

interface AppliedRevisions {
  viewerId: string;
  /** By channel. */
  revisions: Map<string, unknown>;
}

// With the client rather than with the reconciler, which is made anew more often.
const applied = new WeakMap<ApolloClient, AppliedRevisions>();

function appliedFor(client: ApolloClient, viewerId: string): AppliedRevisions {
  const known = applied.get(client);
  if (known?.viewerId === viewerId) return known;
  const fresh: AppliedRevisions = { viewerId, revisions: new Map() };
  applied.set(client, fresh);
  return fresh;
}

/** Asks the service, whatever request of the same query is under way: that one may be older than the change. */
function readAnew(query: ObservableQuery) {
  const { options } = query;
  const { context } = options;
  options.context = { ...context, queryDeduplication: false };
  try {
    return query.refetch();
  } finally {
    options.context = context;
  }
}

/**
 * Gives a function that brings the cache in step with such changes: it forgets the follow edges, and reads again
 * just those active queries that need them. It never throws.
 */
export function createFollowReconciler(
  client: ApolloClient,
  viewerId: string,
  onError: (error: unknown) => void,
): (changes: readonly FollowChange[]) => void {
  const { revisions } = appliedFor(client, viewerId);

  async function apply(changes: readonly FollowChange[]): Promise<void> {
    await client.refetchQueries({
      updateCache(cache) {
        for (const { channelId } of changes) {
          cache.modify<{ self: Record<string, unknown> | null }>({
            id: cache.identify({ __typename: 'User', id: channelId }),
            fields: {
              self(self, { isReference, INVALIDATE }) {
                if (self == null || isReference(self)) return self;
                const { follower, ...rest } = self as Record<string, unknown>;
                // Already forgotten: what is being read for an earlier change may not know of this one.
                return follower === undefined ? INVALIDATE : rest;
              },
            },
          });
        }
      },
      onQueryUpdated: (query, { complete }) => (complete ? null : readAnew(query)),
    });
  }

  return (changes) => {
    const news = changes.filter(
      (change) => change.viewerId === viewerId && revisions.get(change.channelId) !== change.revision,
    );
    if (news.length === 0) return;
    for (const { channelId, revision } of news) revisions.set(channelId, revision);
    apply(news).catch((error: unknown) => {
      // So that the same change is taken the next time it is told.
      for (const { channelId, revision } of news) {
        if (revisions.get(channelId) === revision) revisions.delete(channelId);
      }
      onError(error);
    });
  };
}
