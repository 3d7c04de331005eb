/**
 * Maps the service's suspicion codes to one local type, chosen by severity when a user carries
 * several.
 */
export type SuspiciousUserType =
  'ban_evader' | 'potential_harasser' | 'banned_in_shared_channel' | 'manually_added';

/** The types of suspicious user by the service's code, most severe first. */
const SUSPICIOUS_USER_TYPES: readonly (readonly [code: string, type: SuspiciousUserType])[] = [
  ['DETECTED_BAN_EVADER', 'ban_evader'],
  ['DETECTED_POTENTIAL_HARASSER', 'potential_harasser'],
  ['BANNED_IN_SHARED_CHANNEL', 'banned_in_shared_channel'],
  ['MANUALLY_ADDED', 'manually_added'],
];

/**
 * The table's order decides, not the input's: ['MANUALLY_ADDED', 'DETECTED_BAN_EVADER'] gives
 * 'ban_evader'. Unknown codes, an empty list and null give null.
 */
export const getSuspiciousUserType = (
  types: readonly string[] | null | undefined,
): SuspiciousUserType | null => SUSPICIOUS_USER_TYPES.find(([code]) => types?.includes(code))?.[1] ?? null;
