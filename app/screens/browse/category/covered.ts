import { createContext, useEffect, useState } from 'react';
import { subscribeAnyChannelProfileState, subscribeBrowseCategoryState } from '#app/host';

/** Whether one of the host's screens covers the category. */
export const CoveredByHostContext = createContext(false);

/** Follows the host's reports on a category's surface. Without a surface id, only a covering profile is noticed. */
export function useIsCoveredByHost(surfaceId: string | undefined): boolean {
  const [isHidden, setHidden] = useState(false);
  const [shownProfile, setShownProfile] = useState<string>();

  useEffect(() => {
    const states = surfaceId
      ? subscribeBrowseCategoryState(({ categorySurfaceID, visible }) => {
          if (categorySurfaceID === surfaceId) setHidden(!visible);
        })
      : subscribeAnyChannelProfileState(({ profileSurfaceID, visible }) =>
          setShownProfile((shown) => {
            if (visible) return profileSurfaceID;
            return shown === profileSurfaceID ? undefined : shown;
          }),
        );
    return () => states.remove();
  }, [surfaceId]);

  return isHidden || shownProfile !== undefined;
}
