import { graphql } from '#app/graphql';

export const LIST_SAFETY_NOTIFICATIONS_QUERY = graphql(`
  query SafetyNotifications_ListUsageLimit($limit: Int, $displayType: OnsiteNotificationDisplayType) {
    currentUser {
      id
      notifications(first: $limit, displayType: $displayType) {
        edges {
          node {
            id
            type
            isRead
            dataBlocks {
              id
              label
              content {
                ... on OnsiteNotificationTextBlock {
                  body
                }
              }
            }
          }
        }
      }
    }
  }
`);

export const DELETE_SAFETY_NOTIFICATION_MUTATION = graphql(`
  mutation SafetyNotifications_DeleteNotification($input: DeleteNotificationInput!) {
    deleteNotification(input: $input) {
      notification {
        id
      }
    }
  }
`);
