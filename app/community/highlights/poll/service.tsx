import { useQuery } from '@apollo/client/react';
import { useEffect, useMemo, useState } from 'react';
import { clock } from '#app/platform';
import { type ChannelPollEvent, ChannelPollService, GET_VIEWABLE_POLL_QUERY } from '#app/pubsub';
import { useStorage } from '#app/storage';
import { useFetchSupplementary } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import { useHighlightDispatch } from '../store';
import {
  CHANNEL_POLL_GET_USER_STATUS_QUERY,
  channelPollEventToPayload,
  pollDismissalMap,
  viewablePollToPayload,
} from './model';
import { createPollTracker } from './tracker';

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
  const { data, loading, error } = useQuery(GET_VIEWABLE_POLL_QUERY, { ...options, skip });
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

  const isListening = isLive && channelId !== '';
  useEffect(() => {
    if (isListening) return tracker.leave;
  }, [isListening, tracker]);
  if (!isListening) return null;
  return (
    <ChannelPollService
      channelId={channelId}
      onPollUpdate={onPollUpdate}
      onPollCleared={tracker.clear}
      onReread={(answer) =>
        tracker.applyReread(viewablePollToPayload(answer, currentUserID, channelId, extras))
      }
    />
  );
}
