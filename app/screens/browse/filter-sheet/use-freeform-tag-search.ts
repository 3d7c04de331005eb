/*
 * Turns typed text into tag rows. Keystrokes pass through a debounce that yields the text to
 * search for, Apollo queries that text, and each usable answer is copied into held state. The rows
 * come from that copy and not from the query itself, which is why they survive while the next
 * search loads.
 */
import { useQuery } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { ALLOWS_FAILED_ENTRIES, graphql } from '#app/graphql';
import { clock } from '#app/platform';
import { useReportFirstPageFailure } from '#app/screens/shared/media-cards';

const TAG_COUNT = 20;
const DEBOUNCE_MS = 200;

export const BROWSE_PORTAL_SEARCH_FREEFORM_TAGS = graphql(`
  query BrowsePortalSearchFreeformTags($userQuery: String!, $first: Int) {
    searchFreeformTags(userQuery: $userQuery, first: $first) {
      edges {
        node {
          tagName
        }
      }
    }
  }
`);

const messages = defineMessages({
  failed: { id: 'dh2P8k', defaultMessage: 'Error loading tags. Please try again.' },
});

/**
 * `userQuery` and `answer` record which search the rows were built from, so that a render can tell
 * whether they are up to date.
 */
interface Results {
  userQuery?: string;
  answer?: unknown;
  rows: readonly string[];
}

/**
 * Compared by identity below, so resetting must use this very object and not an equal one.
 */
const NO_RESULTS: Results = { rows: [] };

/** The typed text and the text to search for, which follows the first and the last keystroke of a burst. */
function useDebouncedQuery() {
  const [query, setTyped] = useState('');
  const [userQuery, setUserQuery] = useState('');
  // Holds a cancel function while a burst is under way, and null otherwise.
  const cancelTimer = useRef<(() => void) | null>(null);
  useEffect(() => () => cancelTimer.current?.(), []);

  function setQuery(text: string): void {
    setTyped(text);
    // Within a burst the search waits; otherwise it starts at once. Typing 's', 'sp' and 'speed'
    // quickly searches 's' immediately and 'speed' 200 ms after the last keystroke.
    if (cancelTimer.current) cancelTimer.current();
    else setUserQuery(text.trim());
    const timer = clock().setTimeout(() => {
      // Ends the burst, so that the next keystroke searches at once again.
      cancelTimer.current = null;
      setUserQuery(text.trim());
    }, DEBOUNCE_MS);
    cancelTimer.current = () => clock().clearTimeout(timer);
  }
  return { query, setQuery, userQuery };
}

/** Searches tags as the viewer types. The text itself is always offered, and old rows stay until new ones arrive. */
export function useFreeformTagSearch() {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const { query, setQuery, userQuery } = useDebouncedQuery();
  const { data, loading, error } = useQuery(BROWSE_PORTAL_SEARCH_FREEFORM_TAGS, {
    variables: { userQuery, first: TAG_COUNT },
    skip: userQuery === '',
    context: ALLOWS_FAILED_ENTRIES,
  });
  useReportFirstPageFailure(error, () =>
    addSnackbar({ type: 'error', message: formatMessage(messages.failed) }),
  );

  const [held, setHeld] = useState(NO_RESULTS);
  // This sets state during render, so each branch must make its own condition false, or rendering
  // would repeat without end.
  if (userQuery === '') {
    if (held !== NO_RESULTS) setHeld(NO_RESULTS);
    // Two texts with equal results share one object in the cache.
  } else if (!loading && !error && data && (data !== held.answer || userQuery !== held.userQuery)) {
    const found = data.searchFreeformTags?.edges?.flatMap((edge) => edge?.node?.tagName ?? []) ?? [];
    // The searched text comes last, and the set drops it if the service returned the same
    // spelling: ['chess'] for 'chess' stays one row.
    setHeld({ userQuery, answer: data, rows: [...new Set([...found, userQuery])] });
  }

  // Tests the typed text because the searched one can lag by 200 ms; emptying the field thus hides
  // the rows at once.
  return { query, setQuery, rows: query.trim() === '' ? NO_RESULTS.rows : held.rows, loading };
}
