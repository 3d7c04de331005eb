import { useMemo } from 'react';
import { MobileCommerceSource } from '#app/telemetry';
import { useTheatreGift, useTheatreSubscribe } from '#app/theatre-session';

/** The targets of the channel's own subscribe and gift buttons, which start their session before they call one. */
export function useSupportButtonOpeners() {
  const { openSubscribePanel } = useTheatreSubscribe();
  const { openCommunityGift } = useTheatreGift();
  return useMemo(
    () => ({
      onOpenSubscribe: (sessionId: string) => openSubscribePanel(sessionId, MobileCommerceSource.ChatHeader),
      onOpenGift: (sessionId: string) => openCommunityGift(MobileCommerceSource.ChatHeader, sessionId),
    }),
    [openSubscribePanel, openCommunityGift],
  );
}
