import { useCallback, useEffect } from 'react';
import { hostNavigation, type TheatreMinimizeContent } from '#app/host';
import { useAppNavigation } from '#app/navigation';
import { keyboard, useBackButton, useLatestRef } from '#app/platform';
import { useTheatreStoreApi } from '#app/theatre-session';

/** A theatre's single exit, for the back button, the gates and the errors. The function is stable. */
export function useLeaveTheatre(): () => void {
  const store = useTheatreStoreApi();
  const latestNavigation = useLatestRef(useAppNavigation());
  return useCallback(() => {
    // Stop playback now: dismissing the screen may take a moment.
    store.getState().setIsPlaying(false);
    const navigation = latestNavigation.current;
    if (hostNavigation.dismissTheatre()) return;
    if (navigation.canGoBack()) navigation.goBack();
    else navigation.replace('DiscoveryFeed');
  }, [store, latestNavigation]);
}

/** `useLeaveTheatre`, which the phone's back button calls, too. */
export function useLeaveByBackButton(): () => void {
  const leave = useLeaveTheatre();
  const backButton = useBackButton();
  useEffect(() => {
    const subscription = backButton.subscribe(() => {
      leave();
      return true;
    });
    return () => subscription.remove();
  }, [leave, backButton]);
  return leave;
}

/** Minimizes into the host's mini player, else through `fallback`. Returns whether the host handled it. */
export function useMinimizeTheatreRouting(fallback: () => void, content: TheatreMinimizeContent) {
  const latest = useLatestRef({ fallback, content });
  return useCallback(
    (options?: { onTransitionCompleted?(): void }): boolean => {
      keyboard().dismiss();
      const isHandled = hostNavigation.minimizeTheatre(latest.current.content);
      if (!isHandled) latest.current.fallback();
      options?.onTransitionCompleted?.();
      return isHandled;
    },
    [latest],
  );
}
