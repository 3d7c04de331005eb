/*
 * Declares the GraphQL operations behind clip comments and derives the result types from the same
 * documents. The list, the replies and a new comment select one shared fragment, so a field added
 * there reaches all three. Both page queries work alike: the `endCursor` of one answer goes into
 * `after` to get the next page, and the first page leaves `after` out.
 */
import { type DocumentType, graphql } from '#app/graphql';

const USER_BADGE_FRAGMENT = graphql(`
  fragment UserBadgeFragment on Badge {
    id
    setID
    imageUrlNormal: imageURL(size: NORMAL)
    imageUrlDouble: imageURL(size: DOUBLE)
    imageUrlQuadruple: imageURL(size: QUADRUPLE)
    version
    title
  }
`);

/**
 * `from` and `to` count whole characters of `body` and include both ends, so they need converting
 * before they can index a JavaScript string.
 */
const CLIP_COMMENT_FRAGMENT = graphql(`
  fragment ClipCommentFragment on ClipComment {
    id
    body
    likeCount
    replyCount
    isHeartedByCreator
    isLikedByViewer
    isDownvotedByViewer
    isCollapsedByCommunity
    createdAt
    editedAt
    author { id login displayName profileImageURL(width: 70) }
    authorBadges { ...UserBadgeFragment }
    emotes { id emoteID from to }
    parentComment { id }
  }
`);

export const CLIP_COMMENTS_QUERY = graphql(`
  query ClipCommentsQuery($slug: ID!, $first: Int!, $after: Cursor) {
    clip(slug: $slug) {
      id
      comments(first: $first, after: $after) {
        edges { node { ...ClipCommentFragment } }
        pageInfo { hasNextPage endCursor }
      }
    }
  }
`);

export const CLIP_COMMENT_REPLIES_QUERY = graphql(`
  query ClipCommentRepliesQuery($slug: ID!, $commentID: ID!, $first: Int!, $after: Cursor) {
    clipComment(slug: $slug, id: $commentID) {
      id
      replies(first: $first, after: $after) {
        edges { node { ...ClipCommentFragment } }
        pageInfo { hasNextPage endCursor }
      }
    }
  }
`);

/**
 * `followedAt` comes along because the end of a follow wait is that time plus
 * `requiredFollowingLengthMinutes`.
 */
export const CLIP_COMMENT_ELIGIBILITY_QUERY = graphql(`
  query ClipCommentEligibilityQuery($slug: ID!) {
    clip(slug: $slug) {
      id
      self { commentCreationEligibility { isAllowed errorCodes requiredFollowingLengthMinutes } }
      broadcaster { id self { follower { followedAt } } }
    }
  }
`);

export const CREATE_CLIP_COMMENT_MUTATION = graphql(`
  mutation CreateClipComment($input: CreateClipCommentInput!) {
    createClipComment(input: $input) {
      comment { ...ClipCommentFragment }
      error
    }
  }
`);

/**
 * Derived, so a field dropped from a selection becomes a type error wherever it is read.
 */
export type UserBadge = DocumentType<typeof USER_BADGE_FRAGMENT>;
export type CommentNode = DocumentType<typeof CLIP_COMMENT_FRAGMENT>;
export type CommentsData = DocumentType<typeof CLIP_COMMENTS_QUERY>;
export type RepliesData = DocumentType<typeof CLIP_COMMENT_REPLIES_QUERY>;
export type EligibilityData = DocumentType<typeof CLIP_COMMENT_ELIGIBILITY_QUERY>;
