import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { subscribeHostTheatrePlayback } from '#app/host';
import type { Subscription } from '#app/platform';

const followHost = (listener: (isPlaying: boolean) => void): Subscription =>
  subscribeHostTheatrePlayback(listener);

/** True while the host blocks the theatre's playback. */
export function useHostTheatrePlaybackGate(subscribe = followHost): boolean {
  const [isHeld, setHeld] = useState(false);
  useEffect(() => {
    const subscription = subscribe((isPlaying) => setHeld(!isPlaying));
    return () => subscription.remove();
  }, [subscribe]);
  return isHeld;
}

const OwnerContext = createContext<string | null>(null);

/** Provides the owner id of the theatre's media session. */
export const MediaSessionOwnerProvider = ({
  mediaSessionOwnerId,
  children,
}: {
  mediaSessionOwnerId: string;
  children?: ReactNode;
}) => <OwnerContext value={mediaSessionOwnerId}>{children}</OwnerContext>;

export const useMediaSessionOwnerId = (): string | null => useContext(OwnerContext);
