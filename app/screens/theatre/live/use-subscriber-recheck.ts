import { useEffect } from 'react';
import { useLatestRef } from '#app/platform';
import { useChannelRecord, useTheatreSelector } from '#app/theatre-session';
import { useTheatrePlayerControls } from '../video';
import { SUBSCRIBERS_ONLY } from './use-free-preview';

/** Reloads a stream for subscribers that was refused, once the service knows the viewer as a subscriber. */
export function useSubscriberRecheck(): void {
  const { restart } = useTheatrePlayerControls();
  const isRefused = useTheatreSelector((state) => state.playerError?.reason === SUBSCRIBERS_ONLY);
  const isSubscribed = Boolean(useChannelRecord()?.self?.subscriptionBenefit);
  const latest = useLatestRef({ isRefused, restart });
  useEffect(() => {
    if (isSubscribed && latest.current.isRefused) latest.current.restart();
  }, [isSubscribed, latest]);
}
