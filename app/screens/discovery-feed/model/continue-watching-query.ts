/*
 * Asks for a single recommended video from those the viewer has watched, and derives the types of
 * the answer from the query itself. The query gives the position on the edge, under history, while
 * VideoContent carries it on the video, under self.viewingHistory. Code that builds a VideoContent
 * must therefore move the position across.
 */
import { type DocumentType, graphql } from '#app/graphql';

export const CONTINUE_WATCHING_VOD_QUERY = graphql(`
  query ContinueWatchingFeedVod {
    currentUser {
      id
      viewedVideos(first: 1, sort: RECOMMENDED) {
        edges {
          history {
            position
          }
          node {
            id
            title
            broadcastType
            lengthSeconds
            previewThumbnailURL
            contentClassificationLabels {
              id
              localizedName
            }
            contentClassificationLabelPolicyProperties {
              ...ContentLabelPolicy
            }
            owner {
              id
              login
              displayName
              profileImageURL(width: 50)
              adProperties {
                requiredAge
              }
              roles {
                isPartner
                isParticipatingDJ
              }
              self {
                follower {
                  followedAt
                }
              }
            }
            game {
              id
              displayName
              slug
            }
          }
        }
      }
    }
  }
`);

export type ContinueWatchingAnswer = DocumentType<typeof CONTINUE_WATCHING_VOD_QUERY>;

/**
 * The user, the list, its edges and an edge's node can each be null, so each level is unwrapped
 * before the next is indexed.
 */
type ViewedVideos = NonNullable<NonNullable<ContinueWatchingAnswer['currentUser']>['viewedVideos']>;
type ViewedVideo = NonNullable<NonNullable<NonNullable<ViewedVideos['edges']>[number]>['node']>;

/** A past broadcast, with the second at which the viewer left it. */
export type VideoContent = ViewedVideo & { self: { viewingHistory: { position?: number | null } } };
