/*
 * Defines the GraphQL query that loads a page of the feed, and derives from it the types that the
 * rest of the model works with. Fragments hold what a stream, a clip and an explanation show, and
 * the query spreads them both for single items and for the items inside a shelf. The answer and
 * variable types come from the query itself, so a changed selection changes them too. FeedNode and
 * FeedEdge then widen the answered shapes, so that edges built by the app fit in the same list as
 * loaded ones.
 */
import type { ResultOf, VariablesOf } from '@graphql-typed-document-node/core';
import { type DocumentType, graphql } from '#app/graphql';
import type { VideoContent } from './continue-watching-query';

/**
 * Tokens are a union, and only text and user tokens have fields selected here. A token of another
 * type arrives with nothing but its __typename, which is how a reader can tell that it doesn't
 * understand the whole sentence.
 */
const RECOMMENDATION_EXPLANATION_FRAGMENT = graphql(`
  fragment RecommendationExplanationFields on RecommendationExplanation {
    kind
    variant
    subject {
      __typename
      ... on User {
        id
        login
        displayName
        profileImageURL(width: 50)
      }
    }
    lines {
      slot
      fallbackLocalizedText
      tokens {
        __typename
        ... on TextToken {
          text
          hasEmphasis
        }
        ... on User {
          id
          login
          displayName
        }
      }
    }
  }
`);

// The result isn't kept, because other documents use this fragment by its name alone. Renaming it
// means changing each spread: here those are a stream's collaborators and a clip's guests.
graphql(`
  fragment FeedCollaboratorUserFragment on User {
    id
    login
    displayName
    profileImageURL(width: 50)
    stream {
      id
      viewersCount
    }
    self {
      follower {
        followedAt
      }
    }
  }
`);

/** What the feed and Following both tell of a live channel. */
graphql(`
  fragment LiveStreamFacts on Stream {
    ...StreamViewerCounts
    isDualFormat
    width
    height
    isEncrypted
    broadcaster {
      id
      login
      displayName
      profileImageURL(width: 70)
      broadcastSettings {
        id
        title
      }
      roles {
        isPartner
        isParticipatingDJ
      }
    }
    game {
      id
      displayName
      slug
    }
    freeformTags {
      id
      name
    }
  }
`);

/**
 * Uses $platform and $playerType, so an operation that spreads this fragment has to declare both.
 * The broadcaster is selected here and again in LiveStreamFacts; GraphQL merges the two selections
 * into one object. The previews are asked for in both orientations, 640 by 360 and 450 by 800, so
 * that one answer serves either card shape.
 */
const FEED_STREAM_CONTENT_FRAGMENT = graphql(`
  fragment FeedStreamContentFragment on Stream {
    ...LiveStreamFacts
    previewImageURL(width: 640, height: 360)
    previewImageURLVertical(width: 450, height: 800)
    playbackAccessToken(
      params: { platform: $platform, playerBackend: "mediaplayer", playerType: $playerType }
    ) {
      value
      signature
      expiresAt
      authorization {
        isForbidden
        forbiddenReasonCode
      }
    }
    broadcaster {
      primaryColorHex
      adProperties {
        requiredAge
      }
      ...UserFollowEdge
      channel {
        id
        collaboration {
          id
          collaborators {
            id
            status
            user {
              ...FeedCollaboratorUserFragment
            }
          }
        }
      }
    }
    contentPolicyProperties {
      hasBrandedContent
    }
    ...StreamContentLabels
  }
`);

/** What the feed's cards show of a clip. Other queries use this fragment too, so the codecs are its only variable. */
const FEED_CLIP_CONTENT_FRAGMENT = graphql(`
  fragment FeedClipContentFragment on Clip {
    id
    slug
    title
    language
    createdAt
    durationSeconds
    isFeatured
    isCommentsEnabled
    commentCount
    assets {
      id
      type
      aspectRatio
      createdAt
      creationState
      thumbnailURL(height: 720)
      downloadQualities {
        quality
        videoCodec
        sourceURL
      }
      videoQualities(params: { supportedCodecs: $supportedCodecs }) {
        quality
        frameRate
        videoCodec
        width
        height
        sourceURL
      }
    }
    playbackAccessToken(params: { platform: "android", playerType: "mobile_feed" }) {
      value
      signature
    }
    broadcaster {
      id
      login
      displayName
      profileImageURL(width: 50)
      adProperties {
        requiredAge
      }
      ...UserFollowEdge
    }
    game {
      id
      displayName
      slug
      isMature
    }
    stagemateGuests {
      ...FeedCollaboratorUserFragment
    }
    broadcast {
      id
    }
    video {
      id
    }
    videoOffsetSeconds
    contentClassificationLabels {
      id
      localizedName
    }
    contentClassificationLabelPolicyProperties {
      ...ContentLabelPolicy
    }
  }
`);

