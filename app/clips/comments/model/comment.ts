import { parseTimeOrZero, toPhoneTimeText } from '#app/platform';
import type { CommentNode, CommentsData, RepliesData, UserBadge } from './documents';

/** Where an emote stands in a comment's body, in UTF-16 offsets. */
export interface ClipCommentEmoteRange {
  emoteID: string;
  from: number;
  toExclusive: number;
}

export interface ClipComment {
  id: string;
  authorID: string;
  authorLogin: string;
  authorDisplayName: string;
  authorAvatarURL: string | null;
  body: string;
  /** When the comment was written, in epoch milliseconds; 0 when the date is unreadable. */
  createdAtMs: number;
  editedAtMs: number | null;
  likeCount: number;
  isLikedByViewer: boolean;
  isDownvotedByViewer: boolean;
  isHeartedByCreator: boolean;
  isCollapsedByCommunity: boolean;
  replyCount: number;
  /** The top-level comment of a reply's thread; null for a top-level comment. */
  parentCommentID: string | null;
  emotes: readonly ClipCommentEmoteRange[];
  badges: readonly UserBadge[];
}

export interface ClipCommentsPage {
  comments: readonly ClipComment[];
  nextCursor: string | null;
  pageCount: number;
}

export interface ClipCommentReplyTarget {
  /** The top-level comment that the reply goes under. */
  commentID: string;
  login: string;
  displayName: string;
  isReplyToReply: boolean;
}

export type ClipCommentVisibility = 'hidden-by-viewer' | 'hidden-by-community' | 'visible';

/** Converts the service's inclusive code point ranges, and drops those that don't fit the body. */
function parseEmotes({ body, emotes }: CommentNode): ClipCommentEmoteRange[] {
  if (!emotes?.length) return [];
  const offsets = [0];
  let offset = 0;
  for (const character of body) {
    offset += character.length;
    offsets.push(offset);
  }
  return emotes.flatMap(({ emoteID, from, to }) => {
    if (!emoteID || from == null || to == null || from > to) return [];
    const start = offsets[from];
    const end = offsets[to + 1];
    return start === undefined || end === undefined ? [] : { emoteID, from: start, toExclusive: end };
  });
}

/** Returns null for a comment without an author. */
export function parseClipComment(node: CommentNode): ClipComment | null {
  const { author } = node;
  if (!author) return null;
  return {
    id: node.id,
    authorID: author.id,
    authorLogin: author.login ?? '',
    authorDisplayName: author.displayName ?? author.login ?? '',
    authorAvatarURL: author.profileImageURL ?? null,
    body: node.body,
    createdAtMs: parseTimeOrZero(toPhoneTimeText(node.createdAt)),
    editedAtMs: node.editedAt == null ? null : parseTimeOrZero(node.editedAt),
    likeCount: node.likeCount,
    isLikedByViewer: node.isLikedByViewer,
    isDownvotedByViewer: node.isDownvotedByViewer,
    isHeartedByCreator: node.isHeartedByCreator,
    isCollapsedByCommunity: node.isCollapsedByCommunity,
    replyCount: node.replyCount,
    parentCommentID: node.parentComment?.id ?? null,
    emotes: parseEmotes(node),
    badges: node.authorBadges?.flatMap((badge) => badge ?? []) ?? [],
  };
}

type Connection = NonNullable<CommentsData['clip']>['comments'];

function parsePage(connection: Connection | undefined): ClipCommentsPage {
  const comments = (connection?.edges ?? []).flatMap(
    (edge) => (edge?.node && parseClipComment(edge.node)) ?? [],
  );
  const pageInfo = connection?.pageInfo;
  const nextCursor = pageInfo?.hasNextPage ? (pageInfo.endCursor ?? null) : null;
  return { comments, nextCursor, pageCount: comments.length };
}

export const parseClipCommentsPage = (data: CommentsData | undefined) => parsePage(data?.clip?.comments);

export const parseClipRepliesPage = (data: RepliesData | undefined) => parsePage(data?.clipComment?.replies);

/** Threads are one level deep: a reply to a reply goes under the same top-level comment. */
export const toReplyTarget = (comment: ClipComment): ClipCommentReplyTarget => ({
  commentID: comment.parentCommentID ?? comment.id,
  login: comment.authorLogin,
  displayName: comment.authorDisplayName,
  isReplyToReply: comment.parentCommentID !== null,
});

export function resolveClipCommentVisibility(comment: {
  isDownvotedByViewer: boolean;
  isCollapsedByCommunity: boolean;
  isRevealed: boolean;
}): ClipCommentVisibility {
  if (comment.isDownvotedByViewer) return 'hidden-by-viewer';
  return comment.isCollapsedByCommunity && !comment.isRevealed ? 'hidden-by-community' : 'visible';
}
