import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { findChange, noop, type SaveOutcome, saveLatest, useTrack } from '#app/platform';
import { appendPage, dedupeEdgesById, edgesOf, isConnection, nextCursorOf, useLoadMore } from '../list';
import {
  COMMENTS_QUERY,
  CREATE_COMMENT_MUTATION,
  DELETE_COMMENT_MUTATION,
  SHARED_COMMENTS_QUERY,
} from './documents';
import { mergeComments } from './model';
import { buildModCommentAddProps, buildModCommentDeleteProps, type CommentContext } from './tracking';

const POLICIES = { fetchPolicy: 'cache-and-network', errorPolicy: 'all' } as const;

/** The moderators' comments on a user: the channel's own, and those that other channels share. */
export function useModLogsComments(context: CommentContext) {
  const { channelID, targetUserID: targetID } = context;
  const track = useTrack();
  const variables = { channelID, targetID };
  const own = useQuery(COMMENTS_QUERY, { variables, ...POLICIES });
  const shared = useQuery(SHARED_COMMENTS_QUERY, { variables, ...POLICIES });
  const { client } = own;
  const ownList = own.data?.viewerCardModLogs?.comments;
  const sharedList = shared.data?.viewerCardModLogs?.sharedComments;
  const comments = useMemo(() => mergeComments(edgesOf(ownList), edgesOf(sharedList)), [ownList, sharedList]);
  const isLoading = own.loading || shared.loading;

  const ownCursor = nextCursorOf(ownList);
  const sharedCursor = nextCursorOf(sharedList);
  const hasMore = ownCursor !== null || sharedCursor !== null;
  const loadMore = useLoadMore(hasMore && !isLoading, () =>
    Promise.all([
      ownCursor &&
        own.fetchMore({
          variables: { cursor: ownCursor },
          errorPolicy: 'all',
          updateQuery: appendPage('comments'),
        }),
      sharedCursor &&
        shared.fetchMore({
          variables: { cursor: sharedCursor },
          errorPolicy: 'all',
          updateQuery: appendPage('sharedComments'),
        }),
    ]),
  );

  /**
   * Reads the channel's newest comments, or those after a cursor, to find out what became of a request whose response was
   * lost.
   */
  async function readStored(cursor?: string) {
    const { data } = await client.query({
      query: COMMENTS_QUERY,
      variables: { ...variables, cursor },
      fetchPolicy: 'no-cache',
    });
    const list = data?.viewerCardModLogs?.comments;
    if (!isConnection(list)) throw new Error('The comments have not loaded');
    return edgesOf(list).flatMap(({ node }) => node ?? []);
  }

  /** Finds a comment that has been stored although the response was lost. Rejects if that stays unknown. */
  async function findStored(text: string) {
    if (!isConnection(ownList)) throw new Error('The comments have not loaded');
    const knownIds = new Set(edgesOf(ownList).map(({ node }) => node?.id));
    return (await readStored()).find((comment) => comment.text === text && !knownIds.has(comment.id));
  }

  /** Whether a listed comment is no longer stored. Reads the page that would begin with it. Rejects if that stays unknown. */
  async function isDeleted(id: string) {
    const ids = edgesOf(ownList).map(({ node }) => node?.id);
    const index = ids.indexOf(id);
    const cursor = edgesOf(ownList)[index - 1]?.cursor;
    const stored = (await readStored(cursor || undefined)).map((comment) => comment.id);
    if (stored.includes(id)) return false;
    // The comment before it may be deleted too. Its cursor then leads to the newest comments.
    if (cursor && ids.slice(0, index).some((newer) => newer && stored.includes(newer)))
      throw new Error('The page of the comment has not loaded');
    return true;
  }

  /** Stores a comment. Resolves with whether it is stored, and rejects if that is unknown. */
  async function createComment(text: string, isShareable: boolean): Promise<boolean> {
    const input = { ...variables, text, isShareable };
    const created = await client
      // A response that isn't cached also arrives after a log-out. Otherwise the text would wait to be sent again.
      .mutate({ mutation: CREATE_COMMENT_MUTATION, variables: { input }, fetchPolicy: 'no-cache' })
      .then(({ data }) => data?.createModeratorComment?.comment, noop);
    const comment = created ?? (await findChange(() => findStored(text)));
    if (!comment) return false;
    client.cache.updateQuery({ query: COMMENTS_QUERY, variables }, (cached) => {
      const logs = cached?.viewerCardModLogs;
      if (logs?.comments?.__typename !== 'ModLogsCommentConnection') return undefined;
      const edge = { __typename: 'ModLogsCommentEdge' as const, cursor: '', node: comment };
      const edges = dedupeEdgesById([edge, ...edgesOf(logs.comments)]);
      return { viewerCardModLogs: { ...logs, comments: { ...logs.comments, edges } } };
    });
    // A list that failed to load has no place for the comment, which would look lost.
    if (!isConnection(ownList)) own.refetch().catch(noop);
    track('client_mod_comment_add', buildModCommentAddProps(context, comment, isShareable));
    return true;
  }

  /** Deletes a comment, and refreshes the list. */
  async function deleteComment(id: string): Promise<SaveOutcome<object>> {
    const outcome = await saveLatest<object>({
      subject: `delete-comment/${id}`,
      value: 'deleted',
      async send() {
        const variables = { input: { ID: id, channelID } };
        const { data } = await client.mutate({ mutation: DELETE_COMMENT_MUTATION, variables });
        const comment = data?.deleteModeratorComment?.comment;
        if (comment) track('client_mod_comment_delete', buildModCommentDeleteProps(context, comment));
        return data?.deleteModeratorComment;
      },
      isSaved: () => findChange(() => isDeleted(id)),
    });
    if (outcome.status === 'done') await own.refetch().catch(noop);
    return outcome;
  }

  return {
    comments,
    isLoading,
    // An error in place of the shared list is an answer, too: there is nothing to share, and asking again won't help.
    hasFailed: !isLoading && !(isConnection(ownList) && sharedList),
    retry: () => void Promise.all([own.refetch(), shared.refetch()]).catch(noop),
    hasMore,
    loadMore,
    createComment,
    deleteComment,
  };
}
