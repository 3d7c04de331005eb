import { useCallback } from 'react';
import { useFlags } from '#app/platform';
import { canSeeShoutoutHighlight, SAFE_DEFAULT_VIEW_COUNT, SHOUTOUTS_MAX_CCV } from '#app/pubsub';
import { useTheatreStoreApi } from '#app/theatre-session';

const CAP_FLAG = 'Android-Shoutouts-Ccv-Cap';

/** Returns a stable function that decides whether a shout-out enters chat: above the cap, a sample sees it. */
export function useShoutoutNoticeAdmission(): () => boolean {
  const store = useTheatreStoreApi();
  const flags = useFlags();
  return useCallback(
    () =>
      canSeeShoutoutHighlight(
        store.getState().viewCount.viewers ?? SAFE_DEFAULT_VIEW_COUNT,
        flags?.getInteger(CAP_FLAG, SHOUTOUTS_MAX_CCV),
      ),
    [store, flags],
  );
}
