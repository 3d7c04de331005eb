import { type DocumentType, graphql } from '#app/graphql';

export const SHOUTOUT_RELATIONSHIP_QUERY = graphql(`
  query ShoutoutRelationship($targetUserID: ID!) {
    user(id: $targetUserID) {
      id
      self {
        canFollow
        follower {
          followedAt
        }
        banStatus {
          expiresAt
        }
      }
    }
  }
`);

/** Whether the viewer already follows the target, or can't. */
export function isShoutoutSuppressedByRelationship(
  data: DocumentType<typeof SHOUTOUT_RELATIONSHIP_QUERY> | undefined,
  targetUserID: string,
  excludedIds: ReadonlySet<string>,
): boolean {
  const self = data?.user?.self;
  return self?.canFollow === false || !!self?.banStatus || !!self?.follower || excludedIds.has(targetUserID);
}
