import { plainTextOf, readMessage } from '#app/chat-lines';
import type { ReplayComment, ReplayLine } from '../data';

const VIEWER = { isCurrentUserModerator: false };

/** What the viewer may read of a replayed message. Unpublished ones and those of blocked people are no lines at all. */
export const replayLineText = ({ messageText: body }: ReplayLine): string =>
  plainTextOf(readMessage({ body, emotes: [] }, VIEWER).whole);

export const SCRUB_THRESHOLD_SECONDS = 1;

const inReplayOrder = (a: ReplayComment, b: ReplayComment): number =>
  a.contentOffsetSeconds - b.contentOffsetSeconds || Number(a.id > b.id) - Number(a.id < b.id);

export const commentsUpToPlayhead = (comments: readonly ReplayComment[], playhead: number): ReplayComment[] =>
  comments
    .filter(({ isPublished, contentOffsetSeconds }) => isPublished && contentOffsetSeconds <= playhead)
    .sort(inReplayOrder);

/** The union of two lists in replay order, without unpublished comments and blocked users. Incoming ones win. */
export function mergeReplayComments(
  existing: readonly ReplayComment[],
  incoming: readonly ReplayComment[],
  { blockedUserIds }: { blockedUserIds: ReadonlySet<string> },
): ReplayComment[] {
  const byId = new Map<string, ReplayComment>();
  for (const comment of [...existing, ...incoming]) {
    if (comment.isPublished && !blockedUserIds.has(comment.commenterId)) byId.set(comment.id, comment);
  }
  return [...byId.values()].sort(inReplayOrder);
}

export const removeCommentsBeforeDeepLink = (
  comments: readonly ReplayComment[],
  linkedOffset: number | null,
): ReplayComment[] =>
  comments.filter(
    ({ contentOffsetSeconds }) => linkedOffset === null || contentOffsetSeconds >= linkedOffset,
  );

export const shouldClearAndReplay = (previous: number, playhead: number): boolean =>
  Math.abs(playhead - previous) >= SCRUB_THRESHOLD_SECONDS;
