import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { graphql } from '#app/graphql';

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

export interface CollaboratorGuest {
  id: string;
  login: string;
  displayName: string;
}

/** Who streams with a channel. `guests` includes the host and the invited; `guestCount` counts neither. */
export function useCollaboratorGuests(channelId: string | undefined, enabled: boolean) {
  const { data } = useQuery(COLLABORATOR_LIST_QUERY, {
    variables: { channelID: channelId ?? '' },
    fetchPolicy: 'cache-and-network',
    skip: !enabled || !channelId,
  });
  const collaborators = data?.channel?.collaboration?.collaborators;
  return useMemo(() => {
    const guests: CollaboratorGuest[] = [];
    let guestCount = 0;
    for (const collaborator of collaborators ?? []) {
      if (!collaborator?.user) continue;
      const { user, status } = collaborator;
      guests.push({ id: user.id, login: user.login ?? '', displayName: user.displayName ?? '' });
      if (user.id !== channelId && (status === 'ACTIVE' || status === 'PENDING')) guestCount++;
    }
    return { guests, guestCount };
  }, [collaborators, channelId]);
}
