import { randomInt } from 'node:crypto';
import type { GraphQLRequest } from '../../part';
import { addRecord } from '../../records';
import { perWorld } from '../../world';

const CODE_LIFETIME_MS = 600_000;
const MAX_LIVE_CODES = 5;
const MAX_WRONG_GUESSES = 5;

/** The sent codes by user id, the newest last. Only the newest is valid. */
const codesOf = perWorld(() => new Map<string, { code: string; sentAt: number; wrongGuesses: number }[]>());

const refuse = (code: string) => ({ error: { code } });
const VERIFIED = { request: { status: 'VERIFIED' } };

function liveCodes(userId: string, { world }: GraphQLRequest) {
  return (codesOf(world).get(userId) ?? []).filter(({ sentAt }) => sentAt > world.now() - CODE_LIFETIME_MS);
}

/** Sends a code by e-mail. None really goes out: the code shows on /service. */
export function sendEmailCode(userId: string, request: GraphQLRequest) {
  const { world, viewer } = request;
  if (viewer?.id !== userId) return refuse('FORBIDDEN');
  if (viewer.isEmailVerified) return VERIFIED;
  if (!viewer.email) return refuse('NO_EMAIL');
  const recent = liveCodes(userId, request);
  if (recent.length >= MAX_LIVE_CODES) return refuse('RATE_LIMITED');
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  codesOf(world).set(userId, [...recent, { code, sentAt: world.now(), wrongGuesses: 0 }]);
  addRecord(world, 'email-code', `${code} for ${viewer.login}`, { code, email: viewer.email });
  return { request: { status: 'PENDING' } };
}

export function confirmEmailCode(userId: string, code: string, request: GraphQLRequest) {
  const { world, viewer } = request;
  if (viewer?.id !== userId) return refuse('FORBIDDEN');
  // The response to the right code may have been lost.
  if (viewer.isEmailVerified) return VERIFIED;
  const sent = liveCodes(userId, request).at(-1);
  if (!sent || sent.wrongGuesses >= MAX_WRONG_GUESSES) return refuse('CODE_EXPIRED');
  if (code !== sent.code) {
    sent.wrongGuesses++;
    return refuse('INCORRECT_CODE');
  }
  codesOf(world).delete(userId);
  viewer.isEmailVerified = true;
  return VERIFIED;
}
