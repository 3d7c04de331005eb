import { useIsFocused } from '@react-navigation/native';
import { useContext, useSyncExternalStore } from 'react';
import { useIsTabsPanelActive } from '#app/components/pager';
import { getAppStateVisibilitySource } from '#app/host';
import { useTheatreSurfaceActive } from '#app/theatre-session/entry';
import { CoveredByHostContext } from '../category';

/** Whether the category is on screen with nothing over it, also while the app is in the background. */
export function useIsCategoryShown(): boolean {
  const isFocused = useIsFocused();
  const isUnderTheatre = useTheatreSurfaceActive();
  const isCovered = useContext(CoveredByHostContext);
  return isFocused && !isUnderTheatre && !isCovered;
}

/** Whether the viewer is looking at the live tab: it is selected, and nothing covers its screen. */
export function usePreviewsAllowed(): boolean {
  const appState = getAppStateVisibilitySource();
  const isInForeground = useSyncExternalStore(appState.subscribe, appState.getIsVisible);
  const isActiveTab = useIsTabsPanelActive();
  return useIsCategoryShown() && isInForeground && isActiveTab;
}
