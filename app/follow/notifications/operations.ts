import { graphql } from '#app/graphql';

export const FOLLOW_NOTIFICATIONS_FRAGMENT = graphql(`
  fragment FollowNotificationsFragment on User {
    id
    self {
      follower {
        followedAt
        notificationSettings {
          ...FollowEdgeNotificationSettingsFragment
        }
      }
    }
  }
`);

export const FOLLOW_NOTIFICATIONS_QUERY = graphql(`
  query FollowNotifications($channelID: ID!) {
    user(id: $channelID) {
      ...FollowNotificationsFragment
    }
  }
`);

/** The follow mutation, sent again with the notification flag. It follows a channel that isn't followed. */
export const SET_FOLLOW_NOTIFICATIONS_MUTATION = graphql(`
  mutation SetFollowNotifications($input: FollowUserInput!) {
    followUser(input: $input) {
      follow {
        user {
          id
          self {
            follower {
              disableNotifications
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

export const SET_LIVE_NOTIFICATIONS_ENROLLMENT_MUTATION = graphql(`
  mutation SetLiveNotificationsEnrollment($input: SetLiveNotificationsEnrollmentInput!) {
    setLiveNotificationsEnrollment(input: $input) {
      error
    }
  }
`);
