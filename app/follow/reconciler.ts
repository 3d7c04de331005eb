import type { ApolloClient } from '@apollo/client';
import type { FollowChange } from '#app/host';

interface AppliedRevisions {
  viewerId: string;
  /** The revision that was last applied, by channel. */
  revisions: Map<string, unknown>;
}

// Keyed by client rather than held by the reconciler, which is recreated more often.
const applied = new WeakMap<ApolloClient, AppliedRevisions>();

function appliedFor(client: ApolloClient, viewerId: string): AppliedRevisions {
  const known = applied.get(client);
  if (known?.viewerId === viewerId) return known;
  const fresh: AppliedRevisions = { viewerId, revisions: new Map() };
  applied.set(client, fresh);
  return fresh;
}

/**
 * Returns a function that syncs the cache with outside follow changes: it evicts the follow edges and
 * refetches only the active queries that use them. Never throws.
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
                // Already evicted: a read started for an earlier change may miss this one.
                return follower === undefined ? INVALIDATE : rest;
              },
            },
          });
        }
      },
      onQueryUpdated: (query, { complete }) => (complete ? null : query.refetch()),
    });
  }

  return (changes) => {
    const news = changes.filter(
      (change) => change.viewerId === viewerId && revisions.get(change.channelId) !== change.revision,
    );
    if (news.length === 0) return;
    for (const { channelId, revision } of news) revisions.set(channelId, revision);
    apply(news).catch((error: unknown) => {
      // Forget the revision, so that the same change is applied when reported again.
      for (const { channelId, revision } of news) {
        if (revisions.get(channelId) === revision) revisions.delete(channelId);
      }
      onError(error);
    });
  };
}
