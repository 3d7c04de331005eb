/*
 * Turns quick cheer's load status into an availability report. A table gives the outcome for each
 * status, and the hook passes it on with a flag that stays false while loading.
 */
import { useAvailabilityReport } from '#app/theatre-session';

export type QuickCheerLoadStatus = 'loading' | 'loaded' | 'error';

type QuickCheerAvailability = { status: 'pending' | 'available' } | { status: 'unavailable'; reason: string };

const AVAILABILITY: Record<QuickCheerLoadStatus, QuickCheerAvailability> = {
  loading: { status: 'pending' },
  loaded: { status: 'available' },
  error: { status: 'unavailable', reason: 'Quick Cheer cheermote or balance load failed' },
};

const resolveQuickCheerAvailability = (status: QuickCheerLoadStatus) => AVAILABILITY[status];

/** Reports whether quick cheer could load, once for each channel of a theatre. */
export function useQuickCheerAvailability(input: { channelID: string; status: QuickCheerLoadStatus }): void {
  const availability = resolveQuickCheerAvailability(input.status);
  // Spreading `false` adds no fields, so `reason` is present only when quick cheer is unavailable.
  useAvailabilityReport(input.channelID, availability.status !== 'pending', {
    name: 'QuickCheer',
    category: 'monetization',
    is_available: availability.status === 'available',
    ...(availability.status === 'unavailable' && { reason: availability.reason }),
  });
}
