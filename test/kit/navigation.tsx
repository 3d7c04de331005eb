/*
 * Mounts a single screen inside a real navigator, so that a test can follow where it navigates
 * without rendering the other screens. The route table supplies the names to register, and the
 * container ref reports the route that is current.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import type { AppRoutes, InitialRoute, RouteName } from '#app/navigation';
import { type ProvidersOptions, renderWithProviders } from './render';

const Stack = createNativeStackNavigator<AppRoutes>();
const Nothing = () => null;

/**
 * The `Record` type makes the compiler ask for every route name, so a new route has to be added
 * here.
 */
const ROUTES: Record<RouteName, true> = {
  DiscoveryFeed: true,
  Theatre: true,
  ModView: true,
  PlayerDemo: true,
  Login: true,
  StoriesViewer: true,
  VideosList: true,
  BrowseCategory: true,
  RecapsCuration: true,
  Activity: true,
  ChannelProfile: true,
};

/**
 * Renders a screen at its route. Every other route is an empty stub; `currentRoute` shows where the screen
 * navigated.
 */
export function renderScreen(Screen: ComponentType, route: InitialRoute, options: ProvidersOptions = {}) {
  // The state starts with the given route alone, so there is no screen below it to go back to.
  const container = createNavigationContainerRef<AppRoutes>();
  const screen = renderWithProviders(
    <NavigationContainer ref={container} initialState={{ routes: [route] }}>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        {(Object.keys(ROUTES) as RouteName[]).map((name) => (
          <Stack.Screen key={name} name={name} component={name === route.name ? Screen : Nothing} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>,
    options,
  );
  const currentRoute = () => {
    // Without a current route, both fields are undefined.
    const { name, params } = container.getCurrentRoute() ?? {};
    return { name, params };
  };
  return { ...screen, container, currentRoute };
}
