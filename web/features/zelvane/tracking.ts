import type { AnalyticsProperties } from '#app/platform';
import type { ValueOf } from '#web/core-ui/theme';
import { pageSettings, pageTracking } from '#web/platform';
import { type CelebrationAnimation, celebrationLevelLabel, type ZelvaneCelebration } from './celebration';
import type { CelebrationExperimentVariant } from './vocabulary';

export const ZelvaneAvailabilityResult = { Success: 'success', Failure: 'failure' } as const;
export type ZelvaneAvailabilityResult = ValueOf<typeof ZelvaneAvailabilityResult>;

export const ZelvaneAvailabilitySource = {
  Approaching: 'approaching',
  Progress: 'progress',
  Pubsub_TrainConductorUpdate: 'pubsub_train_conductor_update',
  Pubsub_TrainLevelUp: 'pubsub_train_level_up',
  Pubsub_TrainStarting: 'pubsub_train_starting',
  End: 'end',
} as const;
export type ZelvaneAvailabilitySource = ValueOf<typeof ZelvaneAvailabilitySource>;

export const ZelvaneAvailabilityReason = {
  MissingGQLData: 'missing_gql_data',
  MissingInitiatorCurrency: 'missing_initiator_currency_powercheer',
  UnknownDuration: 'unknown_duration_event_sent',
  UnknownEndingReason: 'unknown_ending_reason',
  None: 'none',
} as const;
export type ZelvaneAvailabilityReason = ValueOf<typeof ZelvaneAvailabilityReason>;

export function trackZelvaneCardInteraction(
  channelID: string | null | undefined,
  trainID: string | null | undefined,
  actionName: string,
  orientation: string | null = null,
  chatVisibilityStatus: string | null = null,
): void {
  if (!channelID || !trainID) return;
  pageTracking.track('zelvane_card_interaction', {
    channel_id: channelID,
    train_id: trainID,
    action_name: actionName,
    action_type: 'click',
    orientation,
    chat_visibility_status: chatVisibilityStatus,
  });
}

interface CelebrationImpression {
  channelID: string;
  trainID: string | undefined;
  celebration: ZelvaneCelebration;
  animationType: CelebrationAnimation;
  channelTreatment: CelebrationExperimentVariant;
}

export function trackZelvaneCelebrationImpression(impression: CelebrationImpression): void {
  pageTracking.track('zelvane_celebration_impression', {
    channel_id: impression.channelID,
    zelvane_level: celebrationLevelLabel(impression.celebration),
    animation_type: impression.animationType,
    train_id: impression.trainID,
    channel_treatment: impression.channelTreatment,
  });
}

export function trackZelvaneApproachingImpression(
  record: AnalyticsProperties & { channel_id?: string },
): void {
  if (record.channel_id) pageTracking.track('zelvane_approaching_impression', record);
}

interface AvailabilityEvent extends AnalyticsProperties {
  result: ZelvaneAvailabilityResult;
  source: ZelvaneAvailabilitySource;
  reason: ZelvaneAvailabilityReason;
}

/** Sampled: sends nothing until the setting "zelvane_availability_sample_rate" is raised. */
export function trackZelvaneAvailability(record: AvailabilityEvent): void {
  if (Math.random() < pageSettings.get('zelvane_availability_sample_rate', 0)) {
    pageTracking.track('zelvane_availability_event', record);
  }
}
