import type { LinkingOptions } from '@react-navigation/native';
import type { AppRoutes } from '#app/navigation';

/** On a phone the host opens the routes. */
export const linking: LinkingOptions<AppRoutes> | undefined = undefined;
