import { useCallback, useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { useClipsPagerGrid } from '#app/host';
import { useLatestRef } from '#app/platform';
import { useSingleFlightLoadMore } from '../list-helpers';
import type { ClipCard } from './clip-card';

const messages = defineMessages({
  openFailed: { id: 'ClipsGrid.openFailed', defaultMessage: 'This clip could not be opened' },
});

interface ClipsPage {
  clips: readonly ClipCard[];
  hasMore: boolean;
}

export interface PagedClips {
  clips: readonly ClipCard[];
  /** Adds the next page to `clips`, and resolves to that page. Undefined at the end of the list. */
  fetchNextPage: (() => Promise<ClipsPage>) | undefined;
}

export interface ClipsPagerOptions {
  medium: string;
  source: string;
  /** Passed through to the host. */
  context?: string;
  /** Names the list, if filters can replace it. */
  filterKey?: string;
  onLoadError(): void;
}

const clipSlug = (clip: ClipCard) => clip.slug ?? [];

/** Connects a list of clips to the host's pager. Scrolling the grid and swiping the pager page the same list. */
export function useClipsPager(
  { clips, fetchNextPage }: PagedClips,
  { medium, source, context, filterKey = '', onLoadError }: ClipsPagerOptions,
) {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const requests = useRef(new Map<string, Promise<ClipsPage>>());

  /** Grid and pager share a request that is running. */
  function nextPage(fetchPage: () => Promise<ClipsPage>): Promise<ClipsPage> {
    const running = requests.current.get(filterKey);
    if (running) return running;
    const page = fetchPage().finally(() => requests.current.delete(filterKey));
    requests.current.set(filterKey, page);
    return page;
  }

  const pager = useClipsPagerGrid({
    medium,
    source,
    async fetchNextPage() {
      const page = fetchNextPage ? await nextPage(fetchNextPage) : { clips: [], hasMore: false };
      // The grid may have loaded pages since the pager opened. The pager skips the slugs that it has.
      return { slugs: [...clips, ...page.clips].flatMap(clipSlug), hasMore: page.hasMore };
    },
    onOpenFailed: () => addSnackbar({ type: 'error', message: formatMessage(messages.openFailed) }),
  });
  useEffect(() => pager.onPageLoaded(clips.flatMap(clipSlug)), [pager, clips]);

  const latest = useLatestRef({ clips, context });
  const open = useCallback(
    ({ slug }: ClipCard) => {
      const slugs = latest.current.clips.flatMap(clipSlug);
      if (slug) pager.open(slugs, slugs.indexOf(slug), latest.current.context);
    },
    [pager, latest],
  );

  return {
    open,
    loadMore: useSingleFlightLoadMore(
      fetchNextPage ? () => nextPage(fetchNextPage) : null,
      onLoadError,
      filterKey,
    ),
  };
}
