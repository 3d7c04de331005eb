import { type DocumentType, graphql } from '#app/graphql';

const FOLLOWING_VOD_FRAGMENT = graphql(`
  fragment FollowingVod on Video {
    id
    title
    lengthSeconds
    publishedAt
    previewThumbnailURL
    owner {
      id
      login
      displayName
      profileImageURL(width: 70)
    }
    game {
      id
      displayName
      slug
    }
    self {
      viewingHistory {
        position
      }
    }
  }
`);

const FOLLOWING_CATEGORY_FRAGMENT = graphql(`
  fragment FollowingCategory on Game {
    id
    displayName
    slug
    boxArtURL
    viewersCount
  }
`);

export type FollowingVod = DocumentType<typeof FOLLOWING_VOD_FRAGMENT>;
export type FollowingCategory = DocumentType<typeof FOLLOWING_CATEGORY_FRAGMENT>;

/** What the shelves read of the sections response. */
export interface ShelvesData {
  user?: {
    viewedVideos?: { edges?: readonly ({ node?: FollowingVod | null } | null)[] | null } | null;
    followedGames?: { nodes?: readonly (FollowingCategory | null)[] | null } | null;
  } | null;
}
