/*
 * Reads one page of the viewer's follows together with up to 100 followed videos, and derives the
 * edge and node types from the query, so that the section's code follows its shape. The hook asks
 * for the first page; the walk then calls `fetchMore` on its result for the pages after it.
 */
import { useQuery } from '@apollo/client/react';
import { allowsFailedFields, type DocumentType, graphql } from '#app/graphql';

/**
 * Used for the first page and the later ones alike. With the walk's limit of ten pages, at most
 * 1,000 follows are read.
 */
export const FOLLOWS_PAGE_SIZE = 100;

export const FOLLOWED_OFFLINE_QUERY = graphql(`
  query MwebFollowedOfflineChannelsQuery($first: Int!, $after: Cursor) {
    user {
      id
      follows(first: $first, after: $after) {
        pageInfo {
          hasNextPage
          endCursor
        }
        edges {
          cursor
          node {
            id
            login
            displayName
            lastBroadcast {
              id
              startedAt
            }
            profileImageURL(width: 50)
            stream {
              id
            }
            roles {
              isPartner
              isParticipatingDJ
            }
          }
        }
      }
    }
    currentUser {
      id
      followedVideos(first: 100, types: [ARCHIVE, HIGHLIGHT, UPLOAD, PAST_PREMIERE]) {
        edges {
          node {
            id
            publishedAt
            owner {
              id
            }
            self {
              viewingHistory {
                updatedAt
              }
            }
          }
        }
      }
    }
  }
`);

/**
 * Strips null from the connection and from its `edges`, but not from the entry itself, so code
 * that handles an edge must still check it.
 */
type EdgeOf<Connection extends { edges?: readonly unknown[] | null } | null | undefined> = NonNullable<
  NonNullable<Connection>['edges']
>[number];

export type FollowsPage = DocumentType<typeof FOLLOWED_OFFLINE_QUERY>;
export type FollowEdge = EdgeOf<NonNullable<FollowsPage['user']>['follows']>;
export type FollowedChannel = NonNullable<NonNullable<FollowEdge>['node']>;
export type FollowedVideoEdge = EdgeOf<NonNullable<FollowsPage['currentUser']>['followedVideos']>;

/** The first page of all the viewer's follows, live ones included. */
export const useFollowedOffline = (enabled: boolean) =>
  useQuery(FOLLOWED_OFFLINE_QUERY, {
    variables: { first: FOLLOWS_PAGE_SIZE, after: null },
    skip: !enabled,
    // Without the videos, the channels still have an order.
    context: allowsFailedFields('currentUser.followedVideos'),
  });
