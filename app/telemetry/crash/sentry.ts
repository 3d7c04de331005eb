import { type Breadcrumb, type ErrorReport, endpoints, getUniqueID, redact } from '#app/platform';
import settings from '../../../settings.json';
import { getKavelDeviceFields, getTotalMemoryBytes, type KavelDeviceFields } from '../device-facts';
import { withoutMissing } from '../without-missing';
import { errorSampling } from './sampling';

/** Where a release sends its crash reports. If the address is empty, nothing is reported. */
export const SENTRY_DSN_ANDROID: string = settings.crashReports.android;
export const SENTRY_DSN_IOS: string = settings.crashReports.ios;

/** What is sent for one error. */
export interface CrashEvent {
  level?: string;
  message?: string;
  exception?: { values: CrashException[] };
  user?: { id?: unknown } & Record<string, unknown>;
  contexts?: Record<string, Record<string, unknown>>;
  tags?: Record<string, string>;
  extra?: Record<string, unknown>;
  breadcrumbs?: unknown[];
  [name: string]: unknown;
}

export interface CrashException {
  type: string;
  value: string;
  mechanism?: Record<string, unknown>;
  stacktrace?: { frames: object[] };
}

export interface FilterResult<T> {
  drop: boolean;
  replaceEvent?: T;
}

export type EventFilter = (event: CrashEvent) => FilterResult<CrashEvent>;

/** What our own client reads of its options. */
export interface CrashClientOptions {
  dsn: string;
  environment: string;
  release: string;
  dist: string;
  beforeSend(event: CrashEvent): CrashEvent | null;
  beforeBreadcrumb(breadcrumb: Breadcrumb): Breadcrumb | null;
}

export interface SentryInitOptions extends CrashClientOptions {
  enableNative: false;
  enableNativeCrashHandling: false;
  enableNdk: false;
  enableAutoSessionTracking: false;
  enableWatchdogTerminationTracking: false;
  sendDefaultPii: false;
  tracesSampleRate: 0;
}

/** The client of the crash-report service, as far as the app knows it. */
export interface CrashReportClient {
  init(options: CrashClientOptions): void;
  getCurrentScope?(): { setTag(name: string, value: string): void };
  addBreadcrumb?(breadcrumb: Breadcrumb): void;
  captureException(error: unknown, report: ErrorReport): void;
}

export interface CrashReportSettings {
  platform: string;
  buildType: string;
  release: string;
  dist: string;
  commitSha?: string;
}

let joinId: string | undefined;

/** An id that is in every report of the run and in the host's crash context, so that the two can be found together. */
export function getCrashJoinId(): string {
  joinId ??= getUniqueID();
  return joinId;
}

/** Accepts every event: the service enforces the per-run limit. */
export const sessionRateLimit: EventFilter = () => ({ drop: false });

/** Takes tokens, signatures and the like out of an event or a breadcrumb. */
export const securityScrubbing = <T>(event: T): FilterResult<T> => ({
  drop: false,
  replaceEvent: redact(event),
});

const DEFAULT_FILTERS: readonly EventFilter[] = [sessionRateLimit, errorSampling, securityScrubbing];

/** Chains filters: each gets the previous one's result, and the first to drop the event ends the chain. */
export function buildBeforeSend(filters: readonly EventFilter[]): EventFilter {
  return (event) => {
    let current = event;
    for (const filter of filters) {
      const { drop, replaceEvent } = filter(current);
      if (drop) return { drop };
      current = replaceEvent ?? current;
    }
    return { drop: false, replaceEvent: current };
  };
}

export function buildSentryDeviceContexts(fields: KavelDeviceFields, totalMemory: number | undefined) {
  return {
    device: withoutMissing({
      manufacturer: fields.device_manufacturer,
      model: fields.device_model,
      memory_size: totalMemory,
    }),
    os: withoutMissing({ name: fields.os_name, version: fields.os_version }),
  };
}

export function buildSentryInitOptions(
  { platform, buildType, release, dist }: CrashReportSettings,
  filters = DEFAULT_FILTERS,
): SentryInitOptions {
  const filter = buildBeforeSend(filters);
  return {
    dsn: endpoints().crashReports ?? (platform === 'ios' ? SENTRY_DSN_IOS : SENTRY_DSN_ANDROID),
    environment: buildType,
    release,
    dist,
    enableNative: false,
    enableNativeCrashHandling: false,
    enableNdk: false,
    enableAutoSessionTracking: false,
    enableWatchdogTerminationTracking: false,
    sendDefaultPii: false,
    tracesSampleRate: 0,
    beforeSend({ user, ...event }) {
      const { drop, replaceEvent: kept = event } = filter(event);
      if (drop) return null;
      const { device, os } = buildSentryDeviceContexts(getKavelDeviceFields(), getTotalMemoryBytes());
      return {
        ...kept,
        contexts: {
          ...kept.contexts,
          device: { ...device, ...kept.contexts?.device },
          os: { ...os, ...kept.contexts?.os },
        },
        // Nothing else about the viewer ever leaves the app.
        ...(typeof user?.id === 'string' && { user: { id: user.id } }),
      };
    },
    beforeBreadcrumb(breadcrumb) {
      const { drop, replaceEvent = breadcrumb } = securityScrubbing(breadcrumb);
      return drop ? null : replaceEvent;
    },
  };
}

let isInitialized = false;

/**
 * Starts crash reporting, once per process. If that fails the app runs without reports, and the next call tries again.
 */
export function initSentry(client: CrashReportClient, options: CrashReportSettings): CrashReportClient {
  if (isInitialized) return client;
  try {
    client.init(buildSentryInitOptions(options));
    const scope = client.getCurrentScope?.();
    scope?.setTag('vx_platform', options.platform);
    if (options.commitSha) scope?.setTag('vx_commit_sha', options.commitSha);
    scope?.setTag('vx_crash_join_id', getCrashJoinId());
    isInitialized = true;
  } catch {}
  return client;
}

export const __testing = {
  resetInitialized() {
    isInitialized = false;
  },
  reset() {
    joinId = undefined;
  },
};
