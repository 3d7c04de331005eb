/*
 * Keeps the comments of each world's clips in memory and finds clips and comments in them. Only
 * top-level comments are listed by clip; a reply is reached through its parent. New entries go
 * through addComment, which fills in the defaults, locates the emotes and links the comment to its
 * place.
 */
import { randomUUID } from 'node:crypto';
import { emoteIdsOf } from '../../chat/lines';
import { perWorld, type World, type WorldClip, type WorldUser } from '../../world';

export interface Comment {
  id: string;
  clip: WorldClip;
  author: WorldUser;
  body: string;
  /**
   * Both ends count whole characters, not UTF-16 units, and "to" is the last character itself.
   */
  emotes: { id: string; emoteID: string; from: number; to: number }[];
  createdAt: string;
  editedAt?: string;
  likeCount: number;
  likedBy?: WorldUser;
  downvotedBy?: WorldUser;
  isHeartedByCreator: boolean;
  isCollapsedByCommunity: boolean;
  parentComment: Comment | null;
  /** The replies, the oldest first. */
  replies: Comment[];
}

const byClip = perWorld(() => new Map<WorldClip, Comment[]>());

/** A clip's top-level comments, the newest first. */
export const commentsOn = (world: World, clip: WorldClip): Comment[] => byClip(world).get(clip) ?? [];

/**
 * Searches top-level comments only, so the id of a reply finds nothing.
 */
export const findComment = (world: World, clip: WorldClip, id: string): Comment | undefined =>
  commentsOn(world, clip).find((comment) => comment.id === id);

export const findClip = (world: World, slugOrTitle: unknown): WorldClip | undefined =>
  [...world.clips.values()].find(({ slug, title }) => slug === slugOrTitle || title === slugOrTitle);

export function requireClip(world: World, slugOrTitle: unknown): WorldClip {
  const clip = findClip(world, slugOrTitle);
  if (!clip) throw new Error(`No clip "${slugOrTitle}"`);
  return clip;
}

/**
 * A word must match a token exactly, so one with a full stop attached is no emote. In "Hi 🍎
 * Clappo" the match index is 6, but the apple is one character, so the emote runs from 5 to 10.
 */
function emotesIn(body: string, commentId: string, emoteIds: Map<string, string>): Comment['emotes'] {
  return [...body.matchAll(/\S+/g)].flatMap(({ 0: word, index }) => {
    const emoteID = emoteIds.get(word);
    if (!emoteID) return [];
    const from = [...body.slice(0, index)].length;
    return { id: `${commentId}-${from}`, emoteID, from, to: from + [...word].length - 1 };
  });
}

export type CommentDraft = Pick<Comment, 'clip' | 'author' | 'body'> & Partial<Comment>;

/** Stores a comment or a reply, without checking any rule. */
export function addComment(world: World, draft: CommentDraft): Comment {
  // Settled first, because the emotes' ids are built from it.
  const id = draft.id ?? randomUUID();
  const comment: Comment = {
    id,
    emotes: emotesIn(draft.body, id, emoteIdsOf(world, draft.author)),
    createdAt: new Date(world.now()).toISOString(),
    likeCount: 0,
    isHeartedByCreator: false,
    isCollapsedByCommunity: false,
    parentComment: null,
    replies: [],
    ...draft,
  };
  // Position follows the order of the calls, not createdAt, so callers that set their own times
  // must add the oldest first.
  const { clip, parentComment } = comment;
  if (parentComment) parentComment.replies.push(comment);
  else byClip(world).set(clip, [comment, ...commentsOn(world, clip)]);
  return comment;
}
