import { useIsFocused } from '@react-navigation/native';
import { useContext, useSyncExternalStore } from 'react';
import { useIsTabsPanelActive } from '#app/components/pager';
import { getAppStateVisibilitySource } from '#app/host';
import { useTheatreSurfaceActive } from '#app/theatre-session/entry';
import { CoveredByHostContext } from '../category';

/** Whether the viewer is looking at the live tab: it is selected, and nothing covers its screen. */
export function usePreviewsAllowed(): boolean {
  const appState = getAppStateVisibilitySource();
  const isInForeground = useSyncExternalStore(appState.subscribe, appState.getIsVisible);
  const isActiveTab = useIsTabsPanelActive();
  const isFocused = useIsFocused();
  const isUnderTheatre = useTheatreSurfaceActive();
  const isCovered = useContext(CoveredByHostContext);
  return isInForeground && isActiveTab && isFocused && !isUnderTheatre && !isCovered;
}
