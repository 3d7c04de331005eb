import {
  type AnalyticsClient,
  type AnalyticsEvent,
  type AnalyticsProperties,
  clock,
  getUniqueID,
  getViewerHasNimbo,
  LOG_KAVEL,
  type Logger,
  lifecycle,
  type PlatformSession,
  redact,
  setViewerIdentity,
  type TimerHandle,
  type ViewerIdentity,
} from '#app/platform';
import { mintBenchmarkSessionId } from '../latency/benchmark-session';
import { rootLogger } from '../logger';
import { captureKavelEvent, isKavelCaptureEnabled } from './capture';
import { createEnvelope, type EnvelopeOptions } from './envelope';
import { resolveViewerIdentity } from './identity';
import { createUpload, type UploadOptions } from './upload';

const DEFAULT_BATCH_SIZE = 30;
/** The most events to queue. Without a network the oldest are dropped, because the newest are worth more. */
const MAX_QUEUED = 5_000;
/** How long a full batch waits. A tap tracks dozens of events while the phone is busiest, and packing takes a few frames. */
const UPLOAD_WAIT_MS = 2000;
/**
 * The most uploads at a time. They go to the same address as GraphQL, and Android runs five requests to one, even if all are
 * lost. So a full batch waits for the upload before it: only a flush sends another, as when the app leaves the foreground.
 */
const MAX_UPLOADS = 4;

/** Events that carry the ids of the benchmark's session and server. A page view carries only the session's. */
const BENCHMARK_EVENTS: ReadonlySet<string> = new Set([
  'benchmark_component_initializing',
  'benchmark_component_interactive',
  'benchmark_complete_transition',
  'benchmark_custom_event',
  'benchmark_api_query',
]);
const BENCHMARK_SESSION_EVENTS: ReadonlySet<string> = new Set(['pageview']);

/** Events that wait for the first page view: experiments are assigned earlier, but counted by where the viewer was. */
const HELD_UNTIL_PAGEVIEW: ReadonlySet<string> = new Set(['eppo_experiment_branch']);

const NO_EVENTS: ReadonlySet<string> = new Set();

export interface AnalyticsClientOptions
  extends Omit<EnvelopeOptions, 'platform'>,
    Omit<UploadOptions, 'deviceId' | 'request'> {
  /** Returns the session's facts. Called for every event. */
  getSession(): PlatformSession;
  platform?: string;
  request?: UploadOptions['request'];
  batchSize?: number;
  /** Whether every event is uploaded at once, so that a developer sees it arrive. */
  shouldFlushImmediately?(): boolean;
  logger?: Logger;
  benchmarkSessionId?: string;
  benchmarkServerId?: string;
  /** Events that carry the platform and their own properties, and nothing else. */
  bareEvents?: ReadonlySet<string>;
}

interface QueuedEvent {
  event: string;
  /** When the event was tracked, in epoch milliseconds. */
  time: number;
  /** The common fields; missing for a bare event. */
  envelope?: AnalyticsProperties;
  properties: AnalyticsProperties;
  /** True if the viewer was signed in, but not known yet. */
  awaitingIdentity: boolean;
}

export interface KavelClient extends AnalyticsClient {
  rotatePageSession(): void;
  flush(): void;
  /**
   * Call on sign-in, sign-out or an account switch: queued events stay with the previous viewer. `before` names that viewer,
   * if the service has.
   */
  changeViewer(before?: ViewerIdentity): void;
}

