import { useEffect } from 'react';
import { clock, useKeyedState } from '#app/platform';
import { useMaybeTheatreSelector, useMaybeTheatreStoreApi } from '#app/theatre-session';

export const COLLAB_INTRO_BANNER_DURATION_MS = 5_000;

/** True for the first seconds of each collaboration, while it lasts, once in a theatre. Always false outside a theatre. */
export function useCollabIntroBanner(channelId: string, collaborationId: string | null): boolean {
  const store = useMaybeTheatreStoreApi();
  const shownId = useMaybeTheatreSelector(
    (state) => state.collabBannerShownByChannel.get(channelId),
    undefined,
  );
  const [bannerId, setBannerId] = useKeyedState<string | null>(channelId, null);
  if (store && collaborationId !== null && collaborationId !== shownId && collaborationId !== bannerId) {
    setBannerId(collaborationId);
  }

  useEffect(() => {
    if (bannerId === null) return;
    store?.getState().markCollabBannerShown(channelId, bannerId);
    const timer = clock().setTimeout(() => setBannerId(null), COLLAB_INTRO_BANNER_DURATION_MS);
    return () => clock().clearTimeout(timer);
  }, [store, channelId, bannerId, setBannerId]);
  return bannerId !== null && bannerId === collaborationId;
}
