import { createIntl } from 'react-intl';
import { expect, it } from 'vitest';
import { formatMagicDuration, parseMagicDuration, timeoutDuration } from '#app/platform';
import { getSuspiciousUserType } from '#app/pubsub';
import {
  formatBanUserErrorMessage,
  formatDeleteChatMessageResponseCode,
  formatUnbanUserErrorMessage,
  grantVIPErrorMessage,
  modUserErrorMessage,
  selectBanUserErrorMessageKey,
  timeoutSuccess,
  unmonitorErrorMessage,
} from '.';

const intl = createIntl({ locale: 'en', onError() {} });

it.each<[string, number | null]>([
  ['10m', 600],
  ['1h30m', 5400],
  ['1 hour 30 minutes', 5400],
  ['2 days', 172_800],
  ['1mo', 2_592_000],
  ['1month', 2_592_000],
  ['1min', 60],
  ['1m1m', 120],
  ['999s', 999],
  ['0s', 0],
  ['1w2d', 777_600],
  ...['', '10', '5M', '1000s', '1h30', '1.5h', ' 5m', '5m ', '-5m', '5 parsecs'].map(
    (text): [string, null] => [text, null],
  ),
])('parseMagicDuration reads "%s" as %s seconds', (text, seconds) => {
  expect(parseMagicDuration(text)).toBe(seconds);
});

it.each([
  [0, '0s'],
  [Number.NaN, '0s'],
  [-5, '-5s'],
  [60, '60s'],
  [90, '1m30s'],
  [1000, '16m40s'],
  [3600, '60m'],
  [5400, '1h30m'],
  [86_400, '24h'],
  [604_800, '7d'],
  [2_592_000, '4w2d'],
  [2_592_001, '1mo1s'],
])('formatMagicDuration writes %s seconds as "%s"', (seconds, text) => {
  expect(formatMagicDuration(seconds)).toBe(text);
});

it('timeoutDuration asks for a timeout of a whole second at least', () => {
  expect([0, 0.5, 90.9, 600].map(timeoutDuration)).toEqual(['1s', '1s', '90s', '600s']);
});

it.each([
  [undefined, 'badDurationNoInput'],
  ['', 'badDurationNoInput'],
  ['5y', 'badDurationWithInput'],
  ['100000', 'badDurationWithInput'],
  ['10m', 'badDurationWithInput'],
  ['2mo', 'badDurationBetween'],
  ['0s', 'badDurationBetween'],
])('selectBanUserErrorMessageKey explains what was wrong with the duration "%s"', (enteredDuration, key) => {
  const bounds = { minTimeoutDuration: 1, maxTimeoutDuration: 1_209_600 };
  expect(selectBanUserErrorMessageKey({ code: 'DURATION_INVALID', enteredDuration, ...bounds })).toBe(key);
});

it('the error messages of moderation say why the service refused', () => {
  const login = 'ann';
  expect([
    formatBanUserErrorMessage(intl, { code: 'TARGET_IS_MOD', login, isTimeout: true }),
    formatBanUserErrorMessage(intl, { code: 'constructor', login, isTimeout: false }),
    formatUnbanUserErrorMessage(intl, { code: 'TARGET_NOT_BANNED', login, isUntimeout: true }),
    formatUnbanUserErrorMessage(intl, { code: null, login, isUntimeout: false }),
    modUserErrorMessage(intl, login, 'TARGET_NOT_FOUND'),
    modUserErrorMessage(intl, login, ''),
    grantVIPErrorMessage(intl, login, 'GRANTEE_NOT_FOUND'),
    unmonitorErrorMessage(intl, login, 'INVALID_TARGET'),
    timeoutSuccess(intl, login, 600),
  ]).toEqual([
    'You cannot timeout moderator ann.',
    'Unable to ban ann.',
    'ann is not currently timed out from this channel.',
    'Unable to unban ann.',
    'Invalid username: ann',
    'Unable to add moderator.',
    'Invalid username: ann.',
    'Something went wrong.',
    'ann has been timed out for 10 minutes.',
  ]);
});

it('formatDeleteChatMessageResponseCode distinguishes a deleted message from one that stays', () => {
  const kinds = ['SUCCESS', 'SUCCESS_STAFF', 'TARGET_IS_MODERATOR', 'FORBIDDEN'].map((code) => {
    const { kind, message } = formatDeleteChatMessageResponseCode(intl, code, 'Ann');
    return [kind, message?.slice(0, 52)];
  });
  expect(kinds).toEqual([
    ['success', undefined],
    ['info', 'You deleted a message from staff Ann. If a staff mem'],
    ['error', 'You cannot delete messages from moderator Ann'],
    ['error', "You don't have permission to delete messages."],
  ]);
});

it('getSuspiciousUserType picks the most severe suspicion', () => {
  expect([['MANUALLY_ADDED', 'DETECTED_BAN_EVADER'], ['OTHER'], [], null].map(getSuspiciousUserType)).toEqual(
    ['ban_evader', null, null, null],
  );
});
