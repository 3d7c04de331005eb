import { graphql } from '#app/graphql';

export const CORVALE_VOD_METADATA_QUERY = graphql(`
  query CorvaleVodMetadata($id: ID!, $thumbnailWidth: Int!, $thumbnailHeight: Int!) {
    video(id: $id) {
      id
      title
      lengthSeconds
      viewCount
      recordedAt
      broadcastType
      previewThumbnailURL(width: $thumbnailWidth, height: $thumbnailHeight)
      game {
        id
        name
        displayName
      }
      owner {
        id
        login
        displayName
        profileImageURL(width: 150)
      }
      contentClassificationLabels {
        id
        localizedName
        description
      }
      muteInfo {
        mutedSegmentConnection {
          nodes {
            offset
            duration
          }
        }
      }
      renditions {
        type
        aspectRatio
      }
    }
  }
`);

export const CORVALE_VOD_CHAT_REPLAY_COMMENTS_QUERY = graphql(`
  query CorvaleVodChatReplayComments($id: ID!, $contentOffsetSeconds: Int, $first: Int!, $after: Cursor) {
    video(id: $id) {
      id
      comments(contentOffsetSeconds: $contentOffsetSeconds, first: $first, after: $after) {
        edges {
          cursor
          node {
            id
            contentOffsetSeconds
            state
            commenter {
              id
              login
              displayName
            }
            message {
              userColor
              fragments {
                text
                emote {
                  id
                  emoteID
                }
              }
            }
          }
        }
        pageInfo {
          hasNextPage
        }
      }
    }
  }
`);

export const CORVALE_VOD_GATE_QUERY = graphql(`
  query CorvaleVodGate($id: ID!) {
    video(id: $id) {
      id
      owner {
        id
        adProperties {
          requiredAge
        }
      }
      contentClassificationLabelPolicyProperties {
        ...ContentLabelPolicy
      }
    }
  }
`);

export const CORVALE_VOD_LINKED_COMMENT_QUERY = graphql(`
  query CorvaleVodLinkedComment($id: ID!, $commentId: ID!) {
    video(id: $id) {
      id
      comment(id: $commentId) {
        id
        contentOffsetSeconds
      }
    }
  }
`);
