import { useApolloClient } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { reportGqlFailure, useReportErrorToSentryAndKavel } from '#app/telemetry';
import { createLiveModChannelsStore, FollowingLiveModChannelsDocument } from '../stores';

/** Loads the live channels that this viewer moderates. A failure is reported, and keeps the last list. */
export function useLiveModChannels(viewerId: string | undefined) {
  const client = useApolloClient();
  const reportError = useReportErrorToSentryAndKavel();
  const [store] = useState(() =>
    createLiveModChannelsStore(async (after) => {
      const query = FollowingLiveModChannelsDocument;
      return (await client.query({ query, variables: { after }, fetchPolicy: 'no-cache' })).data;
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
  return { channels, refresh: async () => void (viewerId && (await refresh(viewerId))) };
}
