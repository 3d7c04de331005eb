import { type ReactNode, useEffect, useRef } from 'react';
import { type AnalyticsClient, useLatestRef, usePlatformOrNull } from '#app/platform';
import { Boundary } from './error-boundary';

interface Feature {
  name: string;
  category?: string;
  feature?: string;
}

export interface AvailabilityWrapperProps extends Feature {
  /** "beacon" only reports that the feature is available; "boundary" only contains its errors. */
  mode?: 'beacon' | 'boundary' | 'both';
  beaconEnabled?: boolean;
  /** Sends the beacon once for this key in the app's life. Without a key it is sent once for each mount. */
  beaconKey?: string;
  /** Whether a crashed feature is shown again after a pause. Otherwise it stays away until this unmounts. */
  recovers?: boolean;
  children?: ReactNode;
}

/** The beacons sent so far, each as a name and a key. */
const firedBeacons = new Set<string>();
const beaconOf = (name: string, key: string) => `${name}:${key}`;

export const clearBeacon = (beacon: string): void => void firedBeacons.delete(beacon);
export const resetFiredBeacons = (): void => firedBeacons.clear();

/** Lets the next feature shown with this key send its beacon again. */
export function clearBeaconsForKey(beaconKey: string): void {
  if (!beaconKey) return;
  for (const beacon of firedBeacons) {
    if (beacon.endsWith(`:${beaconKey}`)) firedBeacons.delete(beacon);
  }
}

interface BoundaryProps
  extends Feature,
    Pick<AvailabilityWrapperProps, 'beaconKey' | 'recovers' | 'children'> {
  analytics?: AnalyticsClient;
  onFailed?(): void;
}

/** Renders nothing in place of a crashed feature, and reports it as unavailable. */
export function AvailabilityErrorBoundary(props: BoundaryProps) {
  const { name, feature, category, beaconKey, analytics, recovers = false, onFailed, children } = props;
  function onError(error: Error): void {
    onFailed?.();
    console.warn(`[AvailabilityWrapper:${name}] render failed`, error);
    if (beaconKey) clearBeacon(beaconOf(name, beaconKey));
    try {
      analytics?.trackAvailability({ name, is_available: false, feature, category, reason: error.message });
    } catch {
      // The feature is already removed; a failed report changes nothing for the viewer.
    }
  }
  return (
    <Boundary recovers={recovers} onError={onError}>
      {children}
    </Boundary>
  );
}

/** Reports that a feature is available, and removes only that feature when it crashes. */
export function AvailabilityWrapper({
  mode = 'both',
  beaconEnabled = true,
  beaconKey,
  recovers = false,
  children,
  ...feature
}: AvailabilityWrapperProps) {
  const analytics = usePlatformOrNull()?.analytics;
  const latest = useLatestRef(feature);
  const hasSent = useRef(false);
  const hasFailed = useRef(false);
  const isArmed = mode !== 'boundary' && beaconEnabled;
  useEffect(() => {
    if (!isArmed || !analytics || hasFailed.current) return;
    const { name, category, feature: group } = latest.current;
    if (beaconKey) {
      const beacon = beaconOf(name, beaconKey);
      if (firedBeacons.has(beacon)) return;
      firedBeacons.add(beacon);
    } else {
      if (hasSent.current) return;
      hasSent.current = true;
    }
    analytics.trackAvailability({ name, is_available: true, feature: group, category });
  }, [isArmed, analytics, beaconKey, latest]);
  if (mode === 'beacon') return children;
  return (
    <AvailabilityErrorBoundary
      {...feature}
      beaconKey={beaconKey}
      analytics={analytics}
      recovers={recovers}
      onFailed={() => {
        hasFailed.current = true;
      }}
    >
      {children}
    </AvailabilityErrorBoundary>
  );
}
