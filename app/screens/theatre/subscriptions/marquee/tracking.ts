/*
 * Sends an analytics event when a marquee page is shown, and remembers the reported page names for
 * as long as the component is mounted.
 */
import { useEffect, useState } from 'react';
import { useTrack } from '#app/platform';
import type { MobileCommerceChatMode } from '#app/telemetry';

export interface MarqueeSession {
  channelId: string | undefined;
  commerceSessionId: string | undefined;
  chatMode?: MobileCommerceChatMode;
}

/** Reports an impression of each page once per mount. */
export function useMarqueeTracking({
  currentPage,
  pageNames,
  channelId,
  commerceSessionId,
  chatMode,
}: MarqueeSession & { currentPage: number; pageNames: readonly string[] }): void {
  const track = useTrack();
  // A set that is changed in place, since recording a name needs no new render.
  const [reported] = useState(() => new Set<string>());
  const name = pageNames[currentPage];
  useEffect(() => {
    // While an ID is missing the page isn't marked as reported, so its impression goes out once
    // the ID arrives. An index outside the list has no name and reports nothing.
    if (!channelId || !commerceSessionId || !name || reported.has(name)) return;
    // Names alone are remembered, so a later change of channel or session doesn't report the same
    // page again.
    reported.add(name);
    track('mobile_commerce_marquee_interactions', {
      action: 'impression',
      channel_id: channelId,
      commerce_session_id: commerceSessionId,
      item_position: currentPage,
      marquee_page_name: name,
      chat_mode: chatMode,
      player_size_mode: 'unknown',
    });
  }, [track, channelId, commerceSessionId, chatMode, currentPage, name, reported]);
}
