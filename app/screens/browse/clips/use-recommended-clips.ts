/*
 * Loads a category's recommended clips page by page, keeps them in one state value and returns
 * them as `CategoryClips`. An effect restarts the feed when the category id changes: a restart
 * takes a fresh session id and loads from the initial state, while the next-page call continues
 * from the clips and cursor held now. A page is stored only if its session is still current, so a
 * slow answer can't overwrite a newer feed.
 */
import { useApolloClient } from '@apollo/client/react';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { getUniqueID, usePlatform } from '#app/platform';
import {
  buildFeedAdAttributes,
  buildFeedItemsVariables,
  resolveFeedRecommendationsContext,
} from '#app/screens/discovery-feed/model';
import { uniqueNodes, useRefreshControlState } from '#app/screens/shared/media-cards';
import type { ClipCard } from '#app/screens/shared/media-cards/clips';
import { useIsBlocked } from '../category';
import { queryRecommendedPage, resolveCategoryClipsFeedContext } from './recommended-page';
import type { CategoryClips } from './use-category-clips';

export const CATEGORY_RECOMMENDED_CLIPS_FLAG = 'iOS-Clip-Category-Recommended-Filter';

/** Always false: recommended clips are switched off, whatever `CATEGORY_RECOMMENDED_CLIPS_FLAG` says. */
export const useRecommendedClipsAvailable = (): boolean => false;

interface RecommendedState {
  clips: ClipCard[];
  fallbackCursor?: string;
  isEndOfContent: boolean;
  failure?: unknown;
  requestedFirstPage: boolean;
}

const INITIAL_STATE: RecommendedState = { clips: [], isEndOfContent: false, requestedFirstPage: false };

/** The clips that the feed service recommends in a category; no request without its id. */
export function useCategoryRecommendedClips(categoryID: string | undefined): CategoryClips {
  const client = useApolloClient();
  const { session } = usePlatform();
  const isBlocked = useIsBlocked();
  const [state, setState] = useState(INITIAL_STATE);
  // A page counts only while the feed session that requested it is the current one.
  const feedSession = useRef('');

  const loadPage = useCallback(
    async (before: RecommendedState) => {
      // Read before the await: a restart may replace the ref meanwhile, and this copy is what
      // shows the request to be outdated.
      const clientSessionID = feedSession.current;
      const { input } = buildFeedItemsVariables({
        clientSessionID,
        requestID: getUniqueID(),
        feedLocation: 'CLIPS',
        context: resolveFeedRecommendationsContext(session),
        adAttributes: buildFeedAdAttributes(false),
        subfeedFilter: categoryID ? { type: 'category', categoryID } : null,
        fallbackCursor: before.fallbackCursor,
      });
      const page = await queryRecommendedPage(client, {
        ...input,
        context: resolveCategoryClipsFeedContext(session),
        ingress: 'BROWSE_CATEGORY_CLIP',
      });
      const clips = uniqueNodes([...before.clips, ...page.clips].map((node) => ({ node })));
      // Replaces the state rather than merging into it, so a failure held from before is not
      // carried over.
      if (clientSessionID === feedSession.current) setState({ ...page, clips, requestedFirstPage: true });
      return page;
    },
    [client, session, categoryID],
  );

  const restart = useCallback(async () => {
    const started = getUniqueID();
    feedSession.current = started;
    await loadPage(INITIAL_STATE).catch((failure: unknown) => {
      // Adds the failure but leaves the clips already listed. Marking the first page as requested
      // ends the initial loading, which would otherwise last after an error.
      if (started === feedSession.current)
        setState((state) => ({ ...state, failure, requestedFirstPage: true }));
    });
  }, [loadPage]);

  useEffect(() => {
    if (categoryID !== undefined) void restart();
  }, [categoryID, restart]);

  const withoutBlocked = useCallback(
    (clips: ClipCard[]) => clips.filter(({ broadcaster }) => !isBlocked(broadcaster)),
    [isBlocked],
  );

  async function fetchNextPage() {
    // A failure here rejects to the caller and isn't stored in the state. The result holds just
    // the new page's clips, while the hook's `clips` holds those of all pages so far.
    const page = await loadPage(state);
    return { clips: withoutBlocked(page.clips), hasMore: !page.isEndOfContent };
  }

  // Blocked broadcasters are filtered on output, and the state keeps their clips. If a page brings
  // 20 clips and all are blocked, the list is empty but the next page is still offered.
  return {
    clips: useMemo(() => withoutBlocked(state.clips), [withoutBlocked, state.clips]),
    fetchNextPage: state.clips.length > 0 && !state.isEndOfContent ? fetchNextPage : undefined,
    initialLoading: !state.requestedFirstPage,
    failure: state.failure,
    ...useRefreshControlState(restart),
  };
}
