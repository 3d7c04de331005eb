import { useLayoutEffect, useRef } from 'react';
import { type AnalyticsProperties, usePlatformOrNull } from '#app/platform';

export interface PageViews {
  pageName: string;
  screenName: string;
  subScreen: string;
  visible: boolean;
  medium?: string;
  /** More properties for the page view. They replace computed ones of the same name. */
  properties?: AnalyticsProperties;
  /** Whether hiding the screen sends "pageview_end". A change of tab always does. */
  endsWhenHidden: boolean;
}

interface OpenPage {
  location: string;
  medium: string | undefined;
  startedAt: number;
}

/**
 * Sends a page view for each tab of a screen as it becomes visible, after ending the previous one. A layout effect, because
 * what the tab reports in its effects belongs to the new page.
 */
export function usePageViews(input: PageViews): void {
  const { pageName, screenName, subScreen, visible, medium, properties, endsWhenHidden } = input;
  const analytics = usePlatformOrNull()?.analytics;
  const open = useRef<OpenPage | null>(null);

  useLayoutEffect(() => {
    const location = `${screenName}#${subScreen}`;
    const previous = open.current;
    if (!analytics || (visible && previous?.location === location)) return;
    const now = performance.now();
    if (previous && (visible || endsWhenHidden)) {
      analytics.track('pageview_end', {
        location: previous.location,
        screen_name: screenName,
        page_duration: Math.round(now - previous.startedAt),
        ...(previous.medium && { medium: previous.medium }),
      });
    }
    open.current = visible ? { location, medium, startedAt: now } : null;
    if (!visible) return;
    analytics.trackPageViewWithNewPageSession(pageName, location, {
      screen_name: screenName,
      ...(medium && { medium }),
      ...properties,
    });
  }, [analytics, pageName, screenName, subScreen, visible, medium, properties, endsWhenHidden]);
}
