import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { type MountedQuery, useAnsweredAt } from '#app/graphql';
import { useStaleRefresh } from '#app/platform';
import { useRefreshControlState } from '#app/screens/shared/media-cards';

const messages = defineMessages({
  failed: { id: 'ProfilePanel.refreshFailed', defaultMessage: 'Could not refresh. Please try again.' },
});

interface PanelQuery extends MountedQuery {
  refetch(): Promise<{ data?: unknown; error?: unknown }>;
}

interface PanelRefreshOptions {
  isFocused: boolean;
  /** Zero reads the tab again whenever the viewer returns to it. */
  maxAgeAfterCoverMs?: number;
  hasFurtherPages?: boolean;
  /** Reads the tab again when the viewer returns to it, for a list that keeps its further pages. */
  reread?: PanelQuery['refetch'];
}

/**
 * Refreshes a tab by a pull, and by itself if it is old when the viewer returns to it. The old content stays after a
 * failure, so a snackbar tells that a pull has failed.
 */
export function usePanelRefresh(
  query: PanelQuery,
  { isFocused, reread = query.refetch, ...limits }: PanelRefreshOptions,
) {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const readAt = useAnsweredAt(query);
  async function refresh() {
    const { data, error } = await reread();
    // A shelf that fails leaves the others.
    return { error: data ? undefined : error };
  }
  useStaleRefresh({ ...limits, isShown: isFocused, readAt, refresh });
  const pull = useRefreshControlState(async () => {
    const { data } = await query.refetch().catch(() => ({ data: null }));
    if (!data) addSnackbar({ type: 'error', message: formatMessage(messages.failed) });
  });
  return { ...pull, readAt };
}
