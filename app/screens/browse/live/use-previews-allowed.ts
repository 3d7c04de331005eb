import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { useIsTabsPanelActive } from '#app/components/pager';
import { getAppStateVisibilitySource, subscribeAnyChannelProfileState } from '#app/host';
import { useTheatreSurfaceActive } from '#app/theatre-session/entry';

/** The host doesn't report a category's visibility, but a profile that it shows is covering the category. */
function useIsUnderHostProfile(): boolean {
  const [shownProfile, setShownProfile] = useState<string>();
  useEffect(() => {
    const states = subscribeAnyChannelProfileState(({ profileSurfaceID, visible }) =>
      setShownProfile((shown) => {
        if (visible) return profileSurfaceID;
        return shown === profileSurfaceID ? undefined : shown;
      }),
    );
    return () => states.remove();
  }, []);
  return shownProfile !== undefined;
}

/** Whether the viewer is looking at the live tab: it is selected, and nothing covers its screen. */
export function usePreviewsAllowed(): boolean {
  const appState = getAppStateVisibilitySource();
  const isInForeground = useSyncExternalStore(appState.subscribe, appState.getIsVisible);
  const isActiveTab = useIsTabsPanelActive();
  const isFocused = useIsFocused();
  const isUnderTheatre = useTheatreSurfaceActive();
  const isUnderProfile = useIsUnderHostProfile();
  return isInForeground && isActiveTab && isFocused && !isUnderTheatre && !isUnderProfile;
}
