import { type DocumentType, graphql } from '#app/graphql';

const VIDEO_FRAGMENT = graphql(`
  fragment ChannelProfileHomeVideo on Video {
    id
    videoTitle: title
    broadcastType
    previewThumbnailURL(width: 640, height: 360)
    videoViewCount: viewCount
    lengthSeconds
    recordedAt
    game { id displayName }
    owner { id login displayName }
  }
`);

const USER_FRAGMENT = graphql(`
  fragment ChannelProfileHomeUser on User {
    id
    login
    displayName
    profileImageURL(width: 100)
    stream { ...ChannelProfileHomeStream }
  }
`);

export const CHANNEL_PROFILE_HOME_QUERY = graphql(`
  query ChannelProfileHome($channelID: ID!, $recommendationsContext: RecommendationsContext) {
    channelEmotes: channel(id: $channelID) {
      id
      localEmoteSets { id emotes { id } }
    }
    user(id: $channelID) {
      id
      stream { ...ChannelProfileHomeStream }
      channel {
        id
        trailer {
          video { ...ChannelProfileHomeVideo self { viewingHistory { updatedAt } } }
        }
        home {
          shelves {
            categoryShelf(first: 6) {
              edges { node { id slug displayName boxArtURL(width: 192, height: 256) } }
            }
            streamerShelf(context: $recommendationsContext) {
              type
              edges { trackingID node { ...ChannelProfileHomeUser } }
            }
          }
        }
      }
      broadcasts: videos(first: 3, type: ARCHIVE, sort: TIME) {
        edges { cursor node { ...ChannelProfileHomeVideo } }
      }
      highlights: videos(first: 1, type: HIGHLIGHT, sort: TIME) {
        edges { cursor node { ...ChannelProfileHomeVideo } }
      }
      endorsedChannels(first: 1) {
        edges { node { id owner { id stream { ...ChannelProfileHomeStream } } } }
      }
      videoShelves(first: 1) {
        edges { node { id title items { ...ChannelProfileHomeVideo } } }
      }
      curatedClips(first: 8) {
        edges { node { ...BrowseCategoryClipCard } }
      }
      subscriptionProducts { id emoteGroups { id emotes { id } } }
      primaryTeam { id displayName }
    }
  }
`);

export type HomeResponse = DocumentType<typeof CHANNEL_PROFILE_HOME_QUERY>;
export type ChannelProfileHomeVideo = DocumentType<typeof VIDEO_FRAGMENT>;
export type ChannelProfileHomeUser = DocumentType<typeof USER_FRAGMENT>;
