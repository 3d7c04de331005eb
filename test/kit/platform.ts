/*
 * Builds platform services that work in memory, so that tests can set flags and session values and
 * read back what was tracked or reported. `createTestPlatform` joins the parts and returns the
 * live lists of events and errors, which grow as the code under test runs.
 */
import type {
  AnalyticsEvent,
  AvailabilityRecord,
  ErrorReport,
  Logger,
  PlatformFlags,
  PlatformServices,
  PlatformSession,
} from '#app/platform';

/** An analytics client that records its calls. */
export function createRecordingAnalytics() {
  const events: AnalyticsEvent[] = [];
  const track = (event: string, properties = {}) => void events.push({ event, properties });
  return {
    events,
    track,
    // `properties` is spread last, so it can replace `page` or `location`.
    trackPageView: (page: string, location?: string, properties = {}) =>
      track('pageview', { page, location, ...properties }),
    trackPageViewWithNewPageSession: (page: string, location?: string, properties = {}) =>
      track('pageview', { page, location, ...properties }),
    rotatePageSession() {},
    getPage: () => ({ location: '', page_session_id: '' }),
    returnToPage() {},
    // Records a copy, so later changes to the record's own fields don't show in the list.
    trackAvailability: (record: AvailabilityRecord) => track('availability', { ...record }),
    trackClientError: (error: unknown, options = {}) => track('client_error', { error, ...options }),
  };
}

function createRecordingErrorReporter() {
  const reports: { error: unknown; report: ErrorReport }[] = [];
  return { reports, report: (error: unknown, report: ErrorReport) => void reports.push({ error, report }) };
}

/**
 * Returns itself for each category, so nested categories stay silent too.
 */
const silentLogger: Logger = { log() {}, withCategory: () => silentLogger };

/** Flags that answer from a plain record, when the value is of the kind asked. */
export function createTestFlags(values: Record<string, unknown> = {}): PlatformFlags {
  // A flag of another type counts as unset: '5' with a default of 0 gives 0. `typeof` is the whole
  // check, so an array passes where the default is an object.
  const read = <T>(name: string, defaultValue: T): T =>
    Object.hasOwn(values, name) && typeof values[name] === typeof defaultValue
      ? (values[name] as T)
      : defaultValue;
  return { getBoolean: read, getString: read, getNumeric: read, getInteger: read, getJSON: read };
}

interface TestPlatformOptions {
  flags?: Record<string, unknown>;
  session?: Partial<PlatformSession>;
  services?: Partial<PlatformServices>;
}

/** Platform services that record what reaches them. */
export function createTestPlatform({ flags, session, services }: TestPlatformOptions = {}) {
  const analytics = createRecordingAnalytics();
  const errorReporter = createRecordingErrorReporter();
  const platform: PlatformServices = {
    flags: createTestFlags(flags),
    analytics,
    errorReporter,
    logger: silentLogger,
    latency: { startPageLoad() {}, reportInteractive() {}, mark() {} },
    session: {
      isLoggedIn: false,
      deviceId: '0123456789abcdef',
      appSessionId: 'fedcba9876543210',
      ...session,
    },
    ...services,
  };
  // These lists belong to the recorders made above. If `services` brings its own analytics or
  // error reporter, they stay empty.
  return { platform, events: analytics.events, errors: errorReporter.reports };
}
