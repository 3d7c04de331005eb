import type { NavigationContainerRefWithCurrent } from '@react-navigation/native';
import { useCallback, useSyncExternalStore } from 'react';
import { Platform } from 'react-native';
import { useStatusBarOver, useTheme } from '#app/components';
import type { AppRoutes, RouteName } from '#app/navigation';

/** The screens that are dark behind the status bar in either theme. */
const DARK_SCREENS = new Set<RouteName | undefined>(['Theatre', 'StoriesViewer', 'PlayerDemo']);
// A card there, which leaves a black strip above it.
if (Platform.OS === 'ios') DARK_SCREENS.add('Login');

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
}
