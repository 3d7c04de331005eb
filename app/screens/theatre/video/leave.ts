import { useCallback } from 'react';
import { hostNavigation } from '#app/host';
import { useAppNavigation } from '#app/navigation';
import { useLatestRef } from '#app/platform';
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
