import { useEffect } from 'react';
import type { CastState } from '#app/host';
import { hostNavigation, theatrePresentationStore } from '#app/host';
import { useControllerState } from '#app/platform';
import type { PlayerMode } from '#app/theatre-session';

interface PresentationOptions {
  playerMode: PlayerMode;
  isLive: boolean;
  isPlayerPlaying: boolean;
  isPlaybackActive: boolean;
  castState: CastState;
  channelLogin: string;
  channelName: string;
  avatarURL: string;
}

/** Keeps the host's small player informed of what the theatre shows. */
export function useTheatrePresentationContent(options: PresentationOptions): void {
  const { playerMode, isLive, isPlayerPlaying, isPlaybackActive, castState } = options;
  const { channelLogin, channelName, avatarURL } = options;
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
      channelLogin,
      channelName,
      avatarURL,
    });
  }, [mode, isLive, isPlayerPlaying, isPlaybackActive, isCasting, channelLogin, channelName, avatarURL]);
}

/** How the host shows the theatre; undefined until it reports. Re-renders on each change. */
export const useHostTheatrePresentation = (store = theatrePresentationStore) =>
  useControllerState(store, store.getSnapshot);

/** Reads the host's presentation on demand. Without `retain` it is current only while someone else listens. */
export function useHostTheatrePresentationReader(store = theatrePresentationStore, retain = true) {
  useEffect(() => {
    if (!retain) return;
    const subscription = store.retain();
    return () => subscription.remove();
  }, [store, retain]);
  return store.getSnapshot;
}
