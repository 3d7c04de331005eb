import { useInsertionEffect, useMemo } from 'react';
import { hostNavigation } from '#app/host';
import { useAppNavigation } from '#app/navigation';
import { useBackButton, useLatestRef, useLogger, useTrack } from '#app/platform';
import { recordCrashInteraction, trackTheatreUiInteraction } from '#app/telemetry';
import { useTheatreStoreApi } from '#app/theatre-session';
import type { TrackUi } from '../contracts';
import { createOpenViewerList } from './controls-actions';
import { useLeaveTheatre, useMinimizeTheatreRouting } from './leave';
import type { TheatreChannelState } from './use-theatre-channel';
import type { TheatrePlayback } from './use-theatre-playback';

interface TheatreActionsInput {
  channel: Pick<TheatreChannelState, 'channel' | 'isLive' | 'isLoading'>;
  playback: Pick<TheatrePlayback, 'playerMode'>;
  /** Whether the theatre is in the host's mini player, which handles the back button itself. */
  isDocked: boolean;
}

/** Actions on the theatre as a whole. The functions are stable. */
export function useTheatreActions(input: TheatreActionsInput) {
  const { channel, isLive, isLoading } = input.channel;
  const { playback, isDocked } = input;
  const isVideo = playback.playerMode === 'video';
  const store = useTheatreStoreApi();
  const latest = useLatestRef({
    channelLogin: channel?.login,
    navigation: useAppNavigation(),
    logger: useLogger(),
    costreamDetails: channel?.stream?.costreamDetails,
    track: useTrack(),
  });

  const leaveTheatre = useLeaveTheatre();
  const content = useMemo(
    () => ({
      isVideo,
      // A host may close what isn't live, instead of minimizing it. The viewer expects a stream that still loads to stay.
      isLive: isLive || isLoading,
      get isPlaying() {
        return store.getState().isPlaying;
      },
    }),
    [isVideo, isLive, isLoading, store],
  );
  const minimize = useMinimizeTheatreRouting(leaveTheatre, content);

  const latestMinimize = useLatestRef(minimize);
  const backButton = useBackButton();
  // The newest handler is asked first. So the theatre subscribes each time it gets large, for what has opened below it
  // meanwhile, but before the effects of its own sheets and trays.
  useInsertionEffect(() => {
    if (isDocked) return;
    const subscription = backButton.subscribe(() => {
      recordCrashInteraction('back_press');
      recordCrashInteraction('theatre_minimize');
      latestMinimize.current();
      return true;
    });
    return () => subscription.remove();
  }, [isDocked, backButton, latestMinimize]);

  return useMemo(
    () => ({
      leaveTheatre,
      minimizeTheatre: () => minimize(),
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
      pressCategory(category: string) {
        const { logger } = latest.current;
        const openCategory = () => {
          if (hostNavigation.openCategory(category)) return;
          logger.log('warn', `[Theatre] The host has no openCategory (${category}).`);
        };
        minimize({ onTransitionCompleted: openCategory });
      },
      shareChannel: () => store.getState().setShareOpen(true),
      openViewerList() {
        const { costreamDetails, track } = latest.current;
        const { setCostreamersOpen, setCommunityOpen } = store.getState();
        const trackUi: TrackUi = (interaction) => trackTheatreUiInteraction(track, interaction);
        createOpenViewerList({ costreamDetails, setCostreamersOpen, setCommunityOpen, trackUi })();
      },
      requireLogin: () => latest.current.navigation.navigate('Login'),
    }),
    [leaveTheatre, minimize, latest, store],
  );
}

export type TheatreActions = ReturnType<typeof useTheatreActions>;
