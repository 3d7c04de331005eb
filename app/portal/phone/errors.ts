/*
 * Turns an error code of the verification mutations into a translated sentence. The keys of the
 * message table are the codes themselves: "RATE_LIMITED" finds its own text, while a code without
 * an entry, or no code at all, gets the text of `UNKNOWN`.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';

const messages = defineMessages({
  INVALID_PHONE_NUMBER: {
    id: 'Verification.invalidNumber',
    defaultMessage: 'That is not a valid phone number. Check the country and the digits.',
  },
  REAUTH_REQUIRED: {
    id: 'Verification.reauthFailed',
    defaultMessage: 'We could not confirm the password of this account. Please try again.',
  },
  RATE_LIMITED: {
    id: 'Verification.rateLimited',
    defaultMessage: 'Too many codes were requested. Please try again later.',
  },
  INCORRECT_CODE: { id: 'Verification.incorrectCode', defaultMessage: 'That code is not correct.' },
  CODE_EXPIRED: {
    id: 'Verification.codeExpired',
    defaultMessage: 'That code has expired. Request a new one.',
  },
  NO_EMAIL: {
    id: 'Verification.noEmail',
    defaultMessage: 'Your account has no email address. Add one in your security settings.',
  },
  UNKNOWN: { id: 'Verification.failed', defaultMessage: 'Something went wrong. Please try again.' },
});

/**
 * Checks the table's own keys. The `in` operator would also accept inherited names such as
 * "toString", and the lookup would then yield a function instead of a message.
 */
const isKnown = (code: string): code is keyof typeof messages => Object.keys(messages).includes(code);

/** The text for an error code of the phone and e-mail mutations; a general one for any other failure. */
export const describeVerificationError = ({ formatMessage }: IntlShape, code = 'UNKNOWN'): string =>
  formatMessage(isKnown(code) ? messages[code] : messages.UNKNOWN);
