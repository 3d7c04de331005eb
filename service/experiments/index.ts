import { readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import settings from '../../settings.json';
import { sendJson } from '../http';
import type { CreateServicePart } from '../part';

const FIXTURE = join(import.meta.dirname, 'flags.json');

function typeOf(value: unknown): string {
  if (typeof value === 'boolean') return 'BOOLEAN';
  if (typeof value === 'string') return 'STRING';
  if (typeof value === 'number') return Number.isInteger(value) ? 'INTEGER' : 'NUMERIC';
  return 'JSON';
}

/** One value for everybody, in the form of an experiment. */
const flagOf = (key: string, value: unknown) => ({
  key,
  enabled: true,
  variationType: typeOf(value),
  variations: {
    fixture: { key: 'fixture', value: typeOf(value) === 'JSON' ? JSON.stringify(value) : value },
  },
  allocations: [{ key: 'everybody', doLog: false, splits: [{ variationKey: 'fixture', shards: [] }] }],
  totalShards: 10_000,
});

const environmentOf = (apiKey: string | null): string =>
  Object.entries(settings.experiments.sdkKeys).find(([, key]) => key === apiKey)?.[0] ?? 'production';

/** The experiment configuration: the domains' flags in a lively world, then `flags.json`, then the controls'. */
export const createExperimentsPart: CreateServicePart = ({ world, domains, flags: changed }) => {
  const preset = world.isLively ? Object.assign({}, ...domains.map(({ flags }) => flags)) : {};
  let tried: Record<string, unknown> = {};
  let changedAt = world.isLively ? world.now() : 0;

  return {
    handle(_request, response, url) {
      if (url.pathname !== '/eppo/api/flag-config/v1/config') return false;
      const fixture: object = JSON.parse(readFileSync(FIXTURE, 'utf8'));
      const values = { ...preset, ...fixture, ...changed, ...tried };
      return sendJson(response, {
        createdAt: new Date(Math.max(changedAt, statSync(FIXTURE).mtimeMs)).toISOString(),
        environment: { name: environmentOf(url.searchParams.get('apiKey')) },
        flags: Object.fromEntries(Object.entries(values).map(([key, value]) => [key, flagOf(key, value)])),
      });
    },
    title: 'Flags',
    controls: {
      'set-flags': {
        about: 'Sets flags by name. The app reads them at its next start.',
        example: { 'some-flag': true },
        run(flags) {
          Object.assign(changed, flags);
          for (const name of Object.keys(flags)) delete tried[name];
          changedAt = world.now();
        },
      },
      'try-flags': {
        about: 'Sets flags only until its next call, as a thing to try does.',
        example: { 'some-flag': true },
        run(flags) {
          if (Object.keys({ ...tried, ...flags }).length > 0) changedAt = world.now();
          tried = { ...flags };
        },
      },
    },
  };
};
