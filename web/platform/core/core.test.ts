import { gql } from '@apollo/client';
import { expect, test, vi } from 'vitest';
import { loadPageWith, setUpPage } from '../testing';
import {
  formatDuration,
  formatMessage,
  formatNumber,
  formatRelativeTime,
  getGraphQLClient,
  loadPageTexts,
  pageExperiments,
  pageLogger,
  pageSettings,
  pageStorage,
  pageStore,
  pageTracking,
  startExperiments,
} from '.';

const { service, records, idOf } = setUpPage();

test.each(['not json', '[]', '{"id":"1"}', '{"id":1,"authToken":"t"}'])(
  'pageStore: the user cookie %s signs nobody in',
  (cookie) => {
    loadPageWith({ 'dravenne-user': cookie, language: '!!' });
    expect(pageStore.getState()).toMatchObject({ currentUser: null, locale: 'en' });
  },
);

test.each([
  ['pt-br', '2 presentes para <b>'],
  ['de-AT', '2 Geschenke für <b>'],
  ['fi', '2 gifts for <b>'],
])('formatMessage in %s gives "%s"', (language, expected) => {
  loadPageWith({ language });
  const table = { _: 'Test', 'pt-BR': '{n} presentes para {who}', de: '{n} Geschenke für {who}' };
  const text = '{n, plural, one {# gift} other {# gifts}} for {who}';
  expect(formatMessage(text, { n: 2, who: '<b>' }, table)).toBe(expected);
});

test.each([
  ['en', '0 sec', '1 min', '1 hr, 30 min', '3 months'],
  ['de', '0 Sek.', '1 Min.', '1 Std., 30 Min.', '3 Monate'],
])('formatDuration in %s names up to two units', async (language, ...expected) => {
  loadPageWith({ language });
  await loadPageTexts();
  expect([0, 60, 5401, 90 * 86_400].map(formatDuration)).toEqual(expected);
});

test('formatNumber takes a style, and formatRelativeTime picks a unit or takes one', () => {
  const threeDaysAgo = Date.now() - 3 * 86_400_000;
  expect(formatNumber(0.25, 'percent')).toBe('25%');
  expect(formatRelativeTime(threeDaysAgo)).toBe('3 days ago');
  expect(formatRelativeTime(threeDaysAgo, { units: 'hour' })).toBe('72 hours ago');
});

test('pageSettings gives the default for a missing or mistyped setting', () => {
  window.__pageConfig = { settings: { on: true, limit: '5', list: ['a'] } };
  expect(pageSettings.get('on', false)).toBe(true);
  expect(pageSettings.get('limit', 1)).toBe(1);
  expect(pageSettings.get('list', [])).toEqual(['a']);
  expect(pageSettings.get('constructor', '')).toBe('');
});

test('a pageStorage entry expires, unless it is written again without a limit', () => {
  vi.useFakeTimers();
  pageStorage.set('a', { n: 1 }, { expireInMS: 100 });
  pageStorage.set('b', 1, { expireInMS: 100 });
  pageStorage.set('b', 2);
  expect(pageStorage.get('a', null)).toEqual({ n: 1 });
  vi.advanceTimersByTime(100);
  expect([pageStorage.get('a', 'gone'), pageStorage.get('b', 0)]).toEqual(['gone', 2]);
});

test('events and crash reports name the viewer, but no fragment, token or phone number', async () => {
  history.replaceState(null, '', '/wv/user-challenge#digits=612345678');
  pageTracking.track('tap', { n: 1 });
  pageLogger.errorAndReport(new Error(`At ${location.href} for +31 6 12345678`), 'Failed', {
    authToken: 'viewer-token',
  });
  await vi.waitFor(() => expect([...records('analytics', 'tap'), ...records('crash')]).toHaveLength(2));
  expect(records('analytics', 'tap')).toMatchObject([{ n: 1, login: 'me', device_id: 'device-1' }]);
  expect(records('crash')).toMatchObject([{ user: { id: idOf('me') } }]);
  expect(JSON.stringify([records('analytics'), records('crash')])).not.toMatch(/12345678|viewer-token/);
});

test('getGraphQLClient goes on signed out once the service has refused the login', async () => {
  const query = gql`query Viewer { currentUser { login } }`;
  const ask = () => getGraphQLClient().query({ query, fetchPolicy: 'network-only' });
  expect(await ask()).toMatchObject({ data: { currentUser: { login: 'me' } } });
  service().control('next-answer', { operation: 'Viewer', status: 401, times: 2 });
  await expect(ask()).rejects.toThrow();
  expect(await ask()).toMatchObject({ data: { currentUser: null } });
});

test('pageExperiments answers from the configuration', async () => {
  service().control('set-flags', { 'new-look': true });
  expect(pageExperiments.getBoolean('new-look', false)).toBe(false);
  startExperiments(await (await fetch(`${service().origin}/eppo/api/flag-config/v1/config`)).json());
  expect(pageExperiments.getBoolean('new-look', false)).toBe(true);
});
