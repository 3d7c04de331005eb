import { useEffect, useId, useRef } from 'react';
import { type AnalyticsClient, clock, usePlatformOrNull, useTrack } from '#app/platform';
import type { ZelvaneSnapshot } from '#app/pubsub';
import { useMaybeTheatreSelector } from '#app/theatre-session';
import { present } from '../model';

export const ZELVANE_AVAILABILITY_SAMPLE_RATE_FLAG = 'zelvane_availability_sample_rate';
const REPORTER_NAME = 'ZelvanePipeline';

type Track = AnalyticsClient['track'] | undefined;

const LOCATIONS: Partial<Record<ZelvaneSnapshot['type'], string>> = {
  'zelvane-start': 'pubsub_train_starting',
  'zelvane-level-up': 'pubsub_train_level_up',
  'zelvane-end': 'end',
  'zelvane-progression': 'progress',
  'zelvane-shared-conversion': 'progress',
  'zelvane-shared-merge-trains': 'progress',
};

export const availabilityLocForSnapshot = ({ type }: ZelvaneSnapshot): string | undefined => LOCATIONS[type];

interface AvailabilityEvent {
  channelID: string;
  status: string;
  eventLoc: string;
  errorType: string;
  pubsubMessageReceivedTime?: number;
}

export function trackZelvaneAvailabilityEvent(
  track: Track,
  { sampleRate, random = Math.random }: { sampleRate: number; random?: () => number },
  event: AvailabilityEvent,
): void {
  if (!track || !event.channelID || random() >= sampleRate) return;
  track('zelvane_availability_event', {
    channel_id: event.channelID,
    status: event.status,
    event_loc: event.eventLoc,
    error_type: event.errorType,
    ...present({ pubsub_message_received_time: event.pubsubMessageReceivedTime }),
  });
}

interface ApproachingImpression {
  eventsRemaining: number;
  isGoldenPelko: boolean;
}

export function trackZelvaneApproachingImpression(
  track: Track,
  impression: ApproachingImpression & { channelID: string; chatVisibilityStatus?: string },
): void {
  if (!track || !impression.channelID) return;
  track('zelvane_approaching_impression', {
    channel_id: impression.channelID,
    events_remaining_to_zelvane: impression.eventsRemaining,
    is_golden_pelko: impression.isGoldenPelko,
    ...present({ chat_visibility_status: impression.chatVisibilityStatus || null }),
  });
}

/** Reports what the pipeline takes in. Of several instances in one theatre, only one reports. */
export function useZelvanePipelineTelemetry(channelID: string) {
  const flags = usePlatformOrNull()?.flags;
  const track = useTrack();
  const reporterId = useId();
  const sampleRate = useRef<number>(undefined);
  const claim = useMaybeTheatreSelector((state) => state.claimTelemetryReporter, null);
  const release = useMaybeTheatreSelector((state) => state.releaseTelemetryReporter, null);
  useEffect(() => () => release?.(REPORTER_NAME, reporterId), [release, reporterId]);
  const mayReport = () => claim?.(REPORTER_NAME, reporterId) ?? true;

  return {
    reportAvailability(eventLoc: string): void {
      if (!mayReport()) return;
      sampleRate.current ??= flags?.getNumeric(ZELVANE_AVAILABILITY_SAMPLE_RATE_FLAG, 0);
      trackZelvaneAvailabilityEvent(
        track,
        { sampleRate: sampleRate.current ?? 0 },
        {
          channelID,
          status: 'success',
          eventLoc,
          errorType: 'none',
          pubsubMessageReceivedTime: clock().now(),
        },
      );
    },
    reportApproachingImpression(impression: ApproachingImpression): void {
      if (mayReport()) trackZelvaneApproachingImpression(track, { channelID, ...impression });
    },
  };
}
