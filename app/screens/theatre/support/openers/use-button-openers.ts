import { useMemo } from 'react';
import { MobileCommerceSource } from '#app/telemetry';
import { useTheatreGift, useTheatreSubscribe } from '#app/theatre-session';

/** The openers of the channel's subscribe and gift buttons, which start a commerce session and pass its id. */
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
