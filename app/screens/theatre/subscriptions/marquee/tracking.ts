import { useEffect, useState } from 'react';
import { usePlatformOrNull } from '#app/platform';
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
  const analytics = usePlatformOrNull()?.analytics;
  const [reported] = useState(() => new Set<string>());
  const name = pageNames[currentPage];
  useEffect(() => {
    if (!analytics || !channelId || !commerceSessionId || !name || reported.has(name)) return;
    reported.add(name);
    analytics.track('mobile_commerce_marquee_interactions', {
      action: 'impression',
      channel_id: channelId,
      commerce_session_id: commerceSessionId,
      item_position: currentPage,
      marquee_page_name: name,
      chat_mode: chatMode,
      player_size_mode: 'unknown',
    });
  }, [analytics, channelId, commerceSessionId, chatMode, currentPage, name, reported]);
}