/**
 * Leaving out $supportedCodecs makes the default of AVC and HEVC apply, whereas an explicit null
 * would replace that default. Each node asks for its __typename, since that is what FeedNode is
 * narrowed by. A shelf's items select only streams and clips, and a recap brings nothing but its
 * id, so its cards have to come from elsewhere.
 */
export const MWEB_VERTICAL_FEED_ITEMS_QUERY = graphql(`
  query MwebVerticalFeedItems(
    $input: FeedItemsInput!
    $platform: String!
    $playerType: String!
    $supportedCodecs: [VideoCodec!] = [AVC, HEVC]
  ) {
    feedItems(input: $input) {
      edges {
        id
        cursor
        explanation {
          ...RecommendationExplanationFields
        }
        node {
          __typename
          ... on FeedStream {
            content {
              ...FeedStreamContentFragment
            }
          }
          ... on FeedClip {
            clickDestination
            content {
              ...FeedClipContentFragment
            }
          }
          ... on FeedAd {
            id
            adSessionID
            type
          }
          ... on FeedRecap {
            id
          }
          ... on FeedShelf {
            headerAccessory
            items {
              __typename
              ... on FeedStream {
                content {
                  ...FeedStreamContentFragment
                }
              }
              ... on FeedClip {
                clickDestination
                content {
                  ...FeedClipContentFragment
                }
              }
            }
          }
        }
      }
      session {
        id
      }
      fallbackCursor
      recommendedLimit
      isEndOfContent
      shouldNotDedupe
      watchBehavior {
        maxStreamWatchSeconds
        watchFireBehavior {
          __typename
          ... on WatchFireIntervals {
            watchInteractionIntervals
          }
        }
      }
    }
  }
`);

export type FeedItemsAnswer = ResultOf<typeof MWEB_VERTICAL_FEED_ITEMS_QUERY>;
export type FeedItemsVariables = VariablesOf<typeof MWEB_VERTICAL_FEED_ITEMS_QUERY>;
/**
 * The answer's feedItems can be null; this is the page once that has been ruled out.
 */
export type FeedItemsPage = NonNullable<FeedItemsAnswer['feedItems']>;
type AnsweredEdge = NonNullable<FeedItemsPage['edges']>[number];
type AnsweredNode = NonNullable<AnsweredEdge['node']>;

export type StreamContent = DocumentType<typeof FEED_STREAM_CONTENT_FRAGMENT>;
export type ClipContent = DocumentType<typeof FEED_CLIP_CONTENT_FRAGMENT>;
export type RecommendationExplanation = DocumentType<typeof RECOMMENDATION_EXPLANATION_FRAGMENT>;

/** A continue-watching video. The feed inserts it itself; pages never contain one. */
export interface FeedVideoNode {
  __typename: 'FeedVideo';
  content?: VideoContent | null;
}

/**
 * Exclude takes out a FeedVideo that the schema may offer, because the query selects no content
 * for it. The local shape stands in its place, so narrowing on __typename leads to one type that
 * has the content.
 */
export type FeedNode = Exclude<AnsweredNode, { __typename: 'FeedVideo' }> | FeedVideoNode;
/**
 * Narrows the union to one kind, so that a builder for clips, say, can take only clip nodes.
 */
export type FeedNodeOf<Kind extends FeedNode['__typename']> = Extract<FeedNode, { __typename: Kind }>;

/** One item of a feed. Its id names the recommendation: the same item comes again under another one. */
export interface FeedEdge {
  /**
   * Also serves as the item's id in an impression when a clip has no slug.
   */
  id: string;
  /**
   * Optional, like the fields below it, so that an edge made by the app needs no more than an id.
   */
  cursor?: string | null;
  explanation?: RecommendationExplanation | null;
  /**
   * Can be null, so readers check it before they look at the kind.
   */
  node?: FeedNode | null;
}
