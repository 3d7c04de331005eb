import type { RawText } from '#app/chat';
import type { DocumentType } from '#app/graphql';
import { withoutNulls } from '#app/platform';
import type { CORVALE_VOD_CHAT_REPLAY_COMMENTS_QUERY } from './queries';

/** A chat message of a past broadcast, as far as the replay's rules need it. */
export interface ReplayComment {
  id: string;
  contentOffsetSeconds: number;
  commenterId: string;
  isPublished: boolean;
}

/** A replayed chat message, as the list renders it. */
export interface ReplayLine {
  id: string;
  offsetSeconds: number;
  commenterId: string;
  commenterDisplayName: string;
  userColor: string | null;
  messageText: RawText;
}

export interface ReplayPage {
  replayComments: ReplayComment[];
  replayLines: ReplayLine[];
  /** The cursor of the next page; null on the last one. */
  nextCursor: string | null;
}

type Response = DocumentType<typeof CORVALE_VOD_CHAT_REPLAY_COMMENTS_QUERY>;
type Edges = NonNullable<NonNullable<Response['video']>['comments']>['edges'] | undefined;

const PAGE_SIZE = 100;

/** The variables of the page that starts at a second. A value that is no number starts at 0. */
export const replayPageVariables = (id: string, startSeconds: number) => ({
  id,
  contentOffsetSeconds: Number.isFinite(startSeconds) ? Math.max(0, Math.floor(startSeconds)) : 0,
  first: PAGE_SIZE,
});

export const nextReplayPageVariables = (id: string, after: string) => ({ id, after, first: PAGE_SIZE });

const nodesOf = (edges: Edges) => withoutNulls(withoutNulls(edges).map(({ node }) => node));

export const mapReplayComments = (edges: Edges): ReplayComment[] =>
  nodesOf(edges).map(({ id, contentOffsetSeconds, commenter, state }) => ({
    id,
    contentOffsetSeconds: contentOffsetSeconds ?? 0,
    commenterId: commenter?.id ?? '',
    isPublished: state === 'PUBLISHED',
  }));

export function mapReplayLines(comments: readonly ReplayComment[], edges: Edges): ReplayLine[] {
  const nodes = new Map(nodesOf(edges).map((node) => [node.id, node]));
  return comments.map(({ id, contentOffsetSeconds, commenterId }) => {
    const { commenter, message } = nodes.get(id) ?? {};
    return {
      id,
      offsetSeconds: contentOffsetSeconds,
      commenterId,
      commenterDisplayName: commenter?.displayName || commenter?.login || '',
      userColor: message?.userColor || null,
      messageText: withoutNulls(message?.fragments)
        .map(({ text }) => text ?? '')
        .join(''),
    };
  });
}

export function mapReplayPage(response: Response | undefined): ReplayPage {
  const { edges, pageInfo } = response?.video?.comments ?? {};
  const replayComments = mapReplayComments(edges);
  return {
    replayComments,
    replayLines: mapReplayLines(replayComments, edges),
    nextCursor: (pageInfo?.hasNextPage && withoutNulls(edges).at(-1)?.cursor) || null,
  };
}
