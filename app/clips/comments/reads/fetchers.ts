import { useApolloClient } from '@apollo/client/react';
import { useMemo } from 'react';
import { noop, useLatestRef, usePlatformOrNull } from '#app/platform';
import {
  CLIP_COMMENT_ELIGIBILITY_QUERY,
  CLIP_COMMENT_REPLIES_QUERY,
  CLIP_COMMENTS_QUERY,
  parseClipCommentsPage,
  parseClipRepliesPage,
  parseCommentEligibility,
} from '../model';
import { threadOf, useClipCommentsStoreApi } from '../store';
import type { OpenGuard } from './open-guard';
import { reportClipCommentsFailure } from './report';

const PAGE_SIZE = 20;

/** The requests that fill the store. Stable; a page that is already loading isn't requested again. */
export function useClipCommentsFetchers(guard: OpenGuard) {
  const store = useClipCommentsStoreApi();
  const latest = useLatestRef({ client: useApolloClient(), platform: usePlatformOrNull() });

  return useMemo(() => {
    const { clipSlug: slug } = store.getState();

    async function read<Result>(
      operation: string,
      request: Promise<Result>,
      receive: (result: Result) => void,
      fail: () => void,
    ) {
      const generation = guard.current();
      try {
        const result = await request;
        if (guard.isCurrent(generation)) receive(result);
      } catch (error) {
        reportClipCommentsFailure({ platform: latest.current.platform, clipSlug: slug }, error, operation);
        if (guard.isCurrent(generation)) fail();
      }
    }

    const pageAfter = (cursor: string | null) => ({
      slug,
      first: PAGE_SIZE,
      ...(cursor !== null && { after: cursor }),
    });

    /** A reload of the list moves its end: a page that was requested before would leave a gap, so it loads again. */
    async function requestAfterEnd<Page>(
      getEnd: () => string | null,
      request: (cursor: string | null) => Promise<Page>,
    ): Promise<Page> {
      const generation = guard.current();
      const cursor = getEnd();
      const page = await request(cursor);
      const hasMoved = guard.isCurrent(generation) && getEnd() !== cursor;
      return hasMoved ? requestAfterEnd(getEnd, request) : page;
    }

    const requestComments = (cursor: string | null) =>
      latest.current.client
        .query({ query: CLIP_COMMENTS_QUERY, variables: pageAfter(cursor), fetchPolicy: 'network-only' })
        .then(({ data }) => parseClipCommentsPage(data));

    const requestReplies = (commentID: string, cursor: string | null) =>
      latest.current.client
        .query({
          query: CLIP_COMMENT_REPLIES_QUERY,
          variables: { ...pageAfter(cursor), commentID },
          fetchPolicy: 'network-only',
        })
        .then(({ data }) => parseClipRepliesPage(data));

    return {
      loadFirstPage(): void {
        const { isLoading, beginLoad, receiveFirstPage, failLoad } = store.getState();
        if (isLoading) return;
        beginLoad();
        void read('ClipCommentsQuery', requestComments(null), receiveFirstPage, () => failLoad('initial'));
      },

      loadNextPage(): void {
        const { cursor, isLoadingMore, beginLoadMore, receiveNextPage, failLoad } = store.getState();
        if (cursor === null || isLoadingMore) return;
        beginLoadMore();
        void read(
          'ClipCommentsQuery',
          requestAfterEnd(() => store.getState().cursor, requestComments),
          receiveNextPage,
          () => failLoad('loadMore'),
        );
      },

      loadReplies(commentID: string): void {
        const state = store.getState();
        const { isLoading, hasLoaded, cursor } = threadOf(state, commentID);
        if (isLoading || (hasLoaded && cursor === null)) return;
        state.beginRepliesLoad(commentID);
        void read(
          'ClipCommentRepliesQuery',
          requestAfterEnd(
            () => threadOf(store.getState(), commentID).cursor,
            (after) => requestReplies(commentID, after),
          ),
          (page) => state.receiveReplies(commentID, page),
          () => state.failReplies(commentID),
        );
      },

      /** A failure keeps the last known eligibility: the service checks each comment anyway. */
      loadEligibility(): void {
        void read(
          'ClipCommentEligibilityQuery',
          latest.current.client.query({
            query: CLIP_COMMENT_ELIGIBILITY_QUERY,
            variables: { slug },
            fetchPolicy: 'no-cache',
          }),
          ({ data }) => store.getState().receiveEligibility(parseCommentEligibility(data)),
          noop,
        );
      },
    };
  }, [store, guard, latest]);
}

export type ClipCommentsFetchers = ReturnType<typeof useClipCommentsFetchers>;
