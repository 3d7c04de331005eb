import { NavigationContext, type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useContext } from 'react';
import type { AppRoutes, RouteName } from './routes';

export type AppNavigation = NativeStackNavigationProp<AppRoutes>;

export const useAppNavigation = (): AppNavigation => useNavigation<AppNavigation>();

/** The navigation of the screen around the caller; null outside a navigator's screen. */
export const useAppNavigationOrNull = (): AppNavigation | null =>
  (useContext(NavigationContext) as AppNavigation | undefined) ?? null;

/** The route of the screen around the caller: `useAppRoute<'Theatre'>().params`. */
export const useAppRoute = <Name extends RouteName>() => useRoute<RouteProp<AppRoutes, Name>>();
