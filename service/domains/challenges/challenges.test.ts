// @vitest-environment node
import { afterEach, beforeEach, expect, test } from 'vitest';
import { type Service, startService, VIEWER_TOKEN } from '../..';
import type { ServiceRecord } from '../../records';
import { createWorld } from '../../world';

let service: Service;
/**
 * The world reads its time through this variable, so a test can move the clock without waiting.
 */
let now: number;
beforeEach(async () => {
  now = Date.now();
  service = await startService({ world: createWorld({ now: () => now }) });
});
afterEach(() => service.close());

async function ask(query: string, token = VIEWER_TOKEN) {
  // For "query Me { ..." the pattern yields Me, the name that a challenge is matched against. A
  // mutation yields undefined, so the challenge on Me doesn't stop the calls that are meant to
  // pass it.
  const body = JSON.stringify({ query, operationName: /^query (\w+)/.exec(query)?.[1] });
  const headers = { Authorization: `OAuth ${token}` };
  return (await fetch(`${service.origin}/gql`, { method: 'POST', headers, body })).json();
}

/**
 * The alias step gives every mutation the same place in the response. Success has a null error and
 * so comes out as undefined.
 */
const errorOf = async (call: string, token?: string) =>
  (await ask(`mutation { step: ${call} { error { code } } }`, token)).data.step.error?.code;
const sendCode = (token?: string) =>
  errorOf('updatePhoneNumber(input: { phoneNumber: "+31612345678" })', token);
const confirm = (code: string) => errorOf(`updatePhoneNumberConfirmation(input: { code: "${code}" })`);
/**
 * The record's name starts with the six digits of the code, and the last record belongs to the
 * newest code.
 */
const lastCode = () =>
  (service.control('records', { kind: 'phone-code' }) as ServiceRecord[]).at(-1)?.name.slice(0, 6) ?? '';
const challengeOfMe = async () => (await ask('query Me { currentUser { login } }')).extensions.challenge;

test('a phone challenge with reauth needs a fresh token and the code; acknowledging it is not enough', async () => {
  service.control('require-challenge', { operation: 'Me', reauth: true });
  const id = (await challengeOfMe())['challenge-id'];
  await ask(`mutation { acknowledgeChallenge(input: { challengeID: "${id}" }) { isPassed } }`);
  // Neither token was earned with a password. The altered one still counts as signed in, or the
  // answer would be NOT_SIGNED_IN.
  expect([await sendCode(), await sendCode(`${VIEWER_TOKEN}.forged`)]).toEqual([
    'REAUTH_REQUIRED',
    'REAUTH_REQUIRED',
  ]);

  const body = new URLSearchParams({ login: 'me', password: 'me-password' });
  const grant = await (await fetch(`${service.origin}/oauth2/password`, { method: 'POST', body })).json();
  expect(await sendCode(grant.access_token)).toBeUndefined();
  // A sent code alone doesn't lift the challenge; it has to be confirmed first.
  expect(await challengeOfMe()).toBeDefined();
  expect(await confirm(lastCode())).toBeUndefined();
  expect(await challengeOfMe()).toBeUndefined();
});

test('a code ends after five wrong guesses or ten minutes, and the sixth code is refused', async () => {
  service.control('require-challenge', { operation: 'Me' });
  await sendCode();
  for (let guess = 0; guess < 5; guess++) expect(await confirm('wrong')).toBe('INCORRECT_CODE');
  // This is the sixth attempt: the right code, but five wrong guesses have already ended it.
  expect(await confirm(lastCode())).toBe('CODE_EXPIRED');
  // With the code sent at the start, these four make five within the ten minutes, which is the
  // limit. The next request is the sixth.
  for (let count = 0; count < 4; count++) await sendCode();
  expect(await sendCode()).toBe('RATE_LIMITED');
  // The clock lands exactly on the end of the lifetime, where a code already counts as expired.
  // All five codes drop out of the count too, so a new one can be sent.
  now += 600_000;
  expect([await confirm(lastCode()), await sendCode()]).toEqual(['CODE_EXPIRED', undefined]);
});

test('an outright deny stops its operation once', async () => {
  service.control('require-challenge', { operation: 'Me', kind: 'outright-deny' });
  // The first request uses up the challenge, and the second goes through.
  expect([(await challengeOfMe())?.kind, await challengeOfMe()]).toEqual(['outright-deny', undefined]);
});
