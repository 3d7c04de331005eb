import { toPhoneTime } from '#app/platform';

/** In priority order: reasons that verification can't fix come first. */
const ACTIVE_REASONS = [
  'USER_HAS_CHAT_CONSEQUENCE',
  'CHANNEL_HAS_CONSEQUENCE',
  'EMAIL_ALIAS_BANNED_FROM_CHANNEL',
  'PHONE_NUMBER_ALIAS_BANNED_FROM_CHANNEL',
  'REQUIRE_VERIFIED_PHONE_NUMBER',
  'VERIFIED_PHONE_NUMBER_ONLY',
  'VERIFIED_EMAIL_ONLY',
  'VERIFIED_ONLY',
] as const;

/** Why the service blocks an account from chatting in a channel. */
export type AccountRestrictionReason = (typeof ACTIVE_REASONS)[number];

/** The top known reason. Unknown reasons can't be explained, so the service enforces those. */
export const activeAccountRestriction = (reasons: readonly string[]): AccountRestrictionReason | null =>
  ACTIVE_REASONS.find((reason) => reasons.includes(reason)) ?? null;

type Maybe<T> = T | null | undefined;

/** Whom a channel asks for a verified address or number, where it doesn't ask everybody. */
interface PartialRule {
  shouldRestrictFirstTimeChatters?: Maybe<boolean>;
  shouldRestrictBasedOnAccountAge?: Maybe<boolean>;
  minimumAccountAgeInMinutes?: Maybe<number>;
  shouldRestrictBasedOnFollowerAge?: Maybe<boolean>;
  minimumFollowerAgeInMinutes?: Maybe<number>;
}

interface VerificationOptions {
  emailVerificationMode?: Maybe<string>;
  phoneVerificationMode?: Maybe<string>;
  isModeratorExempt?: Maybe<boolean>;
  isSubscriberExempt?: Maybe<boolean>;
  isVIPExempt?: Maybe<boolean>;
  partialEmailVerificationConfig?: Maybe<PartialRule>;
  partialPhoneVerificationConfig?: Maybe<PartialRule>;
}

/** The channel's verification requirements and the viewer's status. */
export interface AccountRestrictionGate {
  options: VerificationOptions | null;
  isEmailVerified: boolean;
  isPhoneNumberVerified: boolean;
  /** When the viewer's account was created, as an ISO time. */
  accountCreatedAt: string | null;
  isModerator: boolean;
  isVIP: boolean;
  isSubscriber: boolean;
  isFirstTimeChatter: boolean;
  followedAt: string | null;
}

/** The whole minutes since a time of the service; 0 for a time that can't be read. */
const minutesSince = (time: string | null, nowMs: number): number =>
  Math.floor((nowMs - toPhoneTime(Date.parse(time ?? ''))) / 60_000) || 0;

function satisfiesMode(
  mode: Maybe<string>,
  rule: Maybe<PartialRule>,
  gate: AccountRestrictionGate,
  nowMs: number,
): boolean {
  if (mode === 'NONE') return true;
  if (mode !== 'PARTIAL' || !rule) return false;
  if (rule.shouldRestrictFirstTimeChatters && gate.isFirstTimeChatter) return false;
  if (
    rule.shouldRestrictBasedOnAccountAge &&
    minutesSince(gate.accountCreatedAt, nowMs) < (rule.minimumAccountAgeInMinutes ?? 0)
  ) {
    return false;
  }
  return !(
    rule.shouldRestrictBasedOnFollowerAge &&
    (!gate.followedAt || minutesSince(gate.followedAt, nowMs) < (rule.minimumFollowerAgeInMinutes ?? 0))
  );
}

function isSatisfied(reason: string, gate: AccountRestrictionGate, nowMs: number): boolean {
  const { options } = gate;
  const isExempt =
    options !== null &&
    ((options.isSubscriberExempt && gate.isSubscriber) ||
      (options.isVIPExempt && gate.isVIP) ||
      (options.isModeratorExempt && gate.isModerator));
  switch (reason) {
    case 'VERIFIED_PHONE_NUMBER_ONLY':
      return (
        gate.isPhoneNumberVerified ||
        isExempt ||
        satisfiesMode(options?.phoneVerificationMode, options?.partialPhoneVerificationConfig, gate, nowMs)
      );
    case 'VERIFIED_EMAIL_ONLY':
      return (
        gate.isEmailVerified ||
        isExempt ||
        satisfiesMode(options?.emailVerificationMode, options?.partialEmailVerificationConfig, gate, nowMs)
      );
    case 'REQUIRE_VERIFIED_PHONE_NUMBER':
      return gate.isPhoneNumberVerified || gate.isVIP || gate.isModerator;
    default:
      return false;
  }
}

/**
 * The reasons that still apply; some expire, so call this again later. Returns the same list when all apply.
 */
export function enforcedAccountReasons<Reasons extends readonly string[]>(
  reasons: Reasons,
  gate: AccountRestrictionGate | null,
  nowMs: number,
): Reasons | string[] {
  if (!gate) return reasons;
  const enforced = reasons.filter((reason) => !isSatisfied(reason, gate, nowMs));
  return enforced.length === reasons.length ? reasons : enforced;
}
