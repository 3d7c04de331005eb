import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { PlayerTrackingStoreProvider } from '#app/player';
import { getOrCreateTheatreTrackingStore, type TheatreTrackingStore } from './tracking-store';

const TrackingContext = createContext<TheatreTrackingStore | null>(null);

/** Counts what the theatre plays, and lets everything in it say beside which video it happened. */
export function TheatreTrackingProvider({ children }: { children?: ReactNode }) {
  const [tracking] = useState(getOrCreateTheatreTrackingStore);
  useEffect(() => () => tracking.release(), [tracking]);
  return (
    <TrackingContext value={tracking}>
      <PlayerTrackingStoreProvider store={tracking}>{children}</PlayerTrackingStoreProvider>
    </TrackingContext>
  );
}

/** The tracking store, for the theatre's player to report to and the theatre to update. */
export function useTheatreTracking(): TheatreTrackingStore {
  const tracking = useContext(TrackingContext);
  if (!tracking) throw new Error('useTheatreTracking must be used within a TheatreTrackingProvider');
  return tracking;
}
