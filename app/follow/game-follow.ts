import type { ApolloCache } from '@apollo/client';
import type { VariablesOf } from '@graphql-typed-document-node/core';
import { graphql } from '#app/graphql';

export const GAME_FOLLOW_STATE_QUERY = graphql(`
  query FollowGameButton_Game($id: ID, $name: String, $slug: String) {
    game(id: $id, name: $name, slug: $slug) {
      id
      name
      displayName
      self {
        follow {
          followedAt
        }
      }
    }
    currentUser {
      id
    }
  }
`);

export const FOLLOW_GAME_MUTATION = graphql(`
  mutation FollowGameButton_FollowGame($input: FollowGameInput!) {
    followGame(input: $input) {
      game {
        id
        self {
          follow {
            followedAt
          }
        }
      }
    }
  }
`);

export const UNFOLLOW_GAME_MUTATION = graphql(`
  mutation FollowGameButton_UnfollowGame($input: UnfollowGameInput!) {
    unfollowGame(input: $input) {
      follow {
        followedAt
      }
    }
  }
`);

export const buildFollowGameOptimisticResponse = (id: string, followedAt: string) =>
  ({
    followGame: {
      __typename: 'FollowGamePayload',
      game: {
        __typename: 'Game',
        id,
        self: { __typename: 'GameSelfConnection', follow: { __typename: 'GameFollow', followedAt } },
      },
    },
  }) as const;

export const buildUnfollowGameOptimisticResponse = () =>
  ({ unfollowGame: { __typename: 'UnfollowGamePayload', follow: null } }) as const;

/** Marks a category as unfollowed in the cache; the mutation's response doesn't name it. */
export function unfollowGameCacheUpdate(
  cache: ApolloCache,
  variables: VariablesOf<typeof GAME_FOLLOW_STATE_QUERY>,
): void {
  cache.updateQuery({ query: GAME_FOLLOW_STATE_QUERY, variables }, (data) =>
    data?.game?.self
      ? { ...data, game: { ...data.game, self: { ...data.game.self, follow: null } } }
      : undefined,
  );
}
