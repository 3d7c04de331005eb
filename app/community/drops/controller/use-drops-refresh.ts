import { useApolloClient } from '@apollo/client/react';
import { useEffect, useMemo, useRef } from 'react';
import {
  chance,
  clock,
  lifecycle,
  noop,
  patientSpreadMs,
  type ReadResult,
  SOON_MS,
  scheduleDeadline,
  type ViewerId,
} from '#app/platform';
import { usePushedFact, userDropEvents } from '#app/pubsub';
import {
  CHANNEL_DROPS_CAMPAIGNS_QUERY,
  DROPS_CONTEXT,
  DROPS_SESSION_CAMPAIGNS_QUERY,
  type DropsCampaigns,
} from '../data';
import { countsIn, groupsOf, msUntil } from '../model';

/** A burst has ended after this long without a push. */
const QUIET_MS = 400;
const MAX_WAIT_MS = 3000;

/** Calls `run` once for a burst of calls. */
function createBurst(run: () => void) {
  let startedAt: number | undefined;
  let cancelTimer = noop;
  function cancel() {
    cancelTimer();
    startedAt = undefined;
  }
  function call() {
    cancelTimer();
    startedAt ??= clock().now();
    cancelTimer = scheduleDeadline(Math.min(clock().now() + QUIET_MS, startedAt + MAX_WAIT_MS), () => {
      cancel();
      run();
    });
  }
  return { call, cancel };
}

const idsOf = (campaigns: readonly { id: string }[] | null | undefined) =>
  (campaigns ?? [])
    .map(({ id }) => id)
    .sort()
    .join();

/** Reads a channel's campaigns again. The reads go through the cache, so a failure keeps what is shown. */
function useReadCampaigns(channelID: string | undefined, hasCampaigns: boolean): () => Promise<ReadResult> {
  const client = useApolloClient();
  const askedFor = useRef<string>(undefined);
  return async () => {
    if (!channelID) return {};
    const options = {
      variables: { channelID },
      context: DROPS_CONTEXT,
      fetchPolicy: 'network-only',
    } as const;
    const readOffer = () => client.query({ query: CHANNEL_DROPS_CAMPAIGNS_QUERY, ...options });
    if (!hasCampaigns) return readOffer();
    const session = await client.query({ query: DROPS_SESSION_CAMPAIGNS_QUERY, ...options });
    const running = idsOf(session.data?.user?.channel?.viewerDropCampaigns);
    const offer = client.readQuery({ query: CHANNEL_DROPS_CAMPAIGNS_QUERY, variables: { channelID } });
    // A campaign has begun or ended. Asks once, in case the two lists never agree.
    if (running !== idsOf(offer?.channelDropCampaigns) && running !== askedFor.current) {
      await readOffer();
      askedFor.current = running;
    }
    return session;
  };
}

/**
 * Reads a channel's campaigns again after the viewer's drop events and a new category, and returns a function that does so
 * at once.
 */
export function useDropsRefresh(
  channelId: string | undefined,
  viewerId: ViewerId,
  { displayCampaigns, loading, error }: DropsCampaigns,
  categoryId?: string,
): () => void {
  const hasCampaigns = displayCampaigns.length > 0;
  const reread = usePushedFact(userDropEvents(viewerId), {
    fold({ channelID, isSitewide }) {
      const isAboutHere = isSitewide || !channelID || channelID === channelId;
      // The last minutes in another channel are often counted only once the viewer has gone on to this one.
      const isShared = () => displayCampaigns.flatMap(groupsOf).some((group) => countsIn(group, channelID));
      if (isAboutHere || isShared()) burst.call();
    },
    query: { loading, error, variables: channelId, refetch: useReadCampaigns(channelId, hasCampaigns) },
    newStreamOf: null,
  });
  const burst = useMemo(() => createBurst(reread), [reread]);
  useEffect(() => burst.cancel, [burst]);
  // No drop event tells that a campaign has ended. It ends for everybody at once, so each phone reads at a random moment.
  useEffect(() => {
    const now = clock().now();
    const cancels = displayCampaigns.flatMap(({ endAt }) => {
      const leftMs = msUntil(endAt, now) ?? 0;
      const waitMs = leftMs + chance().draw() * patientSpreadMs(SOON_MS);
      return leftMs > 0 ? scheduleDeadline(now + waitMs, reread) : [];
    });
    return () => {
      for (const cancel of cancels) cancel();
    };
  }, [displayCampaigns, reread]);
  // Refresh when the viewer returns to the app: they may have linked a game account, which need not cause a push.
  useEffect(() => {
    if (!hasCampaigns || !viewerId) return;
    const subscription = lifecycle().subscribe((state) => state === 'active' && burst.call());
    return () => subscription.remove();
  }, [hasCampaigns, viewerId, burst]);
  // Campaigns can be limited to a category, and no drop event tells that one has ended here.
  const lastCategoryId = useRef(categoryId);
  useEffect(() => {
    const isChange = categoryId && lastCategoryId.current && categoryId !== lastCategoryId.current;
    lastCategoryId.current = categoryId;
    if (isChange) reread();
  }, [categoryId, reread]);
  return reread;
}
