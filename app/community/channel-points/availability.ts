import { useAvailabilityReport } from '#app/theatre-session';

interface PointsLoad {
  /** True once the settings query has responded or failed. */
  settled: boolean;
  failed: boolean;
  pointsEnabled: boolean;
}

export interface ChannelPointsAvailability {
  status: 'pending' | 'available' | 'unavailable' | 'absent';
  reason?: string;
}

export function resolveChannelPointsAvailability(load: PointsLoad): ChannelPointsAvailability {
  if (!load.settled) return { status: 'pending' };
  if (load.failed) return { status: 'unavailable', reason: 'Channel points settings fetch failed' };
  return { status: load.pointsEnabled ? 'available' : 'absent' };
}

/** Reports whether the points button could be shown. A channel without points reports nothing. */
export function useChannelPointsAvailability(input: PointsLoad & { channelID: string | undefined }): void {
  const { status, reason } = resolveChannelPointsAvailability(input);
  useAvailabilityReport(input.channelID, status === 'available' || status === 'unavailable', {
    name: 'community_points_button',
    category: 'community',
    feature: 'community_points',
    is_available: status === 'available',
    ...(reason && { reason }),
  });
}