/** Queues events and uploads them in batches. Tracking itself only snapshots the current state. */
export function createAnalyticsClient(options: AnalyticsClientOptions): KavelClient {
  const {
    getSession,
    platform = 'android',
    batchSize = DEFAULT_BATCH_SIZE,
    shouldFlushImmediately,
    logger = rootLogger.withCategory('analytics'),
    benchmarkSessionId = mintBenchmarkSessionId(),
    benchmarkServerId,
    bareEvents = NO_EVENTS,
    // Looked up at each call: tests and developer tools replace it.
    request = (url, init) => fetch(url, init),
  } = options;
  const envelopeOf = createEnvelope({ ...options, platform });
  const upload = createUpload({ ...options, request });

  let queue: QueuedEvent[] = [];
  let held: Pick<QueuedEvent, 'event' | 'time' | 'properties'>[] | null = [];
  let pageSessionId = getUniqueID();
  let location = '';
  let timer: TimerHandle | null = null;
  let uploads = 0;

  function benchmarkFields(event: string, time: number): AnalyticsProperties | undefined {
    if (BENCHMARK_EVENTS.has(event)) {
      return {
        benchmark_session_id: benchmarkSessionId,
        benchmark_server_id: benchmarkServerId,
        client_time_millis: time,
      };
    }
    return BENCHMARK_SESSION_EVENTS.has(event) ? { benchmark_session_id: benchmarkSessionId } : undefined;
  }

  function toRecord({ event, time, envelope, properties }: QueuedEvent): AnalyticsProperties {
    if (!envelope) return { platform, ...properties };
    const seconds = Math.round(time / 1000);
    return {
      ...envelope,
      client_time: seconds,
      batch_time: seconds,
      ...benchmarkFields(event, time),
      ...properties,
    };
  }

  /** Fills in the viewer of events that were tracked before the identity was known. `viewer` has what came with it. */
  function settleIdentity(
    entries: readonly QueuedEvent[],
    { userId, login }: ViewerIdentity,
    viewer?: AnalyticsProperties,
  ): void {
    if (!userId || !login) return;
    for (const entry of entries) {
      const { awaitingIdentity, envelope, properties } = entry;
      const isOfOther = envelope?.user_id && envelope.user_id !== userId;
      if (!awaitingIdentity || isOfOther) continue;
      entry.properties = {
        ...viewer,
        ...properties,
        user_id: properties.user_id || userId,
        login: properties.login || login,
      };
    }
  }

  /**
   * Uploads a full batch after a moment. In the background, where the phone holds timers and may end the app,
   * everything leaves at the end of this turn: screens track that the viewer has left in their effects.
   */
  function uploadIfDue(): void {
    if (shouldFlushImmediately?.()) flush();
    else if (lifecycle().getState() === 'background') queueMicrotask(flush);
    else if (queue.length >= batchSize && uploads === 0) timer ??= clock().setTimeout(flush, UPLOAD_WAIT_MS);
  }

  function enqueue(event: string, properties: AnalyticsProperties, time = clock().now()): void {
    const session = getSession();
    const identity = resolveViewerIdentity(session);
    const isBare = bareEvents.has(event);
    const entry: QueuedEvent = {
      event,
      time,
      envelope: isBare ? undefined : envelopeOf({ session, identity, pageSessionId, location }),
      // Copied: the caller may mutate its object later.
      properties: { ...properties },
      awaitingIdentity: !isBare && !identity.resolved,
    };
    queue.push(entry);
    if (queue.length > MAX_QUEUED) {
      const dropped = queue.splice(0, MAX_QUEUED / 10).length;
      logger.log('warn', 'kavel queue full', { count: dropped });
    }
    if (LOG_KAVEL) logger.log('debug', event, toRecord(entry));
    if (isKavelCaptureEnabled()) captureKavelEvent({ name: event, properties: toRecord(entry) });
    uploadIfDue();
  }

  function flushPendingUntilPageview(): void {
    const events = held ?? [];
    held = null;
    for (const { event, properties, time } of events) enqueue(event, properties, time);
  }

  async function send(events: readonly AnalyticsEvent[]): Promise<void> {
    const count = events.length;
    let sent: Promise<void>;
    try {
      sent = upload(events);
    } catch (err) {
      return logger.log('error', 'failed to encode kavel batch', { err, count });
    }
    uploads += 1;
    try {
      await sent;
    } catch (err) {
      logger.log('warn', 'kavel send failed', { err, count });
    }
    uploads -= 1;
    uploadIfDue();
  }

  function flush(): void {
    if (timer !== null) clock().clearTimeout(timer);
    timer = null;
    flushPendingUntilPageview();
    // A batch that is sent without a network would be lost.
    if (queue.length === 0 || uploads >= MAX_UPLOADS || options.getNetworkType?.() === 'none') return;
    const batch = queue;
    queue = [];
    const hasNimbo = getViewerHasNimbo();
    settleIdentity(batch, resolveViewerIdentity(getSession()), { nimbo: hasNimbo, is_nimbo: hasNimbo });
    void send(batch.map((entry) => ({ event: entry.event, properties: toRecord(entry) })));
  }

  function track(event: string, properties: AnalyticsProperties = {}): void {
    if (held && HELD_UNTIL_PAGEVIEW.has(event)) {
      held.push({ event, properties: { ...properties }, time: clock().now() });
    } else {
      enqueue(event, properties);
    }
  }

  const rotatePageSession = () => {
    pageSessionId = getUniqueID();
  };

  function trackPageView(pageName: string, pageLocation = '', properties: AnalyticsProperties = {}): void {
    location = pageLocation;
    if (held) flushPendingUntilPageview();
    enqueue('pageview', { page_component_name: pageName, ...properties });
  }

  return {
    track,
    trackPageView,
    trackPageViewWithNewPageSession(...view) {
      rotatePageSession();
      trackPageView(...view);
    },
    rotatePageSession,
    getPage: () => ({ location, page_session_id: pageSessionId }),
    returnToPage(page) {
      location = page.location;
      pageSessionId = page.page_session_id;
    },
    trackAvailability: (record) => track('feature_availability', { ...record }),
    trackClientError(error, { isExpected = false, isFatal = false } = {}) {
      const { name, message, stack } = error instanceof Error ? error : new Error(String(error));
      track('client_error', {
        error_name: name,
        error_message: redact(message),
        error_stack: redact(stack),
        is_expected: isExpected,
        is_fatal: isFatal,
      });
    },
    flush,
    changeViewer(before = {}) {
      // The session may already be the next viewer's, so the events of an unnamed viewer stay anonymous.
      settleIdentity(queue, before);
      for (const entry of queue) entry.awaitingIdentity = false;
      setViewerIdentity({});
      flush();
    },
  };
}
