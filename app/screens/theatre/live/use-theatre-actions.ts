import { useEffect, useMemo } from 'react';
import { hostNavigation } from '#app/host';
import { useAppNavigation } from '#app/navigation';
import { backButton, useLatestRef, useLogger } from '#app/platform';
import { recordCrashInteraction } from '#app/telemetry';
import { useTheatreStoreApi } from '#app/theatre-session';
import { useLeaveTheatre, useMinimizeTheatreRouting } from '../video';
import { useShareChannel } from './use-share-channel';
import type { TheatreChannelState } from './use-theatre-channel';
import type { TheatrePlayback } from './use-theatre-playback';

interface TheatreActionsInput {
  channel: Pick<TheatreChannelState, 'channel' | 'isLive'>;
  playback: Pick<TheatrePlayback, 'playerMode' | 'compactPlayer'>;
}

/** Actions on the theatre as a whole. The functions are stable. */
export function useTheatreActions({ channel: { channel, isLive }, playback }: TheatreActionsInput) {
  const { isDocked } = playback.compactPlayer;
  const isVideo = playback.playerMode === 'video';
  const store = useTheatreStoreApi();
  const share = useShareChannel();
  const latest = useLatestRef({
    channelLogin: channel?.login,
    navigation: useAppNavigation(),
    logger: useLogger(),
    share,
  });

  const leaveTheatre = useLeaveTheatre();
  const content = useMemo(
    () => ({
      isVideo,
      isLive,
      get isPlaying() {
        return store.getState().isPlaying;
      },
    }),
    [isVideo, isLive, store],
  );
  const minimize = useMinimizeTheatreRouting(leaveTheatre, content);

  useEffect(() => {
    if (isDocked) return;
    // Sheets and menus subscribe later, when they open, so they handle the press first.
    const subscription = backButton().subscribe(() => {
      recordCrashInteraction('back_press');
      recordCrashInteraction('theatre_minimize');
      minimize();
      return true;
    });
    return () => subscription.remove();
  }, [isDocked, minimize]);

  return useMemo(
    () => ({
      leaveTheatre,
      minimizeTheatre: () => void minimize(),
      pressChannel() {
        const { channelLogin, logger } = latest.current;
        if (!channelLogin) return;
        const openProfile = () => {
          if (hostNavigation.openChannelProfile(channelLogin)) return;
          const message = `[Theatre] Channel tapped (${channelLogin}) but no host profile route is available.`;
          logger.log('warn', message);
        };
        minimize({ onTransitionCompleted: openProfile });
      },
      shareChannel() {
        const { channelLogin, share } = latest.current;
        if (channelLogin) share(channelLogin);
      },
      requireLogin: () => latest.current.navigation.navigate('Login'),
    }),
    [leaveTheatre, minimize, latest],
  );
}

export type TheatreActions = ReturnType<typeof useTheatreActions>;
