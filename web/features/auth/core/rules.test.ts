/*
 * Tests the auth rules that need no rendering: email addresses, usernames, `next` paths, provider
 * choice and phone numbers. Most are tables of input and expected result. The provider test puts
 * its settings on `window`, and the hook removes them after each test so that they can't leak into
 * the next.
 */
import { afterEach, expect, it } from 'vitest';
import { parsePhoneNumberParts } from '../phone-number-parts';
import { isValidEmail } from './email';
import { ownSiteUrl } from './own-site';
import { getLoginAuthProviders, getSignupAuthProviders } from './providers';
import { getUsernameError } from './username';

afterEach(() => delete window.__pageConfig);

it.each([
  ['"a b"@x.org', true],
  ['a@[10.0.0.1]', true],
  ['a@-x.org', true],
  ['zoë.b@x.org', true],
  ['', false],
  ['a@x.o', false],
  ['a@org', false],
  ['a..b@x.org', false],
  ['.a@x.org', false],
  ['a.@x.org', false],
  ['""@x.org', false],
  ['a@x.org.', false],
])('isValidEmail(%j) is %s', (text, isValid) => expect(isValidEmail(text)).toBe(isValid));

// The rows also fix the order of the checks: "a-c" is short, has a bad character and is taken, yet
// the length is reported; "_abcd" reports its characters before being taken. An acceptable name
// gives an empty string, hence `/^$/`.
it.each([
  ['a-c', true, /between 4 and 25/],
  ['a'.repeat(26), false, /between 4 and 25/],
  ['_abcd', true, /alphanumeric/],
  ['abçd', false, /alphanumeric/],
  ['abcd', true, /unavailable/],
  ['abc_', false, /^$/],
  ['a'.repeat(25), false, /^$/],
])('getUsernameError(%j, %s) matches %s', (name, isTaken, message) =>
  expect(getUsernameError(name, isTaken)).toMatch(message),
);

// The last row holds a good path, but inside an object: anything but a string is refused.
it.each([
  '//evil.example',
  '/\\evil.example',
  '/\t/evil.example',
  'https://evil.example/wv/',
  'javascript:alert(1)',
  '//',
  { path: '/wv/' },
])('ownSiteUrl refuses %j', (next) => expect(ownSiteUrl(next)).toBeUndefined());

it('ownSiteUrl keeps a path on this site, even one that normalises to two slashes', () => {
  expect(ownSiteUrl('/wv/report?a=1#b')).toBe(`${location.origin}/wv/report?a=1#b`);
  // The whole address matters here: the bare path "//evil.example" would be read as another host.
  expect(ownSiteUrl('/.//evil.example')).toBe(`${location.origin}//evil.example`);
});

it('getLoginAuthProviders and getSignupAuthProviders go by country, platform, version and settings', () => {
  const flags = ['orvane_login', 'google_login', 'apple_login_ios', 'apple_login_android', 'apple_signup'];
  window.__pageConfig = {
    settings: {
      ...Object.fromEntries(flags.map((flag) => [`social_auth_${flag}`, true])),
      social_auth_countries_login: ['row'],
      social_auth_countries_signup: ['nl'],
      min_social_auth_version_ios: 20,
    },
  };
  expect(getLoginAuthProviders('')).toEqual(['Google', 'Orvane']);
  expect(getLoginAuthProviders('', 'web', 0, ['Google'])).toEqual(['Orvane']);
  expect([19, 20].map((version) => getLoginAuthProviders('US', 'ios', version))).toEqual([[], ['Apple']]);
  // Android has its flag but no minimum version, which then defaults to `Number.MAX_VALUE`, so 999
  // is too low.
  expect(getLoginAuthProviders('US', 'android', 999)).toEqual([]);
  // The setting's codes are upper-cased but the argument isn't, so "nl" finds no match.
  expect(['NL', 'nl', ''].map((country) => getSignupAuthProviders(country))).toEqual([['Apple'], [], []]);
});

it.each([
  ['+31612345678', { countryCallingCode: '31', digits: '06 12345678', countryCode: 'NL' }],
  ['+80012345678', { countryCallingCode: '800', digits: '1234 5678', countryCode: '' }],
  ['0612345678', undefined],
])('parsePhoneNumberParts(%j) is %j', (text, parts) => expect(parsePhoneNumberParts(text)).toEqual(parts));
