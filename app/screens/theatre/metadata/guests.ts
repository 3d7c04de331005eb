import { useEffect } from 'react';
import { clock, useKeyedState } from '#app/platform';
import {
  useCollaboratorGuests,
  useCollaboratorList,
  useCollaboratorListTracking,
} from '#app/screens/shared/collaboration/guests';
import { COLLAB_INTRO_BANNER_DURATION_MS } from '#app/screens/shared/collaboration/metadata';
import { useChannel, useIsVideoSettled, useTheatreStoreApi } from '#app/theatre-session';

/** The channel whose guests to load: a live one, once the request can't delay the video. */
function useGuestsQueryInput() {
  const { id, isLive } = useChannel();
  const isReady = useIsVideoSettled();
  return [id, isLive && isReady] as const;
}

/** Holds the theatre's one subscription to the channel's collaboration group. */
export function CollaborationService(): null {
  useCollaboratorList(...useGuestsQueryInput());
  return null;
}

/** Leaves time for the guests to load before their banner starts. */
const GUEST_INTRO_OVER_MS = COLLAB_INTRO_BANNER_DURATION_MS + 1_000;

/** Turns true once the guests' intro banner is over. Callouts that would cover the banner wait for this. */
export function useAfterGuestIntro(): boolean {
  const { login } = useChannel();
  const isVideoSettled = useIsVideoSettled();
  const [isOver, setOver] = useKeyedState(login, false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each channel has its own intro
  useEffect(() => {
    if (!isVideoSettled) return;
    const timer = clock().setTimeout(() => setOver(true), GUEST_INTRO_OVER_MS);
    return () => clock().clearTimeout(timer);
  }, [login, isVideoSettled, setOver]);
  return isOver;
}

/** How many guests the channel has. */
export const useGuestCount = (): number => useCollaboratorGuests(...useGuestsQueryInput()).guestCount;

/** Returns the tracked action that opens the list of guests. */
export function useOpenCollaborationSheet(): () => void {
  const store = useTheatreStoreApi();
  const { buttonPressed } = useCollaboratorListTracking();
  return () => {
    buttonPressed();
    store.getState().setCollaborationOpen(true);
  };
}
