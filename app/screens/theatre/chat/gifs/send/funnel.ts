import { useMemo, useState } from 'react';
import { newGuid, useLatestRef, useTrack } from '#app/platform';
import type { GifTabContents } from '../../room';

const LOWEST_GIF_TIER = 2000;

type Properties = Record<string, string | number | boolean | null>;

export interface GifPickerFunnel {
  getSessionID(): string;
  trackKeyboardViewed(contents: GifTabContents): void;
  trackClickthrough(gifId: string, searchText: string): void;
  trackCooldown(gifId: string, seconds: number): void;
  trackSendAttempt(properties: Properties): void;
}

/** The GIF picker's events, tied together by one id for each mount. */
export function useGifPickerFunnel(
  channelId: string | undefined,
  isSubscribed: boolean,
  tier: string | null,
): GifPickerFunnel {
  const track = useTrack();
  const [sessionId] = useState(newGuid);
  const subscription = useLatestRef({ isSubscribed, tier });
  return useMemo(() => {
    function report(event: string, properties: Properties): void {
      if (channelId) track(event, { channel_id: channelId, gif_picker_sid: sessionId, ...properties });
    }
    return {
      getSessionID: () => sessionId,
      trackKeyboardViewed(contents) {
        const { isSubscribed, tier } = subscription.current;
        report('viewed_gif_keyboard', {
          gif_keyboard_contents: contents,
          is_subscribed: isSubscribed,
          can_subscribe: !(Number(tier) >= LOWEST_GIF_TIER),
          ...(tier && { is_subscribed_tier: tier }),
        });
      },
      trackClickthrough(gifId, searchText) {
        const text = searchText.trim();
        report('gif_picker_clickthrough', { gif_id: gifId, ...(text && { gif_search_text: text }) });
      },
      trackCooldown: (gifId, seconds) =>
        report('gif_chat_cooldown', {
          gif_id: gifId,
          gif_cooldown_remaining_ms: Math.max(0, Math.trunc(seconds)) * 1000,
          gif_cooldown_type: 'per_viewer',
        }),
      trackSendAttempt: (properties) => report('gif_send_attempt', properties),
    };
  }, [track, channelId, sessionId, subscription]);
}
