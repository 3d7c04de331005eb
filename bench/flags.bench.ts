import { createEppoClient, createEppoFlags, offlineInit } from '#app/flags';
import { type FlagOverrides, type Logger, setDevFlagOverrides } from '#app/platform';
import { compare } from './harness';

const READS = 1_000_000;
const names = Array.from({ length: 200 }, (_, at) => `flag-${at}`);

const values = new Map(names.map((name, at) => [name, at % 2 === 0]));
const definitions = Object.fromEntries(
  names.map((name, at) => [
    name,
    {
      enabled: true,
      variationType: 'BOOLEAN',
      variations: { on: { key: 'on', value: at % 2 === 0 } },
      totalShards: 1,
      allocations: [{ key: 'all', splits: [{ variationKey: 'on', shards: [] }] }],
    },
  ]),
);

const logger: Logger = { log() {}, withCategory: () => logger };
const flags = createEppoFlags({
  logger,
  subjectKeys: { device: 'device' },
  client: createEppoClient({ offlineInit, config: { flags: definitions }, analytics: { track() {} } }),
  getDynamicSubjectAttributes: () => ({ country: 'DE', language: 'de' }),
});

function countOn(isOn: (name: string) => boolean | undefined): number {
  let count = 0;
  for (let read = 0; read < READS; read++) if (isOn(names[read % names.length] as string)) count++;
  return count;
}

await compare({
  name: '1,000,000 flag reads against map reads',
  ours: () => countOn((name) => flags.getBoolean(name, false)),
  baseline: () => countOn((name) => values.get(name)),
});

function countOnWith(overrides: FlagOverrides): number {
  setDevFlagOverrides(overrides);
  return countOn((name) => flags.getBoolean(name, false));
}

// Of other flags, so that every read pays for the look-up and still needs its assignment.
const overrides = Object.fromEntries(Array.from({ length: 50 }, (_, at) => [`forced-${at}`, true]));
await compare({
  name: 'flag reads with 50 overrides against none',
  ours: () => countOnWith(overrides),
  baseline: () => countOnWith({}),
});
