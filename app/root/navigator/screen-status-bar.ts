import type { NavigationContainerRefWithCurrent } from '@react-navigation/native';
import { useCallback, useEffect, useSyncExternalStore } from 'react';
import { Platform, StatusBar } from 'react-native';
import { useStatusBarOver, useTheme } from '#app/components';
import { useOrientation } from '#app/host';
import type { AppRoutes, RouteName } from '#app/navigation';

/** The screens that are dark behind the status bar in either theme. */
const DARK_SCREENS = new Set<RouteName | undefined>(['Theatre', 'StoriesViewer', 'PlayerDemo']);
// A card there, which leaves a black strip above it.
if (Platform.OS === 'ios') DARK_SCREENS.add('Login');

/** Hides the status bar where it would lie over a video that fills the screen. */
function useHiddenStatusBar(isHidden: boolean): void {
  useEffect(() => {
    if (!isHidden || Platform.OS === 'web') return;
    StatusBar.setHidden(true, 'fade');
    return () => StatusBar.setHidden(false, 'fade');
  }, [isHidden]);
}

/** Keeps the status bar legible over the open screen, while the surface is the one that the viewer sees. */
export function useScreenStatusBar(
  container: NavigationContainerRefWithCurrent<AppRoutes>,
  isTopSurface: boolean,
): void {
  const { appearance } = useTheme();
  const subscribe = useCallback(
    (onChange: () => void) => {
      const stops = [container.addListener('ready', onChange), container.addListener('state', onChange)];
      return () => {
        for (const stop of stops) stop();
      };
    },
    [container],
  );
  const screen = useSyncExternalStore(subscribe, () =>
    container.isReady() ? container.getCurrentRoute()?.name : undefined,
  );
  useStatusBarOver(DARK_SCREENS.has(screen) ? 'dark' : appearance, isTopSurface);
  useHiddenStatusBar(useOrientation().isLandscape && screen === 'Theatre' && isTopSurface);
}
