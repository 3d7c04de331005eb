import { useApolloClient } from '@apollo/client/react';
import { useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES } from '#app/graphql';
import { clock, useLatestRef, usePlatformOrNull } from '#app/platform';
import {
  CLIP_COMMENT_ELIGIBILITY_QUERY,
  CLIP_COMMENT_REPLIES_QUERY,
  CLIP_COMMENTS_QUERY,
  parseClipCommentsPage,
  parseClipRepliesPage,
} from '../model';
import { threadOf, useClipCommentsStoreApi } from '../store';
import type { OpenGuard } from './open-guard';
import { reportClipCommentsFailure } from './report';

export const PAGE_SIZE = 20;

const PAGE_OPTIONS = { fetchPolicy: 'network-only', context: ALLOWS_FAILED_ENTRIES } as const;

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

    /** Requests a page again if what it must fit has changed before it came. */
    async function requestFitting<State, Page>(
      getState: () => State,
      request: (state: State) => Promise<Page>,
    ): Promise<Page> {
      const generation = guard.current();
      const state = getState();
      const page = await request(state);
      const fits = !guard.isCurrent(generation) || getState() === state;
      return fits ? page : requestFitting(getState, request);
    }

    const requestComments = (cursor: string | null) =>
      latest.current.client
        .query({ ...PAGE_OPTIONS, query: CLIP_COMMENTS_QUERY, variables: pageAfter(cursor) })
        .then(({ data }) => parseClipCommentsPage(data));

    /** Requests the first page once it has the viewer's latest comment. An earlier one would take that off the list. */
    async function requestFirstPage() {
      const waitMs = store.getState().registeredAtMs - clock().monotonic();
      if (waitMs > 0) await new Promise<void>((resolve) => void clock().setTimeout(resolve, waitMs));
      return requestComments(null);
    }

    const requestReplies = (commentID: string, cursor: string | null) =>
      latest.current.client
        .query({
          ...PAGE_OPTIONS,
          query: CLIP_COMMENT_REPLIES_QUERY,
          variables: { ...pageAfter(cursor), commentID },
        })
        .then(({ data }) => parseClipRepliesPage(data));

    const fetchers = {
      loadFirstPage(): void {
        const { isLoading, beginLoad, receiveFirstPage, failLoad } = store.getState();
        if (isLoading) return;
        beginLoad();
        void read(
          'ClipCommentsQuery',
          // A comment that the viewer has sent meanwhile may be missing in the page, and would leave the list.
          requestFitting(() => store.getState().pendingCommentIDs, requestFirstPage),
          receiveFirstPage,
          () => failLoad('initial'),
        );
      },

      loadNextPage(): void {
        const { cursor, commentIds, isLoadingMore, beginLoadMore, receiveNextPage, failLoad } =
          store.getState();
        if (cursor === null || isLoadingMore) return;
        beginLoadMore();
        void read(
          'ClipCommentsQuery',
          // A reload moves the list's end, so a page from before would leave a gap.
          requestFitting(() => store.getState().cursor, requestComments),
          (page) => {
            receiveNextPage(page);
            // The list asks for more only once it has grown. A page can hold deleted comments only, or known ones.
            const isSameLength = store.getState().commentIds.length === commentIds.length;
            if (isSameLength && page.nextCursor !== cursor) fetchers.loadNextPage();
          },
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
          requestFitting(
            () => threadOf(store.getState(), commentID).cursor,
            (after) => requestReplies(commentID, after),
          ),
          (page) => state.receiveReplies(commentID, page),
          () => state.failReplies(commentID),
        );
      },

      requestEligibility: () =>
        latest.current.client.query({
          query: CLIP_COMMENT_ELIGIBILITY_QUERY,
          variables: { slug },
          fetchPolicy: 'no-cache',
        }),

      /** Loads the first page and the replies that have failed. A further page waits for the viewer. */
      retryFailed(): void {
        const { error, repliesByCommentID } = store.getState();
        if (error === 'initial') fetchers.loadFirstPage();
        for (const [commentID, { hasError }] of repliesByCommentID)
          if (hasError) fetchers.loadReplies(commentID);
      },
    };
    return fetchers;
  }, [store, guard, latest]);
}
