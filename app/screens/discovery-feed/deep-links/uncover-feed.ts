import { useEffect } from 'react';
import { useCloseSheets } from '#app/components';
import { subscribeFeedDeepLink } from '#app/host';
import { useAppNavigation } from '#app/navigation';
import { useLatestRef } from '#app/platform';

/**
 * Closes what covers the feed for a link of the host, whose clip would open beneath: its sheets, where a text is kept, and
 * screens such as a story. The recaps' editor stays, with the viewer's unsaved work.
 */
export function UncoverFeedForLinks(): null {
  const latest = useLatestRef({ closeSheets: useCloseSheets(), navigation: useAppNavigation() });
  useEffect(() => {
    const subscription = subscribeFeedDeepLink(() => {
      const { closeSheets, navigation } = latest.current;
      closeSheets();
      const { routes } = navigation.getState();
      if (routes.length > 1 && !routes.some(({ name }) => name === 'RecapsCuration')) navigation.popToTop();
    });
    return () => subscription.remove();
  }, [latest]);
  return null;
}
