import type { ApolloCache, ApolloClient } from '@apollo/client';
import type { VariablesOf } from '@graphql-typed-document-node/core';
import { graphql, querySaved, showInCache } from '#app/graphql';
import { clock, type SaveOutcome, saveLatest } from '#app/platform';
import { reportCategoryFollowCommitted } from './changes';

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

const FOLLOW_GAME_MUTATION = graphql(`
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

const UNFOLLOW_GAME_MUTATION = graphql(`
  mutation FollowGameButton_UnfollowGame($input: UnfollowGameInput!) {
    unfollowGame(input: $input) {
      follow {
        followedAt
      }
    }
  }
`);

const buildFollowGameOptimisticResponse = (id: string, followedAt: string) =>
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

interface Category {
  gameID: string;
  /** The variables of the `GAME_FOLLOW_STATE_QUERY` that shows the follow. */
  variables: VariablesOf<typeof GAME_FOLLOW_STATE_QUERY>;
}

/** Follows a category or unfollows it, and updates the cache. The change shows at once. */
export async function changeCategoryFollow(
  client: ApolloClient,
  { gameID, variables }: Category,
  isFollowed: boolean,
): Promise<SaveOutcome<object>> {
  const input = { gameID };

  async function follow() {
    const { data } = await client.mutate({ mutation: FOLLOW_GAME_MUTATION, variables: { input } });
    return data?.followGame?.game ? {} : null;
  }
  async function unfollow() {
    const { data } = await client.mutate({
      mutation: UNFOLLOW_GAME_MUTATION,
      variables: { input },
      update: (cache, { data }) => data?.unfollowGame && unfollowGameCacheUpdate(cache, variables),
    });
    return data?.unfollowGame ? {} : null;
  }
  function writeFollow(cache: ApolloCache): void {
    const data = buildFollowGameOptimisticResponse(gameID, new Date(clock().now()).toISOString());
    cache.writeQuery({ id: 'ROOT_MUTATION', query: FOLLOW_GAME_MUTATION, variables: { input }, data });
  }

  const outcome = await saveLatest({
    subject: `follow-category/${gameID}`,
    value: isFollowed,
    show: () =>
      showInCache(client, isFollowed ? writeFollow : (cache) => unfollowGameCacheUpdate(cache, variables)),
    send: isFollowed ? follow : unfollow,
    resendsUnsaved: true,
    async isSaved() {
      const game = (await querySaved(client, { query: GAME_FOLLOW_STATE_QUERY, variables }))?.game;
      return Boolean(game) && Boolean(game?.self?.follow) === isFollowed;
    },
  });
  if (outcome.status === 'done') reportCategoryFollowCommitted();
  return outcome;
}
