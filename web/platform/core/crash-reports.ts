import { EPPO_ENV, type ErrorReport, redact } from '#app/platform';
import { type CrashEvent, createCrashReportClient, errorSampling } from '#app/telemetry/portable';
import { pageConfig } from './config';
import { pageSession } from './session';
import { pageSingleton } from './singleton';

/** Removes phone numbers and the fragments of pages' addresses, which can hold private values. */
const withoutPrivateText = (text: string): string =>
  text.replace(/(\/wv\/[^\s#]*)(?:#\S*)?/g, '$1').replace(/\+\d[\d -]{5,}\d/g, '<redacted>');

function scrub(event: CrashEvent): CrashEvent {
  return JSON.parse(JSON.stringify(redact(event)), (_key, value) =>
    typeof value === 'string' ? withoutPrivateText(value) : value,
  );
}

const client = pageSingleton(() => {
  const created = createCrashReportClient();
  created.init({
    dsn: pageConfig().crashReportDsn ?? '',
    environment: EPPO_ENV,
    release: 'portals',
    dist: 'web',
    beforeSend: (event) =>
      errorSampling(event).drop ? null : { ...scrub(event), user: { id: pageSession().user?.id } },
    beforeBreadcrumb: redact,
  });
  return created;
});

/** Starts reporting uncaught errors and unhandled rejections. */
export function startCrashReports(): void {
  client().getCurrentScope?.().setTag('vx_platform', 'portals');
}

export const reportCrash = (error: unknown, report: ErrorReport): void =>
  client().captureException(error, report);

/** Names the page in every later report. */
export const setTracingTransactionName = (name: string): void =>
  client().getCurrentScope?.().setTag('vx_transaction', name);
