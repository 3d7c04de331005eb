import { randomUUID } from 'node:crypto';
import { perWorld, type World, type WorldUser } from '../../world';

interface Comment {
  id: string;
  timestamp: string;
  text: string;
  isShareable: boolean;
  channel: WorldUser;
  author: WorldUser;
  target: WorldUser;
}

/** All comments, the newest first. */
const commentsOf = perWorld((): Comment[] => []);

/** The channels that have switched comment sharing off. */
export const notSharingOf = perWorld(() => new Set<WorldUser>());

export function addComment(
  world: World,
  draft: Omit<Comment, 'id' | 'timestamp'>,
  at = world.now(),
): Comment {
  const comment = { ...draft, id: randomUUID(), timestamp: new Date(at).toISOString() };
  commentsOf(world).unshift(comment);
  return comment;
}

/** Deletes one of a channel's own comments and returns it. */
export function removeComment(world: World, channel: WorldUser, id: string): Comment | undefined {
  const comments = commentsOf(world);
  const index = comments.findIndex((comment) => comment.id === id && comment.channel === channel);
  return index < 0 ? undefined : comments.splice(index, 1)[0];
}

export const ownCommentsOf = (world: World, user: WorldUser, channel: WorldUser): Comment[] =>
  commentsOf(world).filter((comment) => comment.target === user && comment.channel === channel);

/** The comments about a user that other channels share. Every channel does, until it switches sharing off. */
export const sharedCommentsOf = (world: World, user: WorldUser, channel: WorldUser): Comment[] =>
  commentsOf(world).filter(
    (comment) =>
      comment.target === user &&
      comment.channel !== channel &&
      comment.isShareable &&
      !notSharingOf(world).has(comment.channel),
  );
