/*
 * Defines the GraphQL documents for following a user, the test that reads a follow edge, and
 * made-up responses for showing a change before the service answers. The pieces depend on one
 * another: the made-up follow has to fill the mutation's selection and also satisfy `isFollowing`,
 * which goes by `followedAt` alone.
 */
import { graphql } from '#app/graphql';
import { clock, toServiceTimeText } from '#app/platform';

/** The fields that every query of a follow edge selects. */
export const FOLLOW_EDGE_NOTIFICATION_SETTINGS_FRAGMENT = graphql(`
  fragment FollowEdgeNotificationSettingsFragment on ChannelNotificationSettings {
    id
    isEnabled
    followsSettingState
    nodes {
      category
      isEnabled
      settingState
    }
  }
`);

/**
 * Selects the user with the whole follow edge, so the response updates the cached user by its id
 * without another query. A field added here is also needed in `buildFollowOptimisticResponse`.
 */
export const FOLLOW_USER_MUTATION = graphql(`
  mutation FollowUser($input: FollowUserInput!) {
    followUser(input: $input) {
      follow {
        user {
          id
          self {
            follower {
              followedAt
              disableNotifications
              notificationSettings {
                ...FollowEdgeNotificationSettingsFragment
              }
            }
          }
        }
      }
      error {
        code
      }
    }
  }
`);

/**
 * Selects no error: an unfollow counts as made if the payload names the `follow`, and as not made
 * if that is null.
 */
export const UNFOLLOW_USER_MUTATION = graphql(`
  mutation UnfollowUser($input: UnfollowUserInput!) {
    unfollowUser(input: $input) {
      follow {
        user {
          id
        }
      }
    }
  }
`);

/** The fields that `isFollowing` reads. */
export const USER_FOLLOW_EDGE_FRAGMENT = graphql(`
  fragment UserFollowEdge on User {
    id
    self {
      follower {
        followedAt
      }
    }
  }
`);

export const USER_FOLLOW_STATE_QUERY = graphql(`
  query UserFollowState($userID: ID!) {
    user(id: $userID) {
      ...UserFollowEdge
    }
  }
`);

/** Whether the viewer follows the user. An edge without a follow time doesn't count. */
export const isFollowing = (
  user: { self?: { follower?: { followedAt?: string | null } | null } | null } | null | undefined,
): boolean => user?.self?.follower?.followedAt != null;

/**
 * Takes the time from the app's clock rather than from `Date`, in the text form that the service
 * uses.
 */
export const nowAsText = (): string => toServiceTimeText(clock().now());

/**
 * Fills each field that `FOLLOW_USER_MUTATION` selects, since Apollo treats a written result with
 * gaps as incomplete. `followedAt` must not be null, or `isFollowing` would answer false for the
 * new follow. The notification settings are null because their id isn't known before the service
 * answers.
 */
export const buildFollowOptimisticResponse = (userId: string) =>
  ({
    followUser: {
      __typename: 'FollowUserPayload',
      error: null,
      follow: {
        __typename: 'Follow',
        user: {
          __typename: 'User',
          id: userId,
          self: {
            __typename: 'UserSelfConnection',
            follower: {
              __typename: 'FollowerEdge',
              followedAt: nowAsText(),
              disableNotifications: false,
              notificationSettings: null,
            },
          },
        },
      },
    },
  }) as const;

/**
 * Names a `follow` although the follow ends, because its presence is what marks the unfollow as
 * successful.
 */
export const buildUnfollowOptimisticResponse = (userId: string) =>
  ({
    unfollowUser: {
      __typename: 'UnfollowUserPayload',
      follow: { __typename: 'Follow', user: { __typename: 'User', id: userId } },
    },
  }) as const;
