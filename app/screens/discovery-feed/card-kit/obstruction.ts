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
 * Pauses a player under a card's sheet and plays it afterwards, unless the phone has paused it. Not for a video that the viewer
 * can pause. A video that loads while `isObstructed` must not start.
 */
export function usePauseWhileObstructed(player: RefObject<PlayerAPI | null>, state: PlaybackState) {
  const isObstructed = useIsCardObstructed();
  const isPausedByPhone = useIsPausedByPhone(state, !isObstructed);
  const mustPause = isObstructed && !isPausedByPhone;
  useEffect(() => {
    if (!mustPause) return;
    player.current?.pause();
    return () => player.current?.play();
  }, [mustPause, player]);
  return { isObstructed, isPausedByPhone };
}

/**
 * Whether the phone has paused a video that should play, as when the headphones are pulled out. Only the viewer starts it again,
 * or the phone itself, as after a call. So give the player no command meanwhile, even if `shouldPlay` changes. A pause of our own
 * doesn't count, and lasts until the player reports that it goes on.
 */
export function useIsPausedByPhone(state: PlaybackState, shouldPlay: boolean): boolean {
  const [wasOurs, setOurs] = useState(!shouldPlay);
  const isOurs = state === 'paused' ? wasOurs : !shouldPlay;
  if (isOurs !== wasOurs) setOurs(isOurs);
  return state === 'paused' && !isOurs;
}
