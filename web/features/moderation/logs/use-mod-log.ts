/*
 * Keeps a chatter's log current from paged queries, a poll for new messages and pushed moderator
 * actions. The fetched pages live in the Apollo query and later events in the local `updates`, and
 * the caller gets both. Polls, pushed actions and the moderator's own deletions change only
 * `updates`. A full reread instead puts a fresh first page before the older ones in the query and
 * then empties `updates`.
 */
import { useApolloClient, useQuery } from '@apollo/client/react';
import { useCallback, useMemo, useState } from 'react';
import { ALLOWS_FAILED_ENTRIES } from '#app/graphql';
import { noop, useInterval } from '#app/platform';
import { pageStore, usePendingAction } from '#web/platform';
import { showFailure } from '../page-states';
import { readModerationAction, useModeratorActionsListener } from '../status';
import { ModerationTrackingSource, useModerationTracking } from '../tracking';
import {
  entriesOf,
  type LogEntry,
  NO_UPDATES,
  withDeletion,
  withNewMessages,
  withPushedAction,
} from './entries';
import { type LogPage, MOD_LOGS_QUERY, type ModLogsData } from './operations';
import { describeRefusal } from './refusals';
import { useDeleteChatMessage } from './use-delete-chat-message';

/** How often the log is read again: no push topic carries a chatter's messages. */
const NEW_MESSAGES_POLL_MS = 10_000;

/**
 * Undefined without data and also when the service answers with another type. An empty log still
 * gives a page, just one without edges, so it isn't mistaken for a refusal.
 */
function pageOf(data: ModLogsData | undefined): LogPage | undefined {
  const messages = data?.viewerCardModLogs?.messages;
  return messages?.__typename === 'ViewerCardModLogsMessagesConnection' ? messages : undefined;
}

function appendPage(before: ModLogsData, { fetchMoreResult }: { fetchMoreResult: ModLogsData }): ModLogsData {
  const older = pageOf(fetchMoreResult);
  // The throw makes `fetchMore` reject, which keeps the pages loaded so far and lets `loadOlder`
  // report the failure.
  if (!older) throw new Error('The service refused a page of the mod logs');
  const edges = [...(pageOf(before)?.edges ?? []), ...(older.edges ?? [])];
  // `...older` brings its `pageInfo` along, so `hasNextPage` speaks for the end of the joined
  // list.
  return { viewerCardModLogs: { ...before.viewerCardModLogs, messages: { ...older, edges } } };
}

/** The log with its first page read again. The older pages stay, unless more than a page has come since. */
function withLatestPage(before: ModLogsData, latest: ModLogsData): ModLogsData {
  const page = pageOf(before);
  const edges = pageOf(latest)?.edges ?? [];
  const cursors = new Set(edges.map(({ cursor }) => cursor));
  // Keeps what follows the last old edge that the new page also has. With old edges e5 e4 e3 e2
  // and a new page e6 e5 e4, the last shared edge is e4, `older` is e3 e2 and the result is e6 e5
  // e4 e3 e2. Without a shared edge the index is -1 and the slice starts at 0, so `older` is the
  // whole list.
  const older = page?.edges?.slice(page.edges.findLastIndex(({ cursor }) => cursors.has(cursor)) + 1) ?? [];
  // A whole list left over means no overlap. Joining the two could hide a gap between them, so the
  // log starts afresh from the latest page.
  if (!page || older.length === 0 || older.length === page.edges?.length) return latest;
  // `...page` keeps the old `pageInfo`, because the joined list still ends where the older pages
  // did.
  return {
    viewerCardModLogs: { ...latest.viewerCardModLogs, messages: { ...page, edges: [...edges, ...older] } },
  };
}

