import type { LinkingOptions } from '@react-navigation/native';
import type { AppRoutes } from '#app/navigation';

/** The navigator's URL configuration: none on a phone, where the host opens the routes. */
export const linking: LinkingOptions<AppRoutes> | undefined = undefined;
