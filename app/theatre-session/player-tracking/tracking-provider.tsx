import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { PlayerTrackingStoreProvider } from '#app/player';
import { getOrCreateTheatreTrackingStore, type TheatreTrackingStore } from './tracking-store';

const TrackingContext = createContext<TheatreTrackingStore | null>(null);

/** The stores of the mounted theatres, oldest first. */
const mounted = new Set<TheatreTrackingStore>();

/** The tracking store of the theatre that opened last, for code that is mounted outside every theatre. */
export const getOpenTheatreTracking = (): TheatreTrackingStore | undefined => [...mounted].at(-1);

/** Counts what the theatre plays, and lets everything in it say beside which video it happened. */
export function TheatreTrackingProvider({ children }: { children?: ReactNode }) {
  const [tracking] = useState(getOrCreateTheatreTrackingStore);
  useEffect(() => {
    mounted.add(tracking);
    return () => {
      mounted.delete(tracking);
      tracking.release();
    };
  }, [tracking]);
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
