/*
 * Turns the code of a refused follow into a sentence for the viewer. `formatFollowErrorMessage`
 * formats every sentence with the channel's name, and `followErrorMessage` picks the one that
 * `REASONS` assigns to the code, so the choice itself doesn't depend on react-intl. An unknown or
 * absent code gives no text, and callers must be ready for that.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components/format';
import { isFailure, type SaveOutcome } from '#app/platform';

/**
 * The doubled apostrophe below prints as one; in ICU messages an apostrophe can also start quoted
 * text.
 */
const messages = defineMessages({
  // Stands for a missing channel name in the sentences below, always as what the viewer follows.
  thisChannel: { id: 'Follow.thisChannel', defaultMessage: 'this channel' },
  unverifiedEmail: {
    id: 'Follow.unverifiedEmail',
    defaultMessage: 'You cannot follow {channelName} because you have not verified an email address.',
  },
  unverifiedPhone: {
    id: 'Follow.unverifiedPhone',
    defaultMessage: 'You cannot follow {channelName} because you have not verified a phone number.',
  },
  unverifiedPhoneAndEmail: {
    id: 'Follow.unverifiedPhoneAndEmail',
    defaultMessage:
      'You cannot follow {channelName} because you have not verified an email address and phone number.',
  },
  tooManyFollows: {
    id: 'Follow.tooManyFollows',
    defaultMessage: "You''re at the channel follow limit. Unfollow another channel to follow {channelName}.",
  },
  forbidden: { id: 'Follow.forbidden', defaultMessage: 'You cannot follow {channelName} right now.' },
});

/**
 * Maps the service's codes to the keys of `messages`. For a code added here, the `Reason` type
 * makes the compiler demand a text in the record passed to `followErrorMessage`.
 */
const REASONS = {
  UNVERIFIED_EMAIL: 'unverifiedEmail',
  UNVERIFIED_PHONE: 'unverifiedPhone',
  UNVERIFIED_PHONE_AND_EMAIL: 'unverifiedPhoneAndEmail',
  TOO_MANY_FOLLOWS: 'tooManyFollows',
  FORBIDDEN: 'forbidden',
} as const;

type Reason = (typeof REASONS)[keyof typeof REASONS];

export interface FollowError {
  message: string;
  /** True when the viewer can fix the error by verifying their account. */
  needsVerify: boolean;
}

/** The message for a follow error code; none for an unknown code. */
export function followErrorMessage(
  code: string | null | undefined,
  texts: Readonly<Record<Reason, string>>,
): FollowError | null {
  // Only own keys count, so that an inherited name such as `toString` is an unknown code.
  if (!code || !Object.hasOwn(REASONS, code)) return null;
  const message = texts[REASONS[code as keyof typeof REASONS]];
  // `UNVERIFIED_PHONE` gives true and `TOO_MANY_FOLLOWS` false. Any code added with this prefix is
  // treated as fixable too.
  return { message, needsVerify: code.startsWith('UNVERIFIED_') };
}

export function formatFollowErrorMessage(
  intl: Pick<IntlShape, 'formatMessage'>,
  code: string | null | undefined,
  channelDisplayName: string,
): FollowError | null {
  // A name of nothing but spaces is replaced as well, which would otherwise leave a gap in the
  // sentence.
  const channelName = channelDisplayName.trim() || intl.formatMessage(messages.thisChannel);
  const text = (reason: Reason) => intl.formatMessage(messages[reason], { channelName });
  return followErrorMessage(code, {
    unverifiedEmail: text('unverifiedEmail'),
    unverifiedPhone: text('unverifiedPhone'),
    unverifiedPhoneAndEmail: text('unverifiedPhoneAndEmail'),
    tooManyFollows: text('tooManyFollows'),
    forbidden: text('forbidden'),
  });
}

/** Why the service refused a follow, if there is a text for it. */
export const followRefusal = (
  intl: IntlShape,
  outcome: SaveOutcome<unknown>,
  displayName: string,
): string | undefined =>
  isFailure(outcome) ? formatFollowErrorMessage(intl, outcome.code, displayName)?.message : undefined;
