import { type PlatformFlags, parseTimeOrZero } from '#app/platform';

export const LOFTER_FEATURE_FLAG = 'launch_pad_ready';
export const LOFTER_ALLOWLIST_FLAG = 'lofteers';

export function lofterExperimentEnabled(
  channelID: string,
  flags: Pick<PlatformFlags, 'getBoolean' | 'getJSON'>,
): boolean {
  if (!flags.getBoolean(LOFTER_FEATURE_FLAG, false)) return false;
  const allowed: unknown = flags.getJSON(LOFTER_ALLOWLIST_FLAG, []);
  return Array.isArray(allowed) && allowed.includes(channelID);
}

export interface LofterOpportunity {
  id: string;
  remainingSeconds?: number | null;
  impressionsContributed?: number | null;
  expiresAt?: string | null;
}

export function lofterOpportunityToEvent(opportunity: LofterOpportunity | null | undefined) {
  const remainingSeconds = opportunity?.remainingSeconds ?? 0;
  if (!opportunity || remainingSeconds <= 0) return null;
  return {
    eventID: opportunity.id,
    remainingSeconds,
    impressionsContributed: opportunity.impressionsContributed ?? 0,
    /** When the opportunity ends, in epoch milliseconds; 0 when that isn't known. */
    expiresAt: parseTimeOrZero(opportunity.expiresAt),
  };
}

export type LofterOpportunityEvent = NonNullable<ReturnType<typeof lofterOpportunityToEvent>>;
