import { useQuery } from '@apollo/client/react';
import { useEffect, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { answeredAt } from '#app/graphql';
import { isRefused, onceNamed, useIsViewerSettled, useLatestRef } from '#app/platform';
import {
  type ChannelPollEvent,
  ChannelPollService,
  channelPollKey,
  GET_VIEWABLE_POLL_QUERY,
  pollStage,
  useHeldMessages,
} from '#app/pubsub';
import { useStorage } from '#app/storage';
import { useFetchSupplementary } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import { useAwaitedAnswer, useHighlightStack } from '../store';
import {
  CHANNEL_POLL_GET_USER_STATUS_QUERY,
  channelPollEventToPayload,
  isPollDismissed,
  pollDismissalMap,
  rememberPollDismissal,
  viewablePollToPayload,
} from './model';
import { createPollOutlet } from './outlet';
import { createPollTracker } from './tracker';

/** Follows the channel's poll for its card, its entry in the events bar and that entry's sheet. */
export function ChannelPollHighlightService({
  channelId,
  channelLogin,
  currentUserID,
  isLive,
  bar,
}: HighlightServiceProps) {
  const stack = useHighlightStack();
  const intl = useLatestRef(useIntl());
  const [tracker] = useState(() => createPollTracker(createPollOutlet(stack, bar, () => intl.current)));
  // Until it is known who watches, nor is it what they have dismissed.
  const isSettled = [useStorage(pollDismissalMap).isSettled, useIsViewerSettled()].every(Boolean);
  const skip = !useFetchSupplementary() || !channelId || !isLive;
  const options = { variables: { channelID: channelId }, fetchPolicy: 'cache-and-network' } as const;
  const query = useQuery(GET_VIEWABLE_POLL_QUERY, { ...options, skip });
  const { data, loading, error } = query;
  const status = useQuery(CHANNEL_POLL_GET_USER_STATUS_QUERY, {
    ...options,
    skip: !channelId || !currentUserID,
  });

  useAwaitedAnswer(loading);

  const isChatBanned = status.data?.channel?.self?.banStatus?.isPermanent === true;
  const isBroadcaster = currentUserID === channelId;
  const extras = useMemo(
    () => ({ isChatBanned, isBroadcaster, channelLogin }),
    [isChatBanned, isBroadcaster, channelLogin],
  );

  // A poll cached on an earlier visit may be long gone, and no message would remove it.
  const poll = loading || error ? undefined : data?.user?.viewablePoll;
  const { client, observable } = query;
  useEffect(() => {
    const answeredAtMs = answeredAt({ client, observable });
    const payload = viewablePollToPayload(poll, currentUserID, channelId, extras, answeredAtMs);
    if (payload && isSettled) tracker.applyQueried(payload);
  }, [poll, currentUserID, channelId, extras, client, observable, isSettled, tracker]);

  const onPollUpdate = useHeldMessages({
    recipient: channelId,
    isReadyFor: () => isSettled,
    receive(event: ChannelPollEvent) {
      const known = tracker.settingsOf(event.pollID);
      tracker.applyPushed(
        channelPollEventToPayload(event, currentUserID, channelId, { ...known, ...extras }),
      );
    },
  });

  // The viewer can dismiss the card, or hide the entry in its sheet. Both last beyond this visit.
  useEffect(
    () =>
      stack.dismissals.subscribe(({ ledger }) => {
        const shown = tracker.current();
        if (!shown || isPollDismissed(shown)) return;
        if (isRefused(ledger, channelPollKey(shown.pollID), pollStage(shown.status)))
          onceNamed(shown.currentUserID, (owner) =>
            rememberPollDismissal({ ...shown, currentUserID: owner }),
          );
      }),
    [stack, tracker],
  );

  const isListening = isLive && channelId !== '';
  useEffect(() => {
    if (isListening) return tracker.leave;
  }, [isListening, tracker]);
  if (!isListening) return null;
  return (
    <ChannelPollService
      channelId={channelId}
      firstResponse={query}
      onPollUpdate={onPollUpdate}
      onPollCleared={tracker.clear}
      onReread={(answer) =>
        tracker.applyReread(viewablePollToPayload(answer, currentUserID, channelId, extras))
      }
    />
  );
}
