/*
 * Decides who may comment on a clip and whether a given comment is accepted. restrictionOf looks
 * at the viewer and the channel alone, so it can be asked before anything is typed. submitComment
 * repeats that check, then judges the text, the parent and the pace before it stores the comment.
 */
import { isExcluded, mayModerate } from '../../chat/rules';
import { perWorld, type World, type WorldClip, type WorldUser } from '../../world';
import { addComment, type Comment, findClip, findComment } from './comments';

export const AUDIENCES = ['everyone', 'followers', 'subscribers', 'email', 'phone'] as const;

export interface CommentRule {
  audience: (typeof AUDIENCES)[number];
  /** How long a follower must have followed. */
  minutes?: number;
}

/** Who may comment on a channel's clips; everyone, where it has no entry. */
export const rulesOf = perWorld(() => new Map<WorldUser, CommentRule>());

const lastCommentTimes = perWorld(() => new Map<WorldUser, number>());

const MAX_LENGTH = 500;
const MIN_INTERVAL_MS = 3_000;
/**
 * The closing word boundary lets "wait.common" through but not "wait.com". Without the g flag,
 * test() keeps no position between calls.
 */
const LINK = /https?:\/\/|\bwww\.|\w\.(com|net|org|tv|example)\b/i;
const BANNED_WORD = /\b(nitwit|scoundrel)\b/i;

/** The code of the rule that keeps a viewer from commenting on a clip, or null. */
export function restrictionOf(world: World, viewer: WorldUser, clip: WorldClip): string | null {
  const channel = clip.broadcaster;
  if (!clip.isCommentsEnabled) return 'COMMENTS_DISABLED';
  if (isExcluded(world, viewer, channel)) return 'NOT_ELIGIBLE';
  // Moderators skip the audience rule, but not the two checks above.
  if (mayModerate(world, viewer, channel)) return null;
  const { audience = 'everyone', minutes = 0 } = rulesOf(world).get(channel) ?? {};
  switch (audience) {
    case 'followers': {
      const follow = world.follows.get(viewer.id)?.get(channel.id);
      if (!follow) return 'USER_NOT_FOLLOWING';
      // With 2 minutes, a follow 119 seconds old is too short and one of 120 is enough.
      const isLongEnough = world.now() - Date.parse(follow.followedAt) >= minutes * 60_000;
      return isLongEnough ? null : 'FOLLOWING_LENGTH_REQUIREMENT_NOT_MET';
    }
    case 'subscribers':
      return world.subscriptions.get(viewer.id)?.has(channel.id) ? null : 'USER_NOT_SUBSCRIBED';
    case 'email':
      return viewer.isEmailVerified ? null : 'EMAIL_NOT_VERIFIED';
    case 'phone':
      return viewer.isPhoneNumberVerified ? null : 'PHONE_NOT_VERIFIED';
    case 'everyone':
      return null;
  }
}

interface CommentInput {
  clipSlug: string;
  body: string;
  parentCommentID?: string | null;
}

/** Stores a viewer's comment, or returns the code of the refusal. */
export function submitComment(
  world: World,
  author: WorldUser | null,
  { clipSlug, body, parentCommentID }: CommentInput,
): { comment: Comment } | { error: string } {
  const clip = findClip(world, clipSlug);
  // An unknown slug gets the same answer as a clip with comments switched off.
  if (!clip?.isCommentsEnabled) return { error: 'COMMENTS_DISABLED' };
  if (!author || restrictionOf(world, author, clip)) return { error: 'COMMENTS_RESTRICTED' };
  if (body.trim() === '') return { error: 'BODY_EMPTY' };
  // Spreading counts an emoji such as 🍎 as one, where length would say two.
  if ([...body].length > MAX_LENGTH) return { error: 'BODY_TOO_LONG' };
  if (LINK.test(body)) return { error: 'CONTAINS_LINK' };
  if (BANNED_WORD.test(body)) return { error: 'FAILED_MODERATION' };
  const parentComment = parentCommentID ? findComment(world, clip, parentCommentID) : null;
  // Null means a top-level comment was asked for; undefined means the parent's id was not found.
  if (parentComment === undefined) return { error: 'PARENT_COMMENT_NOT_FOUND' };
  const lastAt = lastCommentTimes(world).get(author);
  if (lastAt !== undefined && world.now() - lastAt < MIN_INTERVAL_MS) return { error: 'RATE_LIMITED' };
  // Set only once every check has passed, so a refused attempt doesn't restart the wait. The time
  // is kept per author, across all clips.
  lastCommentTimes(world).set(author, world.now());
  return { comment: addComment(world, { clip, author, body, parentComment }) };
}
