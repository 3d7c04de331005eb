import { type DocumentType, graphql } from '#app/graphql';
import { uniqueNodes } from '#app/screens/shared/media-cards';

export const CHANNEL_PROFILE_VIDEOS_QUERY = graphql(`
  query ChannelProfileVideos($channelID: ID!) {
    user(id: $channelID) {
      id
      stream { ...ChannelProfileHomeStream }
      archives: videos(first: 10, types: [ARCHIVE], sort: TIME) { ...ChannelProfileVideoShelf }
      highlights: videos(first: 10, types: [HIGHLIGHT], sort: TIME) { ...ChannelProfileVideoShelf }
      uploads: videos(first: 10, types: [UPLOAD], sort: TIME) { ...ChannelProfileVideoShelf }
      collections(first: 10) {
        edges {
          node { id title thumbnailURL(width: 640, height: 360) items { totalCount } }
        }
      }
    }
  }
  fragment ChannelProfileVideoShelf on VideoConnection {
    edges { node { ...BrowseCategoryVideoCard } }
  }
`);

type VideosUser = DocumentType<typeof CHANNEL_PROFILE_VIDEOS_QUERY>['user'];

export const videoShelvesOf = (user: VideosUser | undefined) =>
  (
    [
      { type: 'ARCHIVE', videos: uniqueNodes(user?.archives?.edges) },
      { type: 'HIGHLIGHT', videos: uniqueNodes(user?.highlights?.edges) },
      { type: 'UPLOAD', videos: uniqueNodes(user?.uploads?.edges) },
    ] as const
  ).filter(({ videos }) => videos.length > 0);

export const collectionsOf = (user: VideosUser | undefined) =>
  uniqueNodes(user?.collections?.edges).filter(({ items }) => (items?.totalCount ?? 0) > 0);

export type VideoCollection = ReturnType<typeof collectionsOf>[number];
