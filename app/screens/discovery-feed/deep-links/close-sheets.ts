import { useEffect } from 'react';
import { useCloseSheets } from '#app/components';
import { subscribeFeedDeepLink } from '#app/host';

/** Closes the feed's sheets for a link of the host, whose clip would open beneath them. A text in them is kept. */
export function CloseSheetsForLinks(): null {
  const closeSheets = useCloseSheets();
  useEffect(() => {
    const subscription = subscribeFeedDeepLink(closeSheets);
    return () => subscription.remove();
  }, [closeSheets]);
  return null;
}
