/*
 * Tests the flag configuration from its text to its use at start-up. The first tests cover
 * parsing, the request and the rules that compare documents by age, environment and content. The
 * last two run the whole start with a stubbed fetch: one lets stored flags apply before the
 * service's answer replaces them, the other never gets an answer.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { endpoints, endpointsAt, keyValueStore, type Logger } from '#app/platform';
import { createMemoryStorageAdapter } from '#app/storage';
import { createRecordingAnalytics } from '#test/kit';
import {
  createEppoFlags,
  type EppoConfig,
  eppoConfigUrl,
  extractFlagEntityTypes,
  isOlderThanKnownConfig,
  loadEppoConfig,
  parseEppoConfig,
  sameFlags,
  startEppoConfiguration,
  usableCachedConfig,
} from '.';

/**
 * Returns itself for a category, so loggers derived from it stay silent too.
 */
const logger: Logger = { log() {}, withCategory: () => logger };

// Keeps one test's fetch stub from reaching the next.
afterEach(() => void vi.unstubAllGlobals());

// Null flags pass but text flags don't, and a page that isn't JSON gives null instead of throwing.
it.each([
  ['bare', ' {"flags":{}} ', { flags: {} }],
  ['as a callback call', 'on$1(\n{"flags":{}}\n);', { flags: {} }],
  ['without flags', '{"flags":null}', { flags: null }],
  ['with flags of another kind', '{"flags":"a"}', null],
  ['that is null', 'null', null],
  ['that is a page', '<html>', null],
])('parseEppoConfig reads a document %s', (_, text, expected) => {
  expect(parseEppoConfig(text)).toEqual(expected);
});

it('loadEppoConfig requests the document once, uncached, and gives null for every failure', async () => {
  endpoints.install(endpointsAt('https://static.example'));
  const url = new URL(eppoConfigUrl('test'));
  expect([url.origin, url.pathname, [...url.searchParams.keys()]]).toEqual([
    'https://static.example',
    '/eppo/api/flag-config/v1/config',
    ['sdkName', 'sdkVersion', 'apiKey'],
  ]);
  const answer = vi.fn(async () => new Response('{"flags":{}}'));
  expect(await loadEppoConfig('test', answer)).toEqual({ flags: {} });
  expect(answer).toHaveBeenCalledWith(url.href, { headers: { 'Cache-Control': 'no-cache' } });
  // The body is valid here, so only the status can cause the null.
  expect(await loadEppoConfig('test', async () => new Response('{"flags":{}}', { status: 500 }))).toBeNull();
  expect(await loadEppoConfig('test', () => Promise.reject(new Error('offline')))).toBeNull();
});

/**
 * The name is capitalised while the tests ask for "production", so the match must ignore case.
 */
const config = (createdAt?: string, name = 'Production'): EppoConfig => ({
  flags: {},
  createdAt,
  environment: { name },
});
const [EARLY, LATE] = ['2025-01-01T00:00:00Z', '2025-01-02T00:00:00Z'];

it('usableCachedConfig accepts a document of the same environment that is newer than the reference', () => {
  const cached = config(LATE);
  expect(usableCachedConfig(cached, 'production', config(EARLY))).toBe(cached);
  // "soon" can't be read as a date, so this reference sets no limit.
  expect(usableCachedConfig(cached, 'production', config('soon'))).toBe(cached);
  // An equal date isn't newer, so the cached document gains nothing over the reference.
  expect(usableCachedConfig(cached, 'production', config(LATE))).toBeNull();
  expect(usableCachedConfig(cached, 'test', null)).toBeNull();
  // Without a creation date the document is refused, even when there is no reference to compare
  // with.
  expect(usableCachedConfig(config(), 'production', null)).toBeNull();
  expect(usableCachedConfig(null)).toBeNull();
});

it('a date far ahead of the clock counts as missing, so that a mistake shuts out no later document', () => {
  const wrong = '2999-01-01T00:00:00Z';
  expect(usableCachedConfig(config(wrong), 'production', config(EARLY))).toBeNull();
  expect(usableCachedConfig(config(LATE), 'production', config(wrong))).not.toBeNull();
  // By plain comparison LATE would be older than this date; the far future date has to be left out
  // first.
  expect(isOlderThanKnownConfig(LATE, [wrong])).toBe(false);
});

