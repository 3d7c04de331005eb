import { type RefObject, useEffect } from 'react';
import { type FeedDeepLink, hostNavigation, subscribeFeedDeepLink } from '#app/host';
import { noop, useLatestRef } from '#app/platform';

/**
 * The host's answer about the link that opened the feed's screen, until a feed has followed that link. The screen keeps it,
 * because each viewer has a feed of their own. A new screen asks anew.
 */
export type OpeningLink = RefObject<Promise<FeedDeepLink | undefined> | undefined>;

/** Hands over the host's feed links, including one that arrived before the feed was mounted. */
export function useFeedDeepLink(openingLink: OpeningLink, onLink: (link: FeedDeepLink) => void): void {
  const latest = useLatestRef(onLink);
  useEffect(() => {
    let isMounted = true;
    const subscription = subscribeFeedDeepLink((link) => latest.current(link));
    openingLink.current ??= hostNavigation.getPendingFeedDeepLink();
    openingLink.current.then((link) => {
      if (!link || !isMounted) return;
      openingLink.current = Promise.resolve(undefined);
      latest.current(link);
    }, noop);
    return () => {
      isMounted = false;
      subscription.remove();
    };
  }, [openingLink, latest]);
}
