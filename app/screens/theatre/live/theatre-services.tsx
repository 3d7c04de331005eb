import { memo, type RefObject, useEffect } from 'react';
import type { AppRoutes } from '../../../navigation';
import { castController } from '../../../player';
import { useViewCount } from '../../../pubsub';
import { usePipAutoPopoutPreference } from '../../../settings';
import { type CorvaleEligibility, useTheatreAvatarPrefetch, useTheatreSurfaceLifecycle } from '../entry';
import type { TheatreArrangement } from '../layout';
import { usePostPurchaseSubscriptionRefresh, useTheatreSelector, useTheatreStoreApi } from '../session';
import {
  type TheatrePlayerHandle,
  useArmOsPipWhileDocked,
  useReclaimPipLeaseOnExpand,
  useTheatrePresentationContent,
} from '../video';
import type { TheatreFacts } from './theatre-facts';
import { useLiveRecheck } from './use-live-recheck';
import { useTheatreAnalytics } from './use-theatre-analytics';

export interface TheatreServicesProps extends Pick<TheatreFacts, 'channel' | 'playback'> {
  route: AppRoutes['Theatre'];
  eligibility: CorvaleEligibility;
  playerRef: RefObject<TheatrePlayerHandle | null>;
  /** Asked now and then: what the viewer does with the controls is nothing to them. */
  layoutRef: RefObject<TheatreArrangement>;
}

/** What a theatre does without being seen. */
export const TheatreServices = memo(function TheatreServices(props: TheatreServicesProps) {
  const { channel, playback } = props;
  const store = useTheatreStoreApi();
  useTheatreSurfaceLifecycle({ onFullScreenChange: store.getState().setTheatreFullScreen });
  useTheatreAvatarPrefetch(channel.login);
  usePostPurchaseSubscriptionRefresh();
  useLiveRecheck(channel, playback.restart);
  useTheatreAnalytics(props);
  return (
    <>
      <ViewCountService channelId={channel.channelId} />
      <SmallPlayerService {...props} />
    </>
  );
});

/** A component of its own: a new count draws only those who show it. */
function ViewCountService({ channelId }: { channelId: string | undefined }): null {
  const store = useTheatreStoreApi();
  const viewCount = useViewCount(channelId);
  useEffect(() => store.getState().setViewCount(viewCount), [store, viewCount]);
  return null;
}

/** Keeps the host's and the system's small windows ready for when the viewer wants one. */
function SmallPlayerService({ channel, playback, playerRef }: TheatreServicesProps): null {
  const { compactPlayer, playerMode } = playback;
  const { isLive, displayName, face } = channel;
  const isPlayerPlaying = useTheatreSelector((state) => state.playbackState === 'playing');
  const isPlaybackActive = useTheatreSelector((state) => state.isPlaybackActive);
  const { enabled: opensByItself } = usePipAutoPopoutPreference();
  const canOpen = opensByItself && isLive && playerMode === 'video' && isPlaybackActive;
  const reassert = () => playerRef.current?.reassert();
  useReclaimPipLeaseOnExpand({
    isCompactPlayer: compactPlayer.isCompact,
    canWarmOsPip: canOpen,
    reassert,
  });
  useArmOsPipWhileDocked({
    isTheatreDocked: compactPlayer.isDocked,
    canPrime: canOpen,
    isPipActive: compactPlayer.isPictureInPicture,
    reassert,
  });
  useTheatrePresentationContent({
    playerMode,
    isLive,
    isPlayerPlaying,
    isPlaybackActive,
    castState: castController.getState(),
    channelName: displayName,
    avatarURL: face?.profileImageURL ?? '',
  });
  return null;
}
