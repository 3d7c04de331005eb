/*
 * Turns assignments made by the flag client into 'eppo_experiment_branch' analytics events, at
 * most one per subject, flag and allocation. The client calls logAssignment on the logger it was
 * built with; the set of exposures already reported is shared by all loggers of this module and
 * grows until resetEppoExposureDedupe empties it.
 */
import type { AnalyticsClient, AnalyticsProperties } from '#app/platform';
import { type EntityType, entityTypeFromId } from './entity-types';

export type SubjectAttributes = Readonly<Record<string, unknown>>;

/** One assignment as the assignment client made it. */
export interface AssignmentRecord {
  subject: string;
  featureFlag: string;
  allocation?: string | null;
  experiment?: string | null;
  variation?: string | null;
  subjectAttributes?: SubjectAttributes | null;
  holdoutKey?: string | null;
  holdoutVariation?: string | null;
  entityId?: number | null;
}

export interface AssignmentLogger {
  logAssignment(record: AssignmentRecord): void;
}

const SUBJECT_PROPERTIES: Record<EntityType, string> = {
  'user-id': 'user_id',
  'device-id': 'device_id',
  'channel-id': 'channel_id',
  'arbitrary-id': 'eppo_subject_key_arbitrary',
};

// Module-level: a new configuration creates a new logger, which must not report exposures again.
const exposed = new Set<string>();

export function resetEppoExposureDedupe(): void {
  exposed.clear();
}

/** Reports the first exposure of a subject to each allocation of a flag. */
export function createEppoAssignmentLogger(analytics: Pick<AnalyticsClient, 'track'>): AssignmentLogger {
  return {
    logAssignment(record) {
      const { subject, featureFlag, allocation } = record;
      // The separators keep the parts apart: subject "a" with flag "bc" and subject "ab" with flag
      // "c" give different keys. The variation is not in the key, so a change of variation within
      // one allocation isn't reported again.
      const exposure = `${subject}\0${featureFlag}\0${allocation ?? ''}`;
      if (exposed.has(exposure)) return;
      exposed.add(exposure);

      const properties: AnalyticsProperties = {
        eppo_allocation_key: allocation ?? '',
        eppo_experiment_key: record.experiment ?? '',
        eppo_feature_flag_key: featureFlag,
        eppo_variant: record.variation ?? '',
        eppo_subject_attribute: record.subjectAttributes ? JSON.stringify(record.subjectAttributes) : '',
        eppo_holdout_key: record.holdoutKey ?? '',
        eppo_holdout_variation: record.holdoutVariation ?? '',
      };
      const entityType = entityTypeFromId(record.entityId);
      // Without a known entity id the event carries no subject at all. With 143 the type is
      // 'user-id', and the subject goes into user_id.
      if (entityType) {
        properties.eppo_entity_type = entityType;
        properties[SUBJECT_PROPERTIES[entityType]] = subject;
      }
      analytics.track('eppo_experiment_branch', properties);
    },
  };
}
