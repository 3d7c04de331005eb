/*
 * Runs createEppoFlags with clients that offlineInit builds from small configurations, and checks
 * values, exposures, the reported source and readiness, also through the useFlagsKnown hook. The
 * tests share one analytics recorder and one subjectKeys object, which are put back after each
 * test. Nothing here empties the module's set of reported exposures, so a test that counts events
 * needs flag names that no other test reads.
 */
import { act } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type Logger, setDevFlagOverrides, useFlagsKnown } from '#app/platform';
import { createRecordingAnalytics, createTestPlatform, renderHookWithProviders } from '#test/kit';
import {
  createEppoClient,
  createEppoFlags,
  type EppoClient,
  type EppoFlags,
  type EppoFlagsOptions,
  offlineInit,
} from '.';

const lines: string[] = [];
const logger: Logger = { log: (_, line) => void lines.push(line), withCategory: () => logger };
/**
 * Passed by reference and read at each flag read, so a test can log a user in by setting the field
 * after the flags were created.
 */
const subjectKeys = { user: null as string | null, channel: null, device: 'device-1' };

/** A flag that everybody gets, shared out over the given variations. */
const flag = (variationType: string, values: unknown[], more: object = {}) => ({
  enabled: true,
  variationType,
  variations: Object.fromEntries(values.map((value, at) => [`v${at}`, { key: `v${at}`, value }])),
  totalShards: 100,
  allocations: [
    {
      key: 'all',
      splits: values.map((_, at) => ({
        variationKey: `v${at}`,
        shards: [
          {
            salt: 's',
            ranges: [{ start: (100 / values.length) * at, end: (100 / values.length) * (at + 1) }],
          },
        ],
      })),
      doLog: true,
      ...more,
    },
  ],
});

const analytics = createRecordingAnalytics();
/**
 * Each call gives a client with a new logger, but all of them report to the same recorder. That is
 * what lets a test see exposures across a change of client.
 */
const clientOf = (flags: Record<string, unknown>, createdAt?: string) =>
  createEppoClient({ offlineInit, config: { flags, createdAt }, analytics });
const flagsWith = (options: Partial<EppoFlagsOptions> = {}) =>
  createEppoFlags({ logger, subjectKeys, ...options });

// Failure reports are deferred with a timer and useFlagsKnown waits on one, so the tests move time
// themselves.
beforeEach(() => vi.useFakeTimers());
afterEach(() => {
  analytics.events.length = 0;
  subjectKeys.user = null;
});

it('createEppoFlags prefers a developer’s override, then a fixed one, then the assignment', () => {
  const client = clientOf({ on: flag('BOOLEAN', [true]), size: flag('INTEGER', [4]) });
  const flags = flagsWith({ client, overrides: { on: false, size: 2.5, toString: 'text' } });
  // A fixed number is returned as it is, even by getInteger: only its type is checked, so 2.5
  // isn't rounded.
  expect([flags.getBoolean('on', false), flags.getInteger('size', 1)]).toEqual([false, 2.5]);
  // A developer's value of the wrong kind hides the fixed one too.
  setDevFlagOverrides({ on: 'yes', size: null });
  // 'yes' is no boolean and null no number, so both reads go on to the client instead of falling
  // back to the fixed false and 2.5. Only undefined counts as no override.
  expect([flags.getBoolean('on', false), flags.getInteger('size', 1)]).toEqual([true, 4]);
  // A name that every object inherits must find nothing. The fixed values are kept in a Map, where
  // 'constructor' is missing, and the configuration has no such flag.
  expect(flags.getString('constructor', 'default')).toBe('default');
});

it.each([
  ['an array', '[1]', [1]],
  ['a number', '7', { d: 1 }],
  ['null', 'null', { d: 1 }],
  ['no JSON', '{', { d: 1 }],
  ['an object already', { x: 1 }, { assigned: true }],
])('createEppoFlags reads a JSON flag whose override is %s', (_, override, expected) => {
  const flags = flagsWith({
    client: clientOf({ shape: flag('JSON', ['{"assigned":true}']) }),
    overrides: { shape: override },
  });
  const defaultValue = { d: 1 };
  // Only text is parsed. An array passes as an object, while 7, null and broken JSON lead to the
  // default. An override that is an object already isn't text, so the read goes to the assignment.
  expect(flags.getJSON('shape', defaultValue)).toEqual(expected);
  // Compared by identity: a parsed override is cached by its text, and a failed parse is cached as
  // null, which gives back the caller's own default.
  expect(flags.getJSON('shape', defaultValue)).toBe(flags.getJSON('shape', defaultValue));
});

