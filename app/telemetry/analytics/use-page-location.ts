import { useLayoutEffect, useRef } from 'react';
import { type AnalyticsPage, useAnalytics } from '#app/platform';

interface LocatedPage {
  location: string;
  /** What the page is about, such as a channel. Another subject is another page, with a page session of its own. */
  subject?: string;
  /** Whether the viewer is on this page: not on one above it, nor on the one below its mini player. */
  isInFront: boolean;
}

/**
 * Locates events on a page that tracks no page view when the viewer comes back to it: the page keeps its page session. Runs
 * before the effects of everything on the page, so their events are located on it, too.
 */
export function usePageLocation({ location, subject, isInFront }: LocatedPage): void {
  const analytics = useAnalytics();
  const last = useRef<{ subject?: string; page: AnalyticsPage }>(undefined);
  useLayoutEffect(() => {
    if (!isInFront) return;
    if (!last.current || last.current.subject !== subject) {
      analytics.rotatePageSession?.();
      last.current = { subject, page: { ...analytics.getPage(), location } };
    }
    analytics.returnToPage(last.current.page);
  }, [analytics, location, subject, isInFront]);
}
