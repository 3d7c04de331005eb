import { type RefObject, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { PlaybackState, PlayerAPI } from '#app/player';

/** The number of open sheets. App-wide, because a sheet covers every card, not only the one that opened it. */
const obstructions = createStore(() => 0);

/** Pauses the cards until the returned function is called. */
export function obstructCards(): () => void {
  obstructions.setState((count) => count + 1);
  return () => obstructions.setState((count) => count - 1);
}

export function useObstructCards(isSheetOpen: boolean): void {
  useEffect(() => (isSheetOpen ? obstructCards() : undefined), [isSheetOpen]);
}

/** Whether a card's sheet covers the feed. Re-renders on change, so call it only in the active card. */
export const useIsCardObstructed = (): boolean => useStore(obstructions, (count) => count > 0);

/**
 * Pauses a player under a card's sheet and plays it afterwards. Not for a video that the viewer can pause. Returns whether
 * there is a sheet: a video that loads meanwhile must not start.
 */
export function usePauseWhileObstructed(player: RefObject<PlayerAPI | null>): boolean {
  const isObstructed = useIsCardObstructed();
  useEffect(() => {
    if (!isObstructed) return;
    player.current?.pause();
    return () => player.current?.play();
  }, [isObstructed, player]);
  return isObstructed;
}

/**
 * Whether the phone has paused a video that should play, as when the headphones are pulled out. Nothing but the viewer starts
 * it again. A pause of our own doesn't count, and lasts until the player reports that it goes on.
 */
export function useIsPausedByPhone(state: PlaybackState, shouldPlay: boolean): boolean {
  const [wasOurs, setOurs] = useState(!shouldPlay);
  const isOurs = !shouldPlay || (wasOurs && state === 'paused');
  if (isOurs !== wasOurs) setOurs(isOurs);
  return state === 'paused' && !isOurs;
}
