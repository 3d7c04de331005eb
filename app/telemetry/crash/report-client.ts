import { parse } from 'stacktrace-parser';
import {
  abortAfter,
  type Breadcrumb,
  clock,
  type ErrorReport,
  type ErrorReporter,
  getViewerIdentity,
  newUUIDv4,
  RESPONSE_LIMIT_MS,
} from '#app/platform';
import { isIgnoredError } from './ignored';
import type { CrashClientOptions, CrashEvent, CrashException, CrashReportClient } from './sentry';
import { watchUncaughtErrors } from './uncaught';

const MAX_BREADCRUMBS = 50;

/** Matches the crash-report service's address: a public key, a host and a project. */
const DSN = /^(https?:\/\/)[\da-f]+@([^/]+)\/(?:(.+)\/)?(\d+)$/;

const endpointOf = (dsn: string): string | null => {
  const [, scheme, host, path, project] = DSN.exec(dsn) ?? [];
  return scheme ? `${scheme}${host}/${path ? `${path}/` : ''}api/${project}/envelope/` : null;
};

function describe(error: unknown, mechanism: ErrorReport['mechanism']): CrashException {
  const isError = error instanceof Error;
  // Hermes prefixes bytecode locations, which the parser would take for a part of the function's name.
  const frames = isError && error.stack ? parse(error.stack.replaceAll('(address at ', '(')) : [];
  return {
    type: isError ? error.name : 'Error',
    value: isError ? error.message : String(error),
    mechanism: mechanism ?? { type: 'generic', handled: true },
    stacktrace: {
      // The service wants the innermost call last.
      frames: frames.reverse().map(({ file, methodName, lineNumber, column }) => ({
        // The bare name, by which the service finds the source map. On iOS the path differs on each phone.
        filename: file?.replace(/^.*\//, ''),
        function: methodName,
        lineno: lineNumber,
        colno: column,
      })),
    },
  };
}

/** Sends reports to the address it is given; without one it does nothing. */
export function createCrashReportClient(
  // Looked up at each call: tests and developer tools replace it.
  request: typeof fetch = (url, init) => fetch(url, init),
): CrashReportClient {
  const tags: Record<string, string> = {};
  let options: CrashClientOptions | undefined;
  let endpoint: string | null = null;
  let breadcrumbs: Breadcrumb[] = [];
  let silentUntil = 0;

  async function send(event: CrashEvent): Promise<void> {
    const url = endpoint;
    if (!options || !url || clock().now() < silentUntil) return;
    const body = JSON.stringify(event);
    const head = {
      event_id: event.event_id,
      dsn: options.dsn,
      sent_at: new Date(clock().now()).toISOString(),
    };
    try {
      await abortAfter(RESPONSE_LIMIT_MS, async (signal) => {
        const response = await request(url, {
          method: 'POST',
          headers: { 'Content-Type': 'text/plain;charset=UTF-8' },
          body: [JSON.stringify(head), '{"type":"event"}', body].join('\n'),
          signal,
        });
        if (response.status === 429) {
          silentUntil = clock().now() + (Number(response.headers.get('Retry-After')) || 60) * 1000;
        }
      });
    } catch {
      // Don't report a failed report: that would fail too.
    }
  }

  async function captureException(error: unknown, report: ErrorReport): Promise<void> {
    if (!options || !endpoint || isIgnoredError(error)) return;
    const { userId } = getViewerIdentity();
    const event = options.beforeSend({
      event_id: newUUIDv4(),
      timestamp: clock().now() / 1000,
      platform: 'javascript',
      environment: options.environment,
      release: options.release,
      dist: options.dist,
      level: report.level,
      exception: { values: [describe(error, report.mechanism)] },
      tags: { ...tags, ...report.tags },
      extra: report.extra,
      contexts: report.contexts,
      fingerprint: report.fingerprint,
      breadcrumbs,
      user: { id: userId },
    });
    if (event) await send(event);
  }

  return {
    init(given) {
      options = given;
      endpoint = endpointOf(given.dsn);
      if (!endpoint) return;
      watchUncaughtErrors((error, isFatal) =>
        captureException(error, {
          level: isFatal ? 'fatal' : 'error',
          mechanism: { type: 'uncaught', handled: false },
        }),
      );
    },
    getCurrentScope: () => ({
      setTag(name, value) {
        tags[name] = value;
      },
    }),
    addBreadcrumb(breadcrumb) {
      const kept = options?.beforeBreadcrumb(breadcrumb);
      if (!kept) return;
      breadcrumbs = [
        ...breadcrumbs.slice(1 - MAX_BREADCRUMBS),
        { ...kept, timestamp: clock().now() / 1000 } as Breadcrumb,
      ];
    },
    captureException,
  };
}

/** The reporter that the platform services hand out. */
export const createErrorReporter = (client: CrashReportClient): ErrorReporter => ({
  report: (error, report) => void client.captureException(error, report),
  addBreadcrumb: (breadcrumb) => client.addBreadcrumb?.(breadcrumb),
});
