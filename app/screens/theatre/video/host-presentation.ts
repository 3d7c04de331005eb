import { useEffect } from 'react';
import { hostNavigation } from '#app/host';
import type { CastState } from '#app/player';
import type { PlayerMode } from '#app/theatre-session';

interface PresentationOptions {
  playerMode: PlayerMode;
  isLive: boolean;
  isPlayerPlaying: boolean;
  isPlaybackActive: boolean;
  castState: CastState;
  channelName: string;
  avatarURL: string;
}

/** Keeps the host's small player informed of what the theatre shows. */
export function useTheatrePresentationContent(options: PresentationOptions): void {
  const { playerMode, isLive, isPlayerPlaying, isPlaybackActive, castState, channelName, avatarURL } =
    options;
  const isCasting = castState !== 'noDevicesAvailable' && castState !== 'notConnected';
  // Hosts know only three modes; casting is reported in a separate field.
  const mode = playerMode === 'casting' ? 'video' : playerMode;
  useEffect(() => {
    hostNavigation.setTheatrePresentationContent({
      mode,
      isLive,
      isPlaying: isPlayerPlaying,
      isPlaybackActive,
      isCasting,
      channelName,
      avatarURL,
    });
  }, [mode, isLive, isPlayerPlaying, isPlaybackActive, isCasting, channelName, avatarURL]);
}
