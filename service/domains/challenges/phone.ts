/*
 * Verifies a viewer's phone number in two steps: a code is sent, then confirmed. Both steps share
 * the per-world state, which holds the codes by user, the waiting challenges and the fresh tokens.
 * Refusals are returned as values with an error code, and success as a null error.
 */
import { randomInt } from 'node:crypto';
import { isPossiblePhoneNumber } from 'libphonenumber-js/min';
import type { GraphQLRequest } from '../../part';
import { addRecord } from '../../records';
import { isPhoneChallenge, stateOf } from './state';

const CODE_LIFETIME_MS = 600_000;
const MAX_LIVE_CODES = 5;
const MAX_WRONG_GUESSES = 5;

const MESSAGES = {
  NOT_SIGNED_IN: 'Nobody is signed in.',
  INVALID_PHONE_NUMBER: 'That is not a phone number.',
  REAUTH_REQUIRED: 'The password must be entered again.',
  RATE_LIMITED: 'Too many codes were asked for.',
  CODE_EXPIRED: 'The code is no longer valid.',
  INCORRECT_CODE: 'The code is wrong.',
};

const refuse = (code: keyof typeof MESSAGES) => ({
  error: { code, externalCode: `phone_${code.toLowerCase()}`, message: MESSAGES[code] },
});

/** Sends a code to a phone number. No text message goes out: the code shows on /service. */
export function sendCode(phoneNumber: string, { world, viewer, token = '' }: GraphQLRequest) {
  if (!viewer) return refuse('NOT_SIGNED_IN');
  if (!isPossiblePhoneNumber(phoneNumber)) return refuse('INVALID_PHONE_NUMBER');
  const { challenges, codes, freshTokens, passwordUsers } = stateOf(world);
  // While any challenge waits, the challenges alone decide whether a fresh token is needed.
  // Otherwise it depends on whether the viewer was marked as needing a password.
  const needsPassword =
    challenges.size > 0 ? [...challenges].some(({ reauth }) => reauth) : passwordUsers.has(viewer.id);
  if (needsPassword && !freshTokens.has(token)) return refuse('REAUTH_REQUIRED');
  // Codes of ten minutes or older no longer count, so the limit of five slides along with the
  // clock.
  const recent = (codes.get(viewer.id) ?? []).filter(({ sentAt }) => sentAt > world.now() - CODE_LIFETIME_MS);
  if (recent.length >= MAX_LIVE_CODES) return refuse('RATE_LIMITED');

  // The upper bound is excluded, so the number runs from 0 to 999999; 42 is padded to 000042.
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  codes.set(viewer.id, [...recent, { phoneNumber, code, sentAt: world.now(), wrongGuesses: 0 }]);
  addRecord(world, 'phone-code', `${code} for ${viewer.login}`, { code, phoneNumber });
  return { error: null };
}

/** The right code verifies the viewer's number and passes every phone challenge. */
export function confirmCode(code: string, { world, viewer }: GraphQLRequest) {
  if (!viewer) return refuse('NOT_SIGNED_IN');
  const { challenges, codes } = stateOf(world);
  const sent = codes.get(viewer.id)?.at(-1);
  // This comes before the comparison, so after five wrong guesses even the right code is refused.
  if (!sent || sent.sentAt <= world.now() - CODE_LIFETIME_MS || sent.wrongGuesses >= MAX_WRONG_GUESSES) {
    return refuse('CODE_EXPIRED');
  }
  if (code !== sent.code) {
    // The count sits on the stored code itself, so a newly sent code starts again at zero.
    sent.wrongGuesses++;
    return refuse('INCORRECT_CODE');
  }
  // Dropping the viewer's codes means that the confirmed one can't be used twice.
  codes.delete(viewer.id);
  viewer.isPhoneNumberVerified = true;
  for (const challenge of challenges) if (isPhoneChallenge(challenge)) challenges.delete(challenge);
  return { error: null };
}
