import { useEffect } from 'react';
import { useLatestRef } from '#app/platform';
import { useChannelRecord, useTheatreSelector } from '#app/theatre-session';
import { useTheatrePlayerControls } from '../video';
import { SUBSCRIBERS_ONLY } from './use-free-preview';

/** Reloads a refused stream for subscribers once the service recognises the viewer as one. */
export function useSubscriberRecheck(): void {
  const { restart } = useTheatrePlayerControls();
  const isRefused = useTheatreSelector((state) => state.playerError?.reason === SUBSCRIBERS_ONLY);
  const isSubscribed = Boolean(useChannelRecord()?.self?.subscriptionBenefit);
  const latest = useLatestRef({ isRefused, restart });
  useEffect(() => {
    if (isSubscribed && latest.current.isRefused) latest.current.restart();
  }, [isSubscribed, latest]);
}
