import { createContext, type ReactNode, useContext } from 'react';

const LaunchDestination = createContext<boolean | undefined>(undefined);

export function AppLaunchDestinationProvider({
  isAppLaunchDestination,
  children,
}: {
  isAppLaunchDestination?: boolean;
  children?: ReactNode;
}) {
  return <LaunchDestination.Provider value={isAppLaunchDestination}>{children}</LaunchDestination.Provider>;
}

/** Whether the app was launched into this surface; undefined when the host didn't say. */
export const useAppLaunchDestination = (): boolean | undefined => useContext(LaunchDestination);

const RecapsCuration = createContext(false);

export function RecapsCurationAvailabilityProvider({
  enabled,
  children,
}: {
  enabled: boolean;
  children?: ReactNode;
}) {
  return <RecapsCuration.Provider value={enabled}>{children}</RecapsCuration.Provider>;
}

/** Whether creators edit their own recaps in recaps curation rather than in the composer. */
export const useRecapsCurationEnabled = (): boolean => useContext(RecapsCuration);