it('createEppoFlags assigns for the subject that the flag is meant for', () => {
  const forUsers = { ...flag('BOOLEAN', [true]), entityId: 143 };
  const flags = flagsWith({ client: clientOf({ forUsers, forDevices: flag('BOOLEAN', [true]) }) });
  // With no user there is no subject, so the read of forUsers returns the default without asking
  // the client. A flag without an entityId is assigned by device.
  expect([flags.getBoolean('forUsers', false), flags.getBoolean('forDevices', false)]).toEqual([false, true]);
  subjectKeys.user = 'user-1';
  expect(flags.getBoolean('forUsers', false)).toBe(true);
  // Two events for three reads: the first read of forUsers never reached the client. The device
  // flag carries no entity id, hence no type in its event.
  expect(analytics.events.map(({ properties }) => [properties.eppo_entity_type, properties.user_id])).toEqual(
    [
      [undefined, undefined],
      ['user-id', 'user-1'],
    ],
  );
});

it('createEppoFlags reports an exposure once per subject, flag and allocation, and none for an override', () => {
  // Two values share the 100 shards as 0 to 50 and 50 to 100. Which arm the device gets doesn't
  // matter here, as both belong to allocation 'all'.
  const arms = { arm: flag('STRING', ['control', 'treatment']) };
  const flags = flagsWith({ client: clientOf(arms), getDynamicSubjectAttributes: () => ({ country: 'DE' }) });
  for (let read = 0; read < 3; read++) flags.getString('arm', '');
  // The new client has a new logger, yet the exposure of device-1 to 'arm' in 'all' is already in
  // the shared set.
  flags.setClient(clientOf(arms));
  flags.getString('arm', '');
  expect(analytics.events).toHaveLength(1);
  expect(analytics.events[0]).toMatchObject({
    event: 'eppo_experiment_branch',
    properties: { eppo_allocation_key: 'all', eppo_subject_attribute: '{"country":"DE"}' },
  });
  // Allocation 'next' makes a new key for the same subject and flag, so a second event is due.
  flags.setClient(clientOf({ arm: flag('STRING', ['control'], { key: 'next' }) }));
  flags.getString('arm', '');
  expect(analytics.events).toHaveLength(2);
});

it('createEppoFlags builds the shipped client once, at the first read without another client', () => {
  const factory = vi.fn(() => clientOf({ on: flag('BOOLEAN', [true]) }, 'then'));
  const flags = flagsWith({ overrides: { fixed: true } });
  flags.setClientFactory(factory);
  // A fixed value answers before any client is looked for. The waiting factory already makes the
  // flags active, but the source stays 'none' until it has run.
  flags.getBoolean('fixed', false);
  expect([flags.isActive, factory.mock.calls.length, flags.getActiveConfigInfo()]).toEqual([
    true,
    0,
    { env: 'production', source: 'none' },
  ]);
  expect([flags.getBoolean('on', false), flags.getBoolean('on', false)]).toEqual([true, true]);
  expect(factory).toHaveBeenCalledTimes(1);
  expect(flags.getActiveConfigInfo()).toEqual({ env: 'production', source: 'bundled', createdAt: 'then' });
  flags.setClient(clientOf({}));
  // Ignored, because a client is set. Otherwise 'on' would be true again instead of the default.
  flags.setClientFactory(factory);
  expect(flags.getBoolean('on', false)).toBe(false);
});

