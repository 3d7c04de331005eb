export type AnalyticsProperties = Record<string, unknown>;

/** One analytics event as it is queued; the common envelope is added by the client. */
export interface AnalyticsEvent {
  event: string;
  properties: AnalyticsProperties;
}

export interface AvailabilityRecord {
  name: string;
  category?: string;
  is_available: boolean;
  feature?: string;
  reason?: string;
}

export interface ClientErrorOptions {
  isExpected?: boolean;
  isFatal?: boolean;
}

/** Where an event took place, in the properties that every event has. */
export type AnalyticsPage = Record<'location' | 'page_session_id', string>;

/** The analytics client, one per run. Its methods return nothing and never throw. */
export interface AnalyticsClient {
  track(event: string, properties?: AnalyticsProperties): void;
  trackPageView(pageName: string, location?: string, properties?: AnalyticsProperties): void;
  trackPageViewWithNewPageSession(
    pageName: string,
    location?: string,
    properties?: AnalyticsProperties,
  ): void;
  /** Starts a new page session; missing in clients without page sessions. */
  rotatePageSession?(): void;
  /**
   * The page that events are located on now. Add it to the properties of an event that ends something: the viewer may
   * have left the page by then.
   */
  getPage(): AnalyticsPage;
  /** Locates the events that follow on a page that the viewer is back on, without a page view. See `usePageLocation`. */
  returnToPage(page: AnalyticsPage): void;
  /** Uploads everything queued now. */
  flush?(): void;
  trackAvailability(record: AvailabilityRecord): void;
  trackClientError(error: unknown, options?: ClientErrorOptions): void;
}
