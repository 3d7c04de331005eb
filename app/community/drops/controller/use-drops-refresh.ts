import { useApolloClient } from '@apollo/client/react';
import { useEffect, useMemo } from 'react';
import { clock, lifecycle, noop, scheduleDeadline, useLatestRef } from '#app/platform';
import { usePushedFact, userDropEvents } from '#app/pubsub';
import { CHANNEL_DROPS_CAMPAIGNS_QUERY, DROPS_SESSION_CAMPAIGNS_QUERY } from '../data';

/** A burst has ended after this long without a push. */
const QUIET_MS = 400;
const MAX_WAIT_MS = 3000;

/** Runs `read` once for a burst of requests. Reads never overlap, so an old response can't overwrite a newer one. */
function createRefresher(read: () => Promise<unknown>) {
  let reading: Promise<unknown> = Promise.resolve();
  let burstStart: number | undefined;
  let cancelTimer = noop;
  function cancel() {
    cancelTimer();
    burstStart = undefined;
  }
  function now() {
    cancel();
    reading = reading.then(read).catch(noop);
  }
  function soon() {
    cancelTimer();
    burstStart ??= clock().now();
    cancelTimer = scheduleDeadline(Math.min(clock().now() + QUIET_MS, burstStart + MAX_WAIT_MS), now);
  }
  return { now, soon, cancel };
}

/**
 * Re-reads a channel's campaigns after the viewer's drop events, and returns a function that does so at once.
 * The reads go through the cache: the campaigns' `loading` stays false, and a failure keeps what is shown.
 */
export function useDropsRefresh(
  channelId: string | undefined,
  viewerId: string | undefined,
  hasCampaigns: boolean,
) {
  const client = useApolloClient();
  const latest = useLatestRef({ channelId, hasCampaigns });
  const refresher = useMemo(
    () =>
      createRefresher(async () => {
        const { channelId: channelID, hasCampaigns: isRunning } = latest.current;
        if (!channelID) return;
        const options = { variables: { channelID }, fetchPolicy: 'network-only' } as const;
        await (isRunning
          ? client.query({ query: DROPS_SESSION_CAMPAIGNS_QUERY, ...options })
          : client.query({ query: CHANNEL_DROPS_CAMPAIGNS_QUERY, ...options }));
      }),
    [client, latest],
  );
  useEffect(() => refresher.cancel, [refresher]);
  usePushedFact(userDropEvents(viewerId), {
    fold({ channelID, isSitewide }) {
      if (isSitewide || !channelID || channelID === channelId) refresher.soon();
    },
    reread: refresher.soon,
    newStreamOf: null,
  });
  // Refresh when the viewer returns to the app: they may have linked a game account, which need not cause a push.
  useEffect(() => {
    if (!hasCampaigns || !viewerId) return;
    const subscription = lifecycle().subscribe((state) => state === 'active' && refresher.soon());
    return () => subscription.remove();
  }, [hasCampaigns, viewerId, refresher]);
  return refresher.now;
}
