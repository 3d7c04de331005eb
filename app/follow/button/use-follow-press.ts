import { useCallback } from 'react';
import { useLatestRef, useTrack } from '#app/platform';
import { useAuthOptional } from '#app/session';
import { trackTheatreUiInteraction } from '#app/telemetry';
import { useFollowChannelAction } from './channel-follow';
import { type FollowEventFacts, useTrackFollow } from './events';

const VIDEO_PLAYER = 'video_player';

interface FollowPress {
  events: FollowEventFacts;
  channelDisplayName: string | null | undefined;
  isPartner?: boolean;
  /** The name under which taps are tracked; null tracks none. */
  itemName: string | null;
  /** True if the control lies on the video. */
  isOnVideo: boolean;
  isSuccessShown?: boolean;
  onRequireLogin?: () => void;
}

/** The press handler of follow controls. Sends a signed-out viewer to the login. */
export function useFollowPress(press: FollowPress): () => void {
  const track = useTrack();
  const isLoggedIn = useAuthOptional()?.isLoggedIn ?? false;
  const trackFollow = useTrackFollow(press.events);
  const follow = useFollowChannelAction();
  const latest = useLatestRef(press);
  return useCallback(() => {
    const { events, itemName, isOnVideo, channelDisplayName, isSuccessShown } = latest.current;
    if (itemName !== null) {
      const subScreen = isOnVideo ? VIDEO_PLAYER : undefined;
      trackTheatreUiInteraction(track, { subScreen, itemName });
    }
    trackFollow('follow_attempt', latest.current.isPartner);
    if (!isLoggedIn) return latest.current.onRequireLogin?.();
    const { channelId } = events;
    if (!channelId) return;
    void follow({ channelId, channelDisplayName, isSuccessShown }).then(({ status }) => {
      if (status === 'followed') trackFollow('follow');
    });
  }, [track, isLoggedIn, trackFollow, follow, latest]);
}

export interface OverlayFollowOptions {
  channelId?: string | null;
  channelDisplayName?: string | null;
  isLive?: boolean;
  /** True while the overlay is in its large form. */
  isExpanded?: boolean;
  followSource?: string;
  /** The name under which taps are tracked; null tracks none. */
  uiInteractionItemName?: string | null;
  /** True if the screen itself shows that the viewer follows now. */
  isSuccessShown?: boolean;
  onRequireLogin?: () => void;
}

/** The follow action for controls over the video and in chat. */
export function useOverlayFollowAction({
  channelId,
  channelDisplayName,
  isLive = false,
  isExpanded = false,
  followSource = 'channel',
  uiInteractionItemName = 'follow_button_chat',
  isSuccessShown,
  onRequireLogin,
}: OverlayFollowOptions): () => void {
  return useFollowPress({
    events: { channelId, isLive, source: followSource },
    channelDisplayName,
    itemName: uiInteractionItemName,
    isOnVideo: !isExpanded,
    isSuccessShown,
    onRequireLogin,
  });
}
