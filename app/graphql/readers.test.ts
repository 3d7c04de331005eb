// @vitest-environment node
import { expect, it } from 'vitest';
import { overrideValue } from './cache/entity-overrides';
import { parseChallengeGatesDetails, readChatMessageNonce, readOperationChallenge } from './challenges';
import { hasErroredPath } from './errored-paths';

it.each([
  [['feedItems', 'edges'], true],
  [['feedItems'], true],
  [['feedItems', 'edges', 'node', 'id', 'more'], false],
  [['edges'], false],
])('hasErroredPath finds the errors below %j', (path, isErrored) => {
  const errors = [{ path: ['feedItems', 'edges', 3, 'node', 'id'] }];
  expect(hasErroredPath(errors, path)).toBe(isErrored);
  expect(hasErroredPath(undefined, path)).toBe(false);
});

it.each([
  [{ a: 1, b: 1 }, { b: 2 }, { a: 1, b: 2 }],
  [{ a: 1 }, null, null],
  ['text', { b: 2 }, { b: 2 }],
  [[1], { b: 2 }, { b: 2 }],
])('overrideValue lays a developer value over %j', (stored, override, shown) => {
  expect(overrideValue(stored, override)).toEqual(shown);
});

const answerWith = (challenge: unknown) => ({ extensions: { challenge } });

it.each([null, 'text', {}, answerWith(null), answerWith({ type: '' }), answerWith({ type: 4 })])(
  'finds no challenge in %j',
  (answer) => expect(readOperationChallenge(answer)).toBeNull(),
);

it.each([
  ['outright-deny', 'outright-deny', false],
  ['phone-verification', 'phone-verification', true],
  ['NUDGE', 'unknown', false],
  [undefined, 'unknown', false],
])('parseChallengeGatesDetails reads the challenge kind %s', (rawKind, kind, showExplanation) => {
  const challenge = readOperationChallenge(answerWith({ type: 't', kind: rawKind, origin: 4 }));
  expect(challenge?.requestId).toBe('');
  expect(challenge && parseChallengeGatesDetails(challenge)).toEqual({
    challengeId: '',
    kind,
    rawKind: rawKind ?? '',
    origin: '',
    challengeContent: '',
    showExplanation,
  });
});

it.each([
  [{ input: { nonce: 'n' } }, 'n'],
  [{ input: 'text' }, ''],
  [{ input: null }, ''],
  [undefined, ''],
])('readChatMessageNonce of %j', (variables, nonce) => expect(readChatMessageNonce(variables)).toBe(nonce));
