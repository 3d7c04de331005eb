import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { lazyComponent } from '#app/components';
import type { RouteName } from '#app/navigation';
import {
  HOST_BROWSE_CATEGORY_EXIT,
  HOST_MOD_VIEW_EXIT,
  HOST_RECAPS_CURATION_EXIT,
  HOST_THEATRE_EXIT,
  type ScreenExit,
} from './exits';
import { withScreenBoundary } from './screen-boundary';

interface ScreenEntry {
  name: RouteName;
  component: ComponentType;
  options?: NativeStackNavigationOptions;
  preload(): Promise<void>;
}

/** `load` imports the screen, so that its code arrives when it is first shown. */
const screen = (
  name: RouteName,
  load: () => Promise<ComponentType>,
  { exit, ...options }: NativeStackNavigationOptions & { exit?: ScreenExit } = {},
): ScreenEntry => {
  const Screen = lazyComponent(load);
  return { name, component: withScreenBoundary(Screen, name, exit), options, preload: Screen.preload };
};

/**
 * For screens with sideways drags, such as that of a held message or a web page's slider. From iOS 26 on, a swipe anywhere on
 * the screen would leave it.
 */
const BACK_FROM_THE_EDGE = { fullScreenGestureEnabled: false };

/** The screens in one stack. The first one opens when nothing else is asked for. */
export const SCREENS: readonly ScreenEntry[] = [
  screen('DiscoveryFeed', async () => (await import('#app/screens/discovery-feed')).DiscoveryFeedScreen),
  screen('Theatre', async () => (await import('#app/screens/theatre')).TheatreScreen, {
    exit: HOST_THEATRE_EXIT,
    // The theatre brings its own backdrop, which fades as it slides down.
    contentStyle: { backgroundColor: 'transparent' },
    // An iPhone's white bar would lie over a video in landscape. Each touch brings it back.
    autoHideHomeIndicator: true,
    ...BACK_FROM_THE_EDGE,
  }),
  screen('ModView', async () => (await import('#app/screens/mod-view')).ModViewScreen, {
    exit: HOST_MOD_VIEW_EXIT,
    ...BACK_FROM_THE_EDGE,
  }),
  screen('PlayerDemo', async () => (await import('#app/dev-tools/player-demo')).PlayerDemoScreen),
  screen('Login', async () => (await import('#app/screens/login')).LoginScreen, { presentation: 'modal' }),
  screen('StoriesViewer', async () => (await import('#app/screens/stories')).StoriesViewerScreen, {
    presentation: 'transparentModal',
    contentStyle: { backgroundColor: 'transparent' },
  }),
  screen('VideosList', async () => (await import('#app/screens/browse/videos-list')).VideosListScreen),
  screen('BrowseCategory', async () => (await import('#app/screens/browse')).BrowseCategoryScreen, {
    exit: HOST_BROWSE_CATEGORY_EXIT,
  }),
  screen('RecapsCuration', async () => (await import('#app/screens/recaps-curation')).RecapsCurationScreen, {
    exit: HOST_RECAPS_CURATION_EXIT,
    ...BACK_FROM_THE_EDGE,
  }),
  screen('Activity', async () => (await import('#app/screens/activity')).ActivityScreen),
  screen('ChannelProfile', async () => (await import('#app/screens/channel-profile')).ChannelProfileScreen),
];
