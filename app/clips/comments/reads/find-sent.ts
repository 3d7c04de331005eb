import type { ApolloClient } from '@apollo/client';
import { queryAnew } from '#app/graphql';
import {
  CLIP_COMMENT_REPLIES_QUERY,
  CLIP_COMMENTS_QUERY,
  type ClipComment,
  parseClipCommentsPage,
  parseClipRepliesPage,
} from '../model';
import { PAGE_SIZE } from './fetchers';

const THREAD_SIZE = 100;

/**
 * Finds a comment that the service has stored although its response was lost. `known` are the comments from before it
 * was sent. Rejects if it stays unknown whether there is one.
 */
export async function findSentComment(
  client: ApolloClient,
  slug: string,
  { authorID, body, parentCommentID: commentID }: ClipComment,
  known: ReadonlyMap<string, ClipComment>,
): Promise<ClipComment | undefined> {
  // No further than the list has loaded: an older comment with the same text could be unknown.
  const { comments, nextCursor } =
    commentID === null
      ? await queryAnew(client, {
          query: CLIP_COMMENTS_QUERY,
          variables: { slug, first: PAGE_SIZE },
        }).then(({ data }) => parseClipCommentsPage(data))
      : await queryAnew(client, {
          query: CLIP_COMMENT_REPLIES_QUERY,
          variables: { slug, commentID, first: THREAD_SIZE },
        }).then(({ data }) => parseClipRepliesPage(data));
  const found = comments.find(
    (comment) => !known.has(comment.id) && comment.authorID === authorID && comment.body === body,
  );
  // The newest replies come last.
  if (!found && commentID !== null && nextCursor !== null) throw new Error('The thread goes on');
  return found;
}