it('isOlderThanKnownConfig and sameFlags compare documents by age and by flags', () => {
  // Null and the unreadable date are passed over, and one later date is enough.
  expect(isOlderThanKnownConfig(EARLY, [null, 'soon', LATE])).toBe(true);
  expect(isOlderThanKnownConfig(LATE, [LATE, undefined])).toBe(false);
  expect(isOlderThanKnownConfig(undefined, [LATE])).toBe(false);
  const flags = (value: unknown) => ({ flags: value as Record<string, unknown> });
  // The order of keys doesn't matter, but the next cases show that types and extra keys do.
  expect(sameFlags(flags({ a: [1, { b: 2 }], c: 3 }), flags({ c: 3, a: [1, { b: 2 }] }))).toBe(true);
  expect(sameFlags(flags({ a: 1 }), flags({ a: '1' }))).toBe(false);
  // Neither value has any keys, so comparing entries alone would call them equal.
  expect(sameFlags(flags({ a: {} }), flags({ a: [] }))).toBe(false);
  expect(sameFlags(flags({ a: 1 }), flags({ a: 1, b: 1 }))).toBe(false);
  // Only the first flag has an entity id that maps to a type; an unmapped id and a null flag are
  // left out without an error.
  expect(extractFlagEntityTypes(flags({ a: { entityId: 143 }, b: { entityId: 9 }, c: null }))).toEqual(
    new Map([['a', 'user-id']]),
  );
});

/**
 * One variation for every subject, so the value read tells which configuration is active.
 */
const flagOf = (value: string) => ({
  enabled: true,
  variationType: 'STRING',
  variations: { v: { key: 'v', value } },
  totalShards: 1,
  allocations: [{ key: 'all', splits: [{ variationKey: 'v', shards: [] }] }],
});

it("startEppoConfiguration takes the last run's configuration, then the service's, and keeps that", async () => {
  const stored = { ...config(LATE), flags: { from: flagOf('cache') } };
  const store = createMemoryStorageAdapter({ eppoConfigCache: JSON.stringify(stored) });
  keyValueStore.install(store);
  // Replaced by the promise's resolver once fetch is called, which lets the test hold the response
  // back until the cached state has been checked.
  let answer = (_: Response) => {};
  vi.stubGlobal('fetch', () => new Promise((resolve) => (answer = resolve)));

  const flags = createEppoFlags({ logger, subjectKeys: { device: 'd' }, initializing: true });
  const started = startEppoConfiguration({ flags, analytics: createRecordingAnalytics() });
  // Checked before anything is awaited, so the stored configuration hasn't been applied yet and
  // reads give the default.
  expect([flags.getString('from', 'default'), flags.getActiveConfigInfo().startupPending]).toEqual([
    'default',
    true,
  ]);
  await vi.waitFor(() => expect(flags.getString('from', '')).toBe('cache'));
  // Cached flags can be read already, but readiness still waits for the service.
  expect([flags.isReady(), flags.getActiveConfigInfo().source]).toEqual([false, 'cache']);

  const fresh = { ...config('2025-01-03T00:00:00Z'), flags: { from: flagOf('network') } };
  answer(new Response(JSON.stringify(fresh)));
  await started;
  expect(flags.getString('from', '')).toBe('network');
  expect(flags.isReady()).toBe(true);
  expect(flags.getActiveConfigInfo()).toEqual({
    env: 'production',
    source: 'network',
    createdAt: fresh.createdAt,
  });
  // The service's document has replaced the cached one in storage, ready for the next run.
  expect(JSON.parse((await store.getItem('eppoConfigCache')) ?? '')).toEqual(fresh);
});

it('startEppoConfiguration finishes initialization when the service doesn’t respond', async () => {
  vi.useFakeTimers();
  // This promise never settles, so only a time limit can end the initialization.
  vi.stubGlobal('fetch', () => new Promise(() => {}));
  const flags = createEppoFlags({ logger, subjectKeys: { device: 'd' }, initializing: true });
  void startEppoConfiguration({ flags, analytics: createRecordingAnalytics() });
  // The async form also lets promise callbacks run between timers, which the start needs to get
  // through its awaited steps.
  await vi.advanceTimersByTimeAsync(5000);
  expect([flags.isReady(), flags.getActiveConfigInfo().startupPending]).toEqual([true, undefined]);
});
