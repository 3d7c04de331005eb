import { useIsFocused } from '@react-navigation/native';
import { useContext } from 'react';
import { useIsTabsPanelActive } from '#app/components/pager';
import { useTheatreSurfaceActive } from '#app/theatre-session/entry';
import { CoveredByHostContext } from './covered';

/** Whether the category is on screen with nothing over it, also while the app is in the background. */
export function useIsCategoryShown(): boolean {
  const isFocused = useIsFocused();
  const isUnderTheatre = useTheatreSurfaceActive();
  const isCovered = useContext(CoveredByHostContext);
  return isFocused && !isUnderTheatre && !isCovered;
}

/** Whether the tab that calls this is on screen: it is selected, and nothing covers its category. */
export function useIsCategoryTabShown(): boolean {
  const isActiveTab = useIsTabsPanelActive();
  return useIsCategoryShown() && isActiveTab;
}
