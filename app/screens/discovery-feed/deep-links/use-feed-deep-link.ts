import { useEffect } from 'react';
import { type FeedDeepLink, hostNavigation, subscribeFeedDeepLink } from '#app/host';
import { noop, useLatestRef } from '#app/platform';

/** The link that opened the app, until a feed has followed it. Each viewer has a feed of their own. */
let openingLink: Promise<FeedDeepLink | undefined> | undefined;

/** Hands over the host's feed links, including one that arrived before the feed was mounted. */
export function useFeedDeepLink(onLink: (link: FeedDeepLink) => void): void {
  const latest = useLatestRef(onLink);
  useEffect(() => {
    let isMounted = true;
    const subscription = subscribeFeedDeepLink((link) => latest.current(link));
    openingLink ??= hostNavigation.getPendingFeedDeepLink();
    openingLink.then((link) => {
      if (!link || !isMounted) return;
      openingLink = Promise.resolve(undefined);
      latest.current(link);
    }, noop);
    return () => {
      isMounted = false;
      subscription.remove();
    };
  }, [latest]);
}
