import type { PhoneNumberErrorCode } from '#app/portal/phone/model';
import { formatMessage } from '#web/platform';

const OWNER = { _: 'PhoneVerification' };

/** The message for an error code. Without a code, the request itself failed. */
export function describePhoneError(code?: PhoneNumberErrorCode): string {
  switch (code) {
    case 'INVALID_PHONE_NUMBER':
      return formatMessage("That doesn't look like a phone number in this country.", OWNER);
    case 'INCORRECT_CODE':
      return formatMessage('That code is not correct. Check it and try again.', OWNER);
    case 'CODE_EXPIRED':
      return formatMessage('That code is no longer valid. Ask for a new one.', OWNER);
    case 'RATE_LIMITED':
      return formatMessage('You have asked for too many codes. Try again in a few minutes.', OWNER);
    case 'REAUTH_REQUIRED':
    case 'NOT_SIGNED_IN':
      return formatMessage('Log in again to verify your number.', OWNER);
    default:
      return formatMessage('Something went wrong. Please try again.', OWNER);
  }
}
