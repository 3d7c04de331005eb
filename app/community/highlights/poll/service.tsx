import { useQuery } from '@apollo/client/react';
import { useEffect, useMemo, useState } from 'react';
import { clock } from '#app/platform';
import { type ChannelPollEvent, ChannelPollService } from '#app/pubsub';
import { useStorage } from '#app/storage';
import { useFetchSupplementary } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import { useHighlightDispatch } from '../store';
import {
  CHANNEL_POLL_GET_USER_STATUS_QUERY,
  channelPollEventToPayload,
  GET_VIEWABLE_POLL_QUERY,
  pollDismissalMap,
  viewablePollToPayload,
} from './model';
import { createPollTracker } from './tracker';

/** The shortest gap in the push connection that needs a refetch. After a shorter one, the next update is enough. */
const REFETCH_AFTER_GAP_MS = 2000;

export function ChannelPollHighlightService({
  channelId,
  channelLogin,
  currentUserID,
  isLive,
}: HighlightServiceProps) {
  const dispatch = useHighlightDispatch();
  const [tracker] = useState(() => createPollTracker(dispatch));
  const { isHydrated } = useStorage(pollDismissalMap);
  const skip = !useFetchSupplementary() || !channelId || !isLive;
  const options = { variables: { channelID: channelId }, fetchPolicy: 'cache-and-network' } as const;
  const { data, loading, error, refetch } = useQuery(GET_VIEWABLE_POLL_QUERY, { ...options, skip });
  const status = useQuery(CHANNEL_POLL_GET_USER_STATUS_QUERY, {
    ...options,
    skip: !channelId || !currentUserID,
  });

  const isChatBanned = status.data?.channel?.self?.banStatus?.isPermanent === true;
  const isBroadcaster = currentUserID === channelId;
  const extras = useMemo(
    () => ({ isChatBanned, isBroadcaster, channelLogin }),
    [isChatBanned, isBroadcaster, channelLogin],
  );

  // A poll cached on an earlier visit may be long gone, and no message would remove it.
  const poll = loading || error ? undefined : data?.user?.viewablePoll;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new remaining time means a new response.
  const answeredAtMs = useMemo(() => clock().now(), [poll?.id, poll?.remainingDurationMilliseconds]);
  useEffect(() => {
    const payload = viewablePollToPayload(poll, currentUserID, channelId, extras, answeredAtMs);
    if (payload && isHydrated) tracker.applyQueried(payload);
  }, [poll, currentUserID, channelId, extras, answeredAtMs, isHydrated, tracker]);

  function onPollUpdate(event: ChannelPollEvent): void {
    const known = tracker.settingsOf(event.pollID);
    tracker.applyPushed(channelPollEventToPayload(event, currentUserID, channelId, { ...known, ...extras }));
  }

  async function onTopicResubscribed(gapMs: number): Promise<void> {
    if (skip || gapMs < REFETCH_AFTER_GAP_MS) return;
    const shownId = tracker.displayed()?.pollID;
    const user = (await refetch().catch(() => null))?.data?.user;
    if (!shownId || !user || user.viewablePoll?.id === shownId) return;
    // The message that archived the poll was among those missed.
    tracker.clear(shownId);
    // The tracker may have refused the next poll already, while the archived one still counted as open.
    const next = viewablePollToPayload(user.viewablePoll, currentUserID, channelId, extras);
    if (next) tracker.applyQueried(next);
  }

  if (!isLive || !channelId) return null;
  return (
    <ChannelPollService
      channelId={channelId}
      onPollUpdate={onPollUpdate}
      onPollCleared={tracker.clear}
      onTopicResubscribed={onTopicResubscribed}
    />
  );
}
