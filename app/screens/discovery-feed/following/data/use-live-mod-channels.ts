/*
 * Keeps the moderated channels in a store made for this component and reads it through `useStore`.
 * The store calls the loader given here, which also passes the streams it received to
 * `refreshViewerCounts`. A failure reaches the hook as the store's `error`, which is reported and,
 * while the tab is shown, leads to another read.
 */
import { useApolloClient } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { ALLOWS_FAILED_ENTRIES } from '#app/graphql';
import { useFactRead, type ViewerId } from '#app/platform';
import { reportGqlFailure, useReportErrorToSentryAndKavel } from '#app/telemetry';
import { refreshViewerCounts } from '../../model';
import { createLiveModChannelsStore, FollowingLiveModChannelsDocument } from '../stores';

/** Loads the live channels that this viewer moderates. After a failure, which is reported, the last list stays. */
export function useLiveModChannels(viewerId: ViewerId, isShown: boolean) {
  const client = useApolloClient();
  const reportError = useReportErrorToSentryAndKavel();
  // The initializer runs on the first render only, so the store and its list outlive later
  // renders.
  const [store] = useState(() =>
    createLiveModChannelsStore(async (after) => {
      const query = FollowingLiveModChannelsDocument;
      const { data } = await client.query({
        query,
        variables: { after },
        fetchPolicy: 'no-cache',
        context: ALLOWS_FAILED_ENTRIES,
      });
      const channels = data?.moderatedChannels?.edges ?? [];
      // Failed entries are allowed, so an edge, node or stream may be null. Those add nothing to
      // the list.
      refreshViewerCounts(
        client,
        channels.flatMap((edge) => edge?.node?.stream ?? []),
      );
      return data;
    }),
  );
  const { channels, error, refresh, cancel } = useStore(store);
  useEffect(() => {
    if (viewerId) void refresh(viewerId);
    return () => cancel();
  }, [viewerId, refresh, cancel]);
  useEffect(() => {
    if (error)
      reportGqlFailure(reportError, error, { operation: 'FollowingLiveModChannels', surface: 'following' });
  }, [error, reportError]);

  async function reload() {
    if (viewerId) await refresh(viewerId);
    // Read from the store, because the values of this render date from before the refresh.
    return store.getState();
  }
  const read = useFactRead(reload);
  // A boolean, so one error following another doesn't restart the planned read. Hiding the tab or
  // a success stops it.
  const isMissing = isShown && error !== null;
  useEffect(() => {
    if (!isMissing) return;
    read.startLater();
    return () => void read.stop();
  }, [isMissing, read]);
  return { channels, refresh: reload };
}
