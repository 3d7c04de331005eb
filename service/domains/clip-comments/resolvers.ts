/*
 * Maps the GraphQL fields of clips and comments onto the store and the rules. Reads go to the
 * store directly, while a new comment goes through submitComment and its checks.
 */
import type { Resolver, Resolvers } from '../../part';
import type { WorldClip } from '../../world';
import { badgesOf } from '../chat';
import { type Comment, commentsOn, findClip, findComment } from './comments';
import { restrictionOf, rulesOf, submitComment } from './rules';

/**
 * Replies are not counted; each comment reports its own through replyCount.
 */
const commentCount: Resolver = (clip, _args, { world }) => commentsOn(world, clip).length;

export const resolvers: Resolvers = {
  Query: {
    clipComment(_source, { slug, id }, { world }) {
      const clip = findClip(world, slug);
      return clip && findComment(world, clip, id);
    },
  },
  Clip: {
    commentCount,
    topLevelCommentCount: commentCount,
    comments: (clip, _args, { world }) => commentsOn(world, clip),
    self(clip: WorldClip, _args, { viewer, world }) {
      if (!viewer) return null;
      // The rules stop at the first obstacle, so there is at most one code. The minutes are
      // undefined where the channel has no rule or its rule sets none.
      const code = restrictionOf(world, viewer, clip);
      return {
        commentCreationEligibility: {
          isAllowed: code === null,
          errorCodes: code ? [code] : [],
          requiredFollowingLengthMinutes: rulesOf(world).get(clip.broadcaster)?.minutes,
        },
      };
    },
  },
  ClipComment: {
    authorBadges: ({ author, clip }: Comment, _args, { world }) => badgesOf(author, clip.broadcaster, world),
    replyCount: ({ replies }: Comment) => replies.length,
    // With nobody signed in, a null viewer does not equal a missing likedBy, which is undefined.
    isLikedByViewer: ({ likedBy }: Comment, _args, { viewer }) => likedBy === viewer,
    isDownvotedByViewer: ({ downvotedBy }: Comment, _args, { viewer }) => downvotedBy === viewer,
  },
  Mutation: {
    createClipComment: (_source, { input }, { viewer, world }) => submitComment(world, viewer, input),
  },
};
