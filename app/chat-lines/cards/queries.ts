/*
 * Holds the queries behind the clip and video cards, and derives the cards' data types from them.
 * Adding or removing a field in a query therefore changes what the cards may read.
 */
import { type DocumentType, graphql } from '#app/graphql';

export const VIDEO_CHAT_CARD_QUERY = graphql(`
  query VideoChatCardVideo($videoID: ID!) {
    video(id: $videoID) {
      id
      title
      previewThumbnailURL(width: 90, height: 51)
      publishedAt
      lengthSeconds
      owner {
        id
        login
        displayName
      }
    }
  }
`);

export const CLIPS_CHAT_CARD_QUERY = graphql(`
  query ClipsChatCardClip($slug: ID!) {
    clip(slug: $slug) {
      id
      title
      slug
      url
      isAutoCurated
      durationSeconds
      viewCount
      curator {
        id
        displayName
      }
      broadcaster {
        id
        login
        displayName
      }
      assets {
        id
        thumbnailURL(height: 272)
        aspectRatio
        type
      }
    }
  }
`);

/**
 * Null is taken out because the server may find no video; the cards add it back in their props,
 * where it means a placeholder.
 */
export type ChatCardVideo = NonNullable<DocumentType<typeof VIDEO_CHAT_CARD_QUERY>['video']>;
export type ChatCardClip = NonNullable<DocumentType<typeof CLIPS_CHAT_CARD_QUERY>['clip']>;