it('createEppoFlags notifies subscribers during start-up, and is ready once the network has answered', () => {
  const flags = flagsWith({ initializing: true });
  const heard = vi.fn();
  flags.subscribe(heard);
  flags.setStartupPending(true);
  flags.setStartupPending(true);
  // Going into the pending state notifies nobody, and repeating it changes nothing. Only its end
  // is announced.
  expect([heard.mock.calls.length, flags.getActiveConfigInfo().startupPending]).toEqual([0, true]);
  flags.setStartupPending(false);
  flags.setClient(clientOf({}), 'cache');
  // One call for the end of the pending state and one for the cached client. A client from the
  // cache doesn't end the initialization; only the network or finishInitialization does.
  expect([heard.mock.calls.length, flags.isReady()]).toEqual([2, false]);
  flags.setClient(clientOf({}));
  flags.finishInitialization();
  // The network's client has ended the initialization, so finishInitialization returns early and
  // adds no fourth call.
  expect([heard.mock.calls.length, flags.isReady()]).toEqual([3, true]);
});

it.each<[string, (flags: EppoFlags) => void]>([
  ['the service responds', (flags) => flags.setClient(clientOf({}))],
  ["the last run's configuration is read", (flags) => flags.setClient(clientOf({}), 'cache')],
  ['the app stops waiting for the service', (flags) => flags.finishInitialization()],
])('useFlagsKnown is false with the shipped configuration, until %s', (_, settle) => {
  const flags = flagsWith({ initializing: true });
  flags.setClientFactory(() => clientOf({}));
  // This read builds the shipped client, so the hook is tested with a client in place, not merely
  // with a factory waiting.
  flags.getBoolean('on', false);
  const { platform } = createTestPlatform({ services: { flags } });
  const { result } = renderHookWithProviders(() => useFlagsKnown(), { platform });
  expect(result.current).toBe(false);
  act(() => settle(flags));
  // After a cached client isReady is still false, so the hook can't go by isReady alone.
  expect(result.current).toBe(true);
});

it('useFlagsKnown waits three seconds for the name of a viewer by whom a flag is assigned', () => {
  const flags = flagsWith({ subjectKeys: { device: 'd' } });
  // Only flagEntityTypes matters here: no flag is evaluated, and awaitsViewer just looks up the
  // type of the name.
  flags.setClient({
    ...clientOf({}),
    flagEntityTypes: new Map([
      ['own', 'user-id'],
      ['all', 'device-id'],
    ]),
  });
  const { platform } = createTestPlatform({ services: { flags }, session: { isLoggedIn: true } });
  const { result } = renderHookWithProviders(() => [useFlagsKnown('all'), useFlagsKnown('all', 'own')], {
    platform,
  });
  // 'all' is assigned by device and needs no viewer. One name that awaits the user, 'own', is
  // enough to hold back the whole answer.
  expect(result.current).toEqual([true, false]);
  act(() => void vi.advanceTimersByTime(3000));
  expect(result.current).toEqual([true, true]);
});

it('createEppoFlags returns the default after a throw, and reports five flags for each configuration', () => {
  const reportError = vi.fn();
  const broken = () => {
    throw new Error('broken');
  };
  // With no entity types the subject is the device, so each read does reach the getter that
  // throws.
  const client = { getBooleanAssignment: broken, flagEntityTypes: new Map() } as unknown as EppoClient;
  const flags = flagsWith({ reportError });
  flags.setClient(client, 'cache');
  // Seven reads of six names: the second 'a' is not reported again, and 'f' is beyond the limit of
  // five.
  for (const name of ['a', 'a', 'b', 'c', 'd', 'e', 'f']) expect(flags.getBoolean(name, true)).toBe(true);
  expect(reportError).not.toHaveBeenCalled();
  // The client is the same; it is the change of source that clears the list of reported flags, so
  // 'a' may be reported once more.
  flags.setClient(client, 'network');
  flags.getBoolean('a', true);
  vi.runAllTimers();
  // All reports run only now, when the source is 'network'. The first five still say 'cache',
  // because the source is noted at the time of the failure.
  expect(reportError.mock.calls.map(([, options]) => options.additionalInfo.configSource)).toEqual([
    ...Array(5).fill('cache'),
    'network',
  ]);
  expect(reportError.mock.calls[0]?.[1].tags).toEqual({ vx_error_type: 'eppo-assignment', vx_category: 'a' });
});
