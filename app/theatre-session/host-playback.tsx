import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { create } from 'zustand';
import { isTheatrePlaybackStopped, subscribeHostTheatrePlayback } from '#app/host';
import type { Subscription } from '#app/platform';

const followHost = (listener: (isPlaying: boolean) => void): Subscription =>
  subscribeHostTheatrePlayback(listener);

/** How many players lie over the theatre. */
const usePlayersAbove = create(() => ({ count: 0 }));

/** Pauses the theatre below while the caller, another player, is mounted. */
export function usePausedTheatre(): void {
  useEffect(() => {
    const add = (change: number) => usePlayersAbove.setState(({ count }) => ({ count: count + change }));
    add(1);
    return () => add(-1);
  }, []);
}

/** True while the host, or a player over the theatre, blocks its playback. */
export function useHostTheatrePlaybackGate(subscribe = followHost): boolean {
  const [isHeld, setHeld] = useState(isTheatrePlaybackStopped);
  const isBelowPlayer = usePlayersAbove(({ count }) => count > 0);
  useEffect(() => {
    // An event may have come since the first render.
    setHeld(isTheatrePlaybackStopped());
    const subscription = subscribe((isPlaying) => setHeld(!isPlaying));
    return () => subscription.remove();
  }, [subscribe]);
  return isHeld || isBelowPlayer;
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
