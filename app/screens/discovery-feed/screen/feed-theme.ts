import { darkTheme, type Theme, useTheme } from '#app/components';
import { useFlagBoolean, usePlatform } from '#app/platform';
import { useMountOnce } from '../cold-start';

const LIGHT_MODE_FLAG = 'pemmo-light-mode';

/** Whether the feed has a light mode. Once true, it stays true while the caller is mounted. */
const useFeedLightModeEnabled = (): boolean => useMountOnce(useFlagBoolean(LIGHT_MODE_FLAG, false));

const showsDarkVideoFeed = (state: {
  lightModeEnabled: boolean;
  isLoggedIn: boolean;
  isFollowingTab: boolean;
}) => !state.lightModeEnabled && state.isLoggedIn && !state.isFollowingTab;

/** The theme of the feed's content: dark around video for signed-in viewers, else the app's own. */
export function useFeedTheme(isFollowingTab: boolean): Theme {
  const appTheme = useTheme();
  const { isLoggedIn } = usePlatform().session;
  const lightModeEnabled = useFeedLightModeEnabled();
  return showsDarkVideoFeed({ lightModeEnabled, isLoggedIn, isFollowingTab }) ? darkTheme : appTheme;
}
