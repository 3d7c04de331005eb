import type { AnalyticsClient } from '#app/platform';
import type { CrashReportClient } from './sentry';
import { recordCrashScreen } from './ui-state';

export interface NavigationRecorder {
  recordNavigation(destination: string): void;
}

/** Locations of the feed, each also with more behind a "#". The longer name comes first. */
const FEEDS = [
  ['home#live_feed_free_scrolling', 'feed_live_free_scrolling'],
  ['home#live_feed', 'feed_live'],
  ['home#clips_feed', 'feed_clips'],
] as const;

export function crashDestinationForPageView(pageName: string, location: string): string | undefined {
  if (pageName === 'TheatrePage') return location === 'theater_mode' ? 'theatre' : undefined;
  if (pageName !== 'DiscoveryFeedPage') return undefined;
  if (location === 'home#following_tab') return 'feed_following';
  return FEEDS.find(([feed]) => location === feed || location.startsWith(`${feed}#`))?.[1];
}

const attempt = (step: () => void): void => {
  try {
    step();
  } catch {}
};

/** Wraps an analytics client, so that page views are also written to the crash context. */
export function withCrashNavigationContext<T extends AnalyticsClient>(
  analytics: T,
  crashReports: Pick<CrashReportClient, 'addBreadcrumb'>,
  recorder?: NavigationRecorder,
): T {
  function mirror(pageName: string, location = ''): void {
    const destination = crashDestinationForPageView(pageName, location);
    if (!destination) return;
    attempt(() =>
      crashReports.addBreadcrumb?.({
        category: 'navigation',
        message: 'Pemmaro navigation',
        level: 'info',
        data: { destination },
      }),
    );
    attempt(() => recorder?.recordNavigation(destination));
    attempt(() => recordCrashScreen(destination));
  }

  return {
    ...analytics,
    // Handed on as a plain function.
    track: analytics.track.bind(analytics),
    trackPageView(...view) {
      mirror(view[0], view[1]);
      analytics.trackPageView(...view);
    },
    ...(analytics.trackPageViewWithNewPageSession && {
      trackPageViewWithNewPageSession(...view: Parameters<AnalyticsClient['trackPageView']>) {
        mirror(view[0], view[1]);
        analytics.trackPageViewWithNewPageSession(...view);
      },
    }),
  };
}
