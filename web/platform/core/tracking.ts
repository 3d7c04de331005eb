import { PUBLIC_CLIENT_ID } from '#app/graphql';
import {
  type AnalyticsEvent,
  type AnalyticsProperties,
  type AvailabilityRecord,
  clock,
  endpoints,
  getUniqueID,
} from '#app/platform';
import { createUpload } from '#app/telemetry/portable';
import { pageLogger } from './logger';
import { pageSession } from './session';
import { pageSingleton } from './singleton';

/** How long events wait to be sent together. Short, because the app can close the web view at any moment. */
const BATCH_WAIT_MS = 250;
const PLATFORM = 'mobile_web';

export interface PageviewProperties extends AnalyticsProperties {
  /** The page's tracking name. */
  location: string;
}

function createTracker() {
  const { user, deviceId, locale } = pageSession();
  const upload = createUpload({
    endpoint: endpoints().graphql,
    clientId: PUBLIC_CLIENT_ID,
    deviceId,
    // Looked up at each call: the app wraps `fetch`.
    request: (url, init) => fetch(url, init),
  });
  let queue: AnalyticsEvent[] = [];
  let pageSessionId = getUniqueID();
  let lastPageview: PageviewProperties | undefined;

  async function flush(): Promise<void> {
    const events = queue;
    queue = [];
    try {
      if (events.length > 0) await upload(events);
    } catch (error) {
      pageLogger.warn('Failed to send analytics events', { error, count: events.length });
    }
  }

  function track(event: string, properties?: AnalyticsProperties): void {
    if (queue.length === 0) clock().setTimeout(flush, BATCH_WAIT_MS);
    queue.push({
      event,
      properties: {
        client_app: 'portals',
        platform: PLATFORM,
        client_time: Math.round(clock().now() / 1000),
        device_id: deviceId,
        page_session_id: pageSessionId,
        user_id: user?.id ?? null,
        login: user?.login ?? null,
        logged_in: user !== null,
        received_language: locale,
        location: lastPageview?.location,
        // Never the query or the fragment: they can hold private values.
        path: location.pathname,
        ...properties,
      },
    });
  }

  function trackPageview(properties: PageviewProperties): void {
    if (lastPageview) pageSessionId = getUniqueID();
    lastPageview = properties;
    track('pageview', properties);
  }

  addEventListener('pagehide', flush);
  return { track, trackPageview, flush, getLastPageview: () => lastPageview };
}

const tracker = pageSingleton(createTracker, ({ flush }) => removeEventListener('pagehide', flush));

const track = (event: string, properties?: AnalyticsProperties): void => tracker().track(event, properties);

export const pageTracking = {
  track,
  __track_SSRMigrationFixme: track,
  trackAvailability: (record: AvailabilityRecord): void => track('feature_availability', { ...record }),
  trackPageview: (properties: PageviewProperties): void => tracker().trackPageview(properties),
  /** Sends the queued events now. Call it before asking the app to close the page. */
  flush: (): void => void tracker().flush(),
  getLastPageview: (): PageviewProperties | undefined => tracker().getLastPageview(),
  get firstPageviewSent(): boolean {
    return tracker().getLastPageview() !== undefined;
  },
  /** The device type, as analytics and GraphQL inputs name it. */
  getPlatform: (): string => PLATFORM,
  /** `href` is empty for a page that was opened directly. */
  getInitialReferrerURL: (): { href: string } => ({ href: document.referrer }),
};
