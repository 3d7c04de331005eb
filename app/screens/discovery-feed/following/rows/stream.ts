import { type DocumentType, graphql } from '#app/graphql';

const FOLLOWING_LIVE_STREAM_FRAGMENT = graphql(`
  fragment FollowingLiveStream on Stream {
    ...LiveStreamFacts
    previewImageURL(width: 440, height: 248)
    verticalPreviewImageURL: previewImageURLVertical(width: 225, height: 400)
    previewThumbnailProperties {
      blurReason
    }
    broadcaster {
      channel {
        id
        collaboration {
          id
          collaborators {
            id
            status
            user {
              id
              login
              displayName
              profileImageURL(width: 50)
            }
          }
        }
      }
    }
    costreamDetails {
      organizer {
        id
        login
        profileImageURL(width: 50)
      }
    }
  }
`);

export type FollowingLiveStream = DocumentType<typeof FOLLOWING_LIVE_STREAM_FRAGMENT>;
export type Broadcaster = NonNullable<FollowingLiveStream['broadcaster']>;
