/*
 * Lists the treatments a channel can choose from and gives treatment values their display labels.
 */
import { formatMessage } from '#web/platform';

const OWNER = { _: 'BanEvasionDetectionSignal' };

/** How a channel can treat users whom another channel has banned. */
export const SHARED_BAN_TREATMENTS = ['RESTRICTED', 'ACTIVE_MONITORING'] as const;
export const DEFAULT_SHARED_BAN_TREATMENT = 'RESTRICTED';

/**
 * Also labels NONE, which is not among the selectable treatments. Null and unknown values give
 * undefined, so callers must cope without a label.
 */
export function banEvasionSignalLabel(treatment: string | null | undefined): string | undefined {
  switch (treatment) {
    case 'ACTIVE_MONITORING':
      return formatMessage('Monitoring', OWNER);
    case 'RESTRICTED':
      return formatMessage('Restricted', OWNER);
    case 'NONE':
      return formatMessage('No Monitoring', OWNER);
    default:
      return undefined;
  }
}