/** A chatter's log: the fetched pages, and what has happened since. Key the component by channel and chatter. */
export function useModLog(channelID: string, targetID: string) {
  const options = { variables: { channelID, targetID }, context: ALLOWS_FAILED_ENTRIES };
  const query = useQuery(MOD_LOGS_QUERY, options);
  const { data, loading, error, fetchMore, updateQuery } = query;
  const page = pageOf(data);
  const edges = page?.edges;
  const fetched = useMemo(() => entriesOf(edges), [edges]);

  const [updates, setUpdates] = useState(NO_UPDATES);

  const client = useApolloClient();
  // Bypasses the cache, where a first page read with the same variables could replace the pages
  // already joined there.
  const readPage = (cursor?: string | null) =>
    client.query({
      ...options,
      variables: { ...options.variables, cursor },
      query: MOD_LOGS_QUERY,
      fetchPolicy: 'no-cache',
    });
  /** Reads the newest entries down to one that the log has: a flood fills more than a page between two reads. */
  async function readNewest(): Promise<LogEntry[]> {
    // Includes the entries of earlier polls, so a read can stop at those and needn't go back to
    // the fetched pages.
    const known = new Set([...updates.entries, ...fetched].map(({ key }) => key));
    const newest: LogEntry[] = [];
    let cursor: string | null | undefined;
    do {
      const latest = pageOf((await readPage(cursor)).data);
      const entries = entriesOf(latest?.edges);
      newest.push(...entries);
      // If 120 entries have come since the last read of a long log, three pages are read: two full
      // of new entries, then one with 20 new and 30 known ones. The known entries of that last
      // page are returned as well.
      if (!latest?.pageInfo?.hasNextPage || entries.some(({ key }) => known.has(key))) break;
      // Should a cursor bring the same page again, its keys are now known and the loop ends.
      for (const { key } of entries) known.add(key);
      cursor = latest.edges?.at(-1)?.cursor;
    } while (cursor);
    return newest;
  }
  async function readNewMessages(): Promise<void> {
    // Skips the read while the tab is hidden. The first tick after it is shown again catches up,
    // over several pages if need be.
    if (document.hidden) return;
    // If one page fails the whole read rejects, so `updates` never gets the newest entries without
    // those that belong below them.
    const newest = await readNewest();
    setUpdates((before) => withNewMessages(before, fetched, newest));
  }
  // Polling waits for a first page, so a refused log isn't polled. A failed poll is dropped and
  // the next tick tries again.
  useInterval(page ? NEW_MESSAGES_POLL_MS : null, () => void readNewMessages().catch(noop));
  // Once there is a page, a reread goes through `readPage` and the last callback merges its
  // result. Before that, the query's own `refetch` loads the log.
  useModeratorActionsListener(
    channelID,
    (message) => {
      const action = readModerationAction(message);
      // Before the first page, which will list the action itself.
      if (!page || action?.target_user_id !== targetID) return;
      const now = new Date();
      setUpdates((before) => withPushedAction(before, action, now));
    },
    page ? { ...query, refetch: () => readPage() } : query,
    ({ data: latest }) => {
      if (page && latest) updateQuery((before) => withLatestPage(before as ModLogsData, latest));
      setUpdates(NO_UPDATES);
    },
  );

  const tracking = useModerationTracking();
  const [deleteMessage] = useDeleteChatMessage(
    channelID,
    targetID,
    ModerationTrackingSource.ModerationCard,
    tracking.page,
  );
  const onDelete = useCallback(
    async (messageID: string) => {
      const send = () => deleteMessage(messageID);
      // Only the response may have been lost, and deleting a message twice does no harm.
      const data = await send().catch(send).catch(noop);
      // Undefined if both attempts failed, which leads to the general failure text.
      const code = data?.deleteChatMessage?.responseCode;
      if (code !== 'SUCCESS') return showFailure(describeRefusal(code));
      const login = pageStore.getState().currentUser?.login ?? '';
      setUpdates((before) => withDeletion(before, messageID, login));
    },
    [deleteMessage],
  );

  const [run, isLoadingOlder] = usePendingAction();
  async function loadOlder(): Promise<void> {
    try {
      // The last edge is the oldest entry held, so its cursor asks for the page that follows it.
      await fetchMore({ variables: { cursor: edges?.at(-1)?.cursor }, updateQuery: appendPage });
    } catch {
      showFailure(describeRefusal());
    }
  }

  // Loading, failure and refusal all require that there is no page, so a later error can't take
  // away a log that is already shown. A refusal is what remains when the query has ended with
  // neither a page nor an error.
  return {
    isLoading: loading && !page,
    hasFailed: !page && error !== undefined,
    isRefused: !page && !loading && !error,
    fetched,
    updates,
    onDelete,
    hasOlder: page?.pageInfo?.hasNextPage === true,
    isLoadingOlder,
    loadOlder: () => run(loadOlder),
  };
}
