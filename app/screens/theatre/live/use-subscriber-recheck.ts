import { useEffect } from 'react';
import { useLatestRef } from '#app/platform';
import { type TheatreChannel, useTheatreSelector } from '#app/theatre-session';
import { SUBSCRIBERS_ONLY } from './use-free-preview';

/** Reloads a stream for subscribers that was refused, once the service knows the viewer as a subscriber. */
export function useSubscriberRecheck(channel: TheatreChannel | null, restartPlayback: () => void): void {
  const isRefused = useTheatreSelector((state) => state.playerError?.reason === SUBSCRIBERS_ONLY);
  const isSubscribed = Boolean(channel?.self?.subscriptionBenefit);
  const latest = useLatestRef({ isRefused, restartPlayback });
  useEffect(() => {
    if (isSubscribed && latest.current.isRefused) latest.current.restartPlayback();
  }, [isSubscribed, latest]);
}
