import { toLatinDigits } from '#app/platform';

export const OTP_LENGTH = 6;

/** The first digits of a typed or pasted code, without its separators. */
export const sanitizeOtp = (text: string): string =>
  toLatinDigits(text).replace(/\D/g, '').slice(0, OTP_LENGTH);
