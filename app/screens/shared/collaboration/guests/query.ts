import type { WatchQueryFetchPolicy } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES, type DocumentType, graphql } from '#app/graphql';
import { useLastKnown } from '#app/platform';

export const COLLABORATOR_LIST_QUERY = graphql(`
  query CollaboratorListQuery($channelID: ID!) {
    channel(id: $channelID) {
      id
      collaboration {
        id
        collaborators {
          id
          role
          status
          user {
            id
            login
            displayName
            profileImageURL(width: 70)
            primaryColorHex
            description
            stream {
              id
              viewersCount
            }
            self {
              canFollow
              follower {
                followedAt
              }
            }
          }
        }
      }
    }
  }
`);

type Channel = NonNullable<DocumentType<typeof COLLABORATOR_LIST_QUERY>['channel']>;
export type Collaborator = NonNullable<NonNullable<Channel['collaboration']>['collaborators']>[number];

/** Whether a member takes part, or is about to. Somebody who was only invited doesn't. */
export const takesPart = (member: Pick<NonNullable<Collaborator>, 'status'> | null): boolean =>
  member?.status === 'ACTIVE' || member?.status === 'PENDING';

const NOBODY: readonly Collaborator[] = [];

/** Reads a channel's collaboration group. It follows pushes only while `useCollaboratorList` is mounted somewhere. */
export function useCollaboration(
  channelId: string | undefined,
  enabled: boolean,
  fetchPolicy: WatchQueryFetchPolicy = 'cache-and-network',
) {
  const skip = !enabled || !channelId;
  const query = useQuery(COLLABORATOR_LIST_QUERY, {
    variables: { channelID: channelId ?? '' },
    fetchPolicy,
    skip,
    context: ALLOWS_FAILED_ENTRIES,
  });
  // A follow evicts the member's follow edge, which leaves the query without data until it has been read again.
  const channel = useLastKnown(channelId ?? '', query.data)?.channel;
  const collaboration = !skip && channel?.id === channelId ? channel.collaboration : null;
  const collaborators = collaboration?.collaborators ?? NOBODY;
  return {
    /** Everybody in the group, also who is only invited. */
    collaborators,
    participants: useMemo(() => collaborators.filter(takesPart), [collaborators]),
    hasCollaborationGroup: Boolean(collaboration),
    collaborationID: collaboration?.id ?? null,
    query,
  };
}
