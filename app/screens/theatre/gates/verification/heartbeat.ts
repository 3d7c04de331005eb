import { useState } from 'react';
import { clock, newUUIDv4 } from '#app/platform';
import type { Track } from '#app/telemetry';

export type AgeVerificationStep = 'workflow' | 'error' | 'fail' | 'pass';

export interface AgeAssuranceTracking {
  trackingSessionID: string;
  heartbeat(step: AgeVerificationStep): void;
}

/** Tracks the steps of an age verification, in one session for as long as the caller is mounted. */
export function useAgeAssuranceHeartbeat(input: { location: string; track: Track }): AgeAssuranceTracking {
  const [{ trackingSessionID, startedAt }] = useState(() => ({
    trackingSessionID: newUUIDv4(),
    startedAt: clock().now(),
  }));
  return {
    trackingSessionID,
    heartbeat: (step) =>
      input.track('age_assurance_client_heartbeat', {
        age_assurance_tracking_session_id: trackingSessionID,
        current_step: step,
        elapsed_time_since_first_heartbeat_ms: clock().now() - startedAt,
        location: input.location,
      }),
  };
}
