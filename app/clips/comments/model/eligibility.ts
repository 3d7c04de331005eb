import { parseTime, toPhoneTimeText } from '#app/platform';
import type { EligibilityData } from './documents';

type PlainKind =
  | 'loading'
  | 'allowed'
  | 'comments-disabled'
  | 'follow-required'
  | 'subscriber-required'
  | 'email-verification-required'
  | 'phone-verification-required'
  | 'banned'
  | 'unknown';

/** Whether the viewer may comment on a clip, and why not. */
export type CommentEligibility =
  | { kind: PlainKind }
  | { kind: 'follow-duration-required'; requiredMinutes: number; followedAtMs: number | null };

const KINDS = new Map<string | undefined, PlainKind>([
  ['COMMENTS_DISABLED', 'comments-disabled'],
  ['USER_NOT_FOLLOWING', 'follow-required'],
  ['USER_NOT_SUBSCRIBED', 'subscriber-required'],
  ['EMAIL_NOT_VERIFIED', 'email-verification-required'],
  ['PHONE_NOT_VERIFIED', 'phone-verification-required'],
  ['NOT_ELIGIBLE', 'banned'],
]);

const RESTRICTED_KINDS: readonly CommentEligibility['kind'][] = [
  'follow-required',
  'follow-duration-required',
  'subscriber-required',
  'email-verification-required',
  'phone-verification-required',
];

const UNIT_MINUTES = [
  ['week', 10_080],
  ['day', 1_440],
  ['hour', 60],
] as const;

export function parseCommentEligibility(data: EligibilityData | undefined): CommentEligibility {
  const record = data?.clip?.self?.commentCreationEligibility;
  if (!record || record.isAllowed) return { kind: 'allowed' };
  const code = record.errorCodes?.[0];
  if (code !== 'FOLLOWING_LENGTH_REQUIREMENT_NOT_MET') return { kind: KINDS.get(code) ?? 'unknown' };
  return {
    kind: 'follow-duration-required',
    requiredMinutes: record.requiredFollowingLengthMinutes ?? 0,
    followedAtMs: parseTime(toPhoneTimeText(data?.clip?.broadcaster?.self?.follower?.followedAt)),
  };
}

export function isSameCommentEligibility(a: CommentEligibility, b: CommentEligibility): boolean {
  if (a.kind !== 'follow-duration-required' || b.kind !== 'follow-duration-required')
    return a.kind === b.kind;
  return a.requiredMinutes === b.requiredMinutes && a.followedAtMs === b.followedAtMs;
}

/** Whether the viewer is stopped by a rule that they could meet. */
export const isRestrictedCommentEligibility = ({ kind }: CommentEligibility): boolean =>
  RESTRICTED_KINDS.includes(kind);

/** Whether the viewer can write comments. True while loading too: the service checks each comment anyway. */
export const mayViewerComment = ({ kind }: CommentEligibility): boolean =>
  kind === 'allowed' || kind === 'loading';

export function remainingFollowMinutes(
  followedAtMs: number | null,
  requiredMinutes: number,
  nowMs: number,
): number {
  const elapsed = followedAtMs === null ? 0 : Math.trunc((nowMs - followedAtMs) / 60_000);
  return Math.max(0, requiredMinutes - elapsed);
}

/** When the viewer will have followed for long enough; null if they don't wait for that. */
export const followWaitEndsAt = (eligibility: CommentEligibility): number | null =>
  eligibility.kind === 'follow-duration-required' && eligibility.followedAtMs !== null
    ? eligibility.followedAtMs + eligibility.requiredMinutes * 60_000
    : null;

/** Converts minutes to the largest unit that fits, rounded down. */
export function followDurationParts(minutes: number) {
  const [unit, size] = UNIT_MINUTES.find(([, length]) => minutes >= length) ?? (['minute', 1] as const);
  return { unit, count: Math.max(0, Math.floor(minutes / size)) };
}
