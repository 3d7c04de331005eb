// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest';
import { type AssignmentRecord, offlineInit } from '.';

/**
 * The client's logger appends here, so a test can tell whether a read was logged as an assignment.
 */
const records: AssignmentRecord[] = [];
/**
 * The extra fields are spread last, so they can replace the defaults, such as the variation type.
 */
const start = (allocations: object[], more: object = {}) =>
  offlineInit({
    flagsConfiguration: {
      arm: {
        enabled: true,
        variationType: 'STRING',
        variations: { a: { key: 'a', value: 'A' }, b: { key: 'b', value: 'B' } },
        totalShards: 10000,
        allocations,
        ...more,
      },
    },
    isObfuscated: false,
    assignmentLogger: { logAssignment: (record) => void records.push(record) },
  });
/**
 * With no shards to satisfy, this split takes whichever subject reaches it.
 */
const everybody = { variationKey: 'a', shards: [] };

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2025-06-01T00:00:00Z') });
  // Emptied in place, because the loggers hold this same array.
  records.length = 0;
});

// Versions compare part by part: "1.10.0" is above "1.9.0", and "1.9" equals "1.9.0", so GT fails.
// A missing attribute fails even NOT_ONE_OF, "id" falls back to the subject, and "constructor"
// counts as missing because it is inherited.
it.each([
  ['ONE_OF', 'country', ['DE', 'FR'], { country: 'DE' }, true],
  ['ONE_OF', 'count', ['7'], { count: 7 }, true],
  ['NOT_ONE_OF', 'country', ['DE'], {}, false],
  ['GTE', 'version', '1.9.0', { version: '1.10.0' }, true],
  ['GT', 'version', '1.9', { version: '1.9.0' }, false],
  ['LT', 'age', 10, { age: '9.5' }, true],
  ['MATCHES', 'login', '^a', { login: 'bea' }, false],
  ['NOT_MATCHES', 'login', '^a', { login: 'bea' }, true],
  ['IS_NULL', 'login', true, { login: null }, true],
  ['ONE_OF', 'id', ['viewer'], {}, true],
  ['ONE_OF', 'constructor', ['x'], {}, false],
  ['UNHEARD_OF', 'login', 'a', { login: 'a' }, false],
])('the assignment client: %s on %s %j matches %j: %s', (operator, attribute, value, attributes, isMeant) => {
  const client = start([
    { key: 'some', rules: [{ conditions: [{ operator, attribute, value }] }], splits: [everybody] },
  ]);
  expect(client.getStringAssignment('arm', 'viewer', attributes, '-')).toBe(isMeant ? 'A' : '-');
  expect(records).toHaveLength(isMeant ? 1 : 0);
});

it('the assignment client spreads subjects evenly over the arms, and gives each always the same arm', () => {
  // The end is exclusive, so 0 to 4999 and 5000 to 9999 cover all 10000 shards without overlap.
  const half = (variationKey: string, at: number) => ({
    variationKey,
    shards: [{ salt: 'arm-split', ranges: [{ start: at, end: at + 5000 }] }],
  });
  const client = start([{ key: 'halves', splits: [half('a', 0), half('b', 5000)] }]);
  const arms = Array.from({ length: 1000 }, (_, at) =>
    client.getStringAssignment('arm', `viewer-${at}`, {}, '-'),
  );
  // Pins the hash itself: another salt format or byte order could still split evenly, yet would
  // move subjects to other arms.
  expect(arms.slice(0, 8).join('')).toMatchInlineSnapshot(`"BBBBAABB"`);
  expect(Math.abs(arms.filter((arm) => arm === 'A').length - 500)).toBeLessThan(50);
  expect(arms).not.toContain('-');
});

it('the assignment client begins and ends allocations on time, also between two reads by one screen', () => {
  const client = start([
    { key: 'past', endAt: '2025-05-01T00:00:00Z', splits: [{ variationKey: 'b', shards: [] }] },
    { key: 'soon', startAt: '2025-06-01T00:00:10Z', endAt: '2025-06-01T00:00:20Z', splits: [everybody] },
  ]);
  // One object for all reads, because the cache compares attributes by identity. The read at
  // second 0 is cached until second 10, and the one at 10 until second 20; a fresh object would
  // evaluate anew each time and hide a wrong expiry.
  const attributes = {};
  const seen = [0, 9, 10, 19, 20].map((second) => {
    vi.setSystemTime(Date.parse('2025-06-01T00:00:00Z') + second * 1000);
    return client.getStringAssignment('arm', 'viewer', attributes, '-');
  });
  expect(seen.join('')).toBe('--AA-');
});

it('the assignment client reads a whole number as a number', () => {
  const client = start([{ key: 'all', splits: [everybody] }], {
    variationType: 'INTEGER',
    variations: { a: { key: 'a', value: 4 } },
  });
  expect([
    client.getNumericAssignment('arm', 'v', {}, 1),
    client.getIntegerAssignment('arm', 'v', {}, 1),
  ]).toEqual([4, 4]);
});

it('the assignment client ignores a flag that is off or of another type, and logs nothing with doLog off', () => {
  expect(
    start([{ key: 'all', splits: [everybody] }], { enabled: false }).getStringAssignment('arm', 'v', {}, '-'),
  ).toBe('-');
  // The flag holds text, so a boolean read returns the default, here true.
  expect(start([{ key: 'all', splits: [everybody] }]).getBooleanAssignment('arm', 'v', {}, true)).toBe(true);
  expect(
    start([{ key: 'all', doLog: false, splits: [everybody] }]).getStringAssignment('arm', 'v', {}, '-'),
  ).toBe('A');
  // Covers all three reads: even the one that got "A" leaves no record.
  expect(records).toHaveLength(0);
});
