import { useEffect } from 'react';
import { useLatestRef, useRepeat } from '#app/platform';
import { useChannelRecord, useTheatreSelector } from '#app/theatre-session';
import { SUBSCRIBERS_ONLY, useLiveTheatre } from '../state';

/**
 * Loads a refused stream for subscribers again once the service recognises the viewer as one. What issues the playback token may
 * learn of a purchase later than what names the subscription, so this goes on until the stream is no longer refused.
 */
export function useSubscriberRecheck(): void {
  const { restart } = useLiveTheatre('playback');
  const isRefused = useTheatreSelector((state) => state.playerError?.reason === SUBSCRIBERS_ONLY);
  const isSubscribed = Boolean(useChannelRecord()?.self?.subscriptionBenefit);
  const latest = useLatestRef({ isRefused, restart });
  useEffect(() => {
    if (isSubscribed && latest.current.isRefused) latest.current.restart();
  }, [isSubscribed, latest]);
  useRepeat(isSubscribed && isRefused, restart, { canWait: true });
}
