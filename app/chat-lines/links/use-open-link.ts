import { useCallback } from 'react';
import { lazyComponent, useOpenSheet } from '#app/components';
import { useLatestRef } from '#app/platform';
import { openChatLinkTarget, useLinkNeedsConfirmation } from './links';

/** Loads with the first question: reading an address as a browser does takes much code. */
const LinkConfirmationDialog = lazyComponent(
  async () => (await import('./link-confirmation')).LinkConfirmationDialog,
);

/** Returns a stable function that opens a link from chat, or asks the viewer first. */
export function useOpenLink(): (url: string) => void {
  const needsConfirmation = useLatestRef(useLinkNeedsConfirmation());
  const openSheet = useOpenSheet();
  return useCallback(
    (url) => {
      if (needsConfirmation.current(url, false)) openSheet(LinkConfirmationDialog, url, { url });
      else openChatLinkTarget(url);
    },
    [needsConfirmation, openSheet],
  );
}
