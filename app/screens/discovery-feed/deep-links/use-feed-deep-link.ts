import { useEffect } from 'react';
import { type FeedDeepLink, hostNavigation, subscribeFeedDeepLink } from '#app/host';
import { noop, useLatestRef } from '#app/platform';

/** Hands over the host's feed links, including one that arrived before the feed was mounted. */
export function useFeedDeepLink(onLink: (link: FeedDeepLink) => void): void {
  const latest = useLatestRef(onLink);
  useEffect(() => {
    let isMounted = true;
    const subscription = subscribeFeedDeepLink((link) => latest.current(link));
    hostNavigation.getPendingFeedDeepLink().then((link) => {
      if (link && isMounted) latest.current(link);
    }, noop);
    return () => {
      isMounted = false;
      subscription.remove();
    };
  }, [latest]);
}
