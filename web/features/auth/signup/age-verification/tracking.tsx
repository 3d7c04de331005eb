import { createContext, type ReactNode, use } from 'react';
import { pageTracking } from '#web/platform';

const LocationContext = createContext<string | undefined>(undefined);

/** Names the place of an age check for the events that are tracked below. */
export function AgeVerificationTrackingProvider({
  location,
  children,
}: {
  location: string;
  children: ReactNode;
}) {
  return <LocationContext value={location}>{children}</LocationContext>;
}

export function useAgeVerificationTracking(ownLocation?: string): (action: string) => void {
  const location = ownLocation ?? use(LocationContext);
  return (action) => pageTracking.track('age_verification_interaction', { action, location });
}
