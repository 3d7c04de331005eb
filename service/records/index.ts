import { gunzipSync } from 'node:zlib';
import { readBody, readJson, send, sendJson } from '../http';
import type { CreateServicePart } from '../part';
import { perWorld, type World } from '../world';

/** A fire-and-forget report from the app. */
export interface ServiceRecord {
  at: string;
  /** "analytics", "crash", "ad", or a domain's own. */
  kind: string;
  name: string;
  details: unknown;
}

/** How many records to keep of each kind: a lively evening's analytics must not push out its crash reports. */
const KEPT = 2_000;

const logOf = perWorld(() => new Map<string, ServiceRecord[]>());

/** Shows something on /service: a report that was filed, a code that would have gone out by e-mail. */
export function addRecord(world: World, kind: string, name: string, details: unknown): void {
  const log = logOf(world);
  const records = log.get(kind) ?? [];
  records.push({ at: new Date(world.now()).toISOString(), kind, name, details });
  if (records.length > KEPT) records.shift();
  log.set(kind, records);
}

interface Upload {
  variables?: { input?: { data?: unknown; repository?: unknown } };
}

/** A batch of events: plain JSON text, or the same in gzip and Base64. */
function readEvents(data: string): { event: string; properties: unknown }[] {
  return JSON.parse(data.startsWith('[') ? data : gunzipSync(Buffer.from(data, 'base64')).toString('utf8'));
}

/** Keeps what the app reports: analytics, crashes, ads seen. */
export const createRecordsPart: CreateServicePart = ({ world }) => {
  const log = logOf(world);

  return {
    async handle(request, response, url) {
      if (url.pathname === '/gql' && request.method === 'POST') {
        // The uploader sends a mutation of its own, alone: no feature's operation looks like it.
        const { data, repository } = ((await readJson(request)) as Upload).variables?.input ?? {};
        if (typeof data !== 'string' || !repository) return false;
        for (const { event, properties } of readEvents(data))
          addRecord(world, 'analytics', event, properties);
        return sendJson(response, { data: {} });
      }
      if (/^\/api\/\d+\/envelope\/$/.test(url.pathname)) {
        const report = JSON.parse((await readBody(request)).split('\n').at(-1) || '{}');
        const error = report.exception?.values?.at(-1);
        addRecord(world, 'crash', error ? `${error.type}: ${error.value}` : 'report', report);
        return sendJson(response, { id: report.event_id });
      }
      if (url.pathname === '/ads/seen') {
        addRecord(world, 'ad', url.searchParams.get('what') ?? 'seen', Object.fromEntries(url.searchParams));
        return send(response, 204, 'text/plain', '');
      }
      return false;
    },
    title: 'What the app sent',
    controls: {
      records: {
        about: 'Lists the analytics events, crash reports and ad beacons, by kind and name.',
        example: { kind: 'analytics', name: 'pageview' },
        run: ({ kind, name }) =>
          [...log.values()]
            .flat()
            .filter((one) => (!kind || one.kind === kind) && (!name || one.name === name))
            .sort((a, b) => Date.parse(a.at) - Date.parse(b.at)),
      },
      'forget-records': {
        about: 'Forgets what the app has sent.',
        run: () => log.clear(),
      },
    },
  };
};
