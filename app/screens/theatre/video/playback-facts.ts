import { useEffect, useLayoutEffect } from 'react';
import { audioOnlyMode, chatOnlyMode } from '#app/host';
import {
  type PlayerMode,
  useCompactPlayerFacts,
  useTheatreSelector,
  useTheatreStoreApi,
} from '#app/theatre-session';

const OFFLINE = { reason: 'offline' };

interface PlaybackFacts {
  /** Whether the stream is meant to play. */
  isActive: boolean;
  isChannelPending: boolean;
  isLive: boolean;
  hasPlayed: boolean;
  adIsPlaying: boolean;
  /** Whether the service has no stream to open. */
  isOffline: boolean;
  playerMode: PlayerMode;
}

/** Publishes the playback state to the theatre's store and the host. */
export function usePlaybackFacts(facts: PlaybackFacts): void {
  const { isActive, isChannelPending, isLive, adIsPlaying, isOffline, playerMode } = facts;
  const store = useTheatreStoreApi();
  const { isCompact } = useCompactPlayerFacts();
  // A reloaded stream shows the loading state again.
  const hasPlayed = useTheatreSelector((state) => state.playbackState !== 'loading') && facts.hasPlayed;

  useEffect(() => store.getState().setIsPlaybackActive(isActive), [store, isActive]);
  useEffect(
    () =>
      store.getState().setVideoLoadingContext({
        channelDataPending: isChannelPending,
        isLive,
        hasPlayed,
        isDockedOrFloating: isCompact,
        adIsPlaying,
      }),
    [store, isChannelPending, isLive, hasPlayed, isCompact, adIsPlaying],
  );
  useEffect(() => {
    if (!isOffline) return;
    store.getState().setPlayerError(OFFLINE);
    return () => {
      if (store.getState().playerError === OFFLINE) store.getState().setPlayerError(null);
    };
  }, [store, isOffline]);
  useEffect(() => {
    chatOnlyMode.setEnabled(playerMode === 'chat-only');
    audioOnlyMode.setEnabled(playerMode === 'audio-only');
  }, [playerMode]);
  // In a layout effect: the viewer would see for a moment that the broadcast is over before its archive is back.
  useLayoutEffect(() => {
    const theatre = store.getState();
    if (playerMode !== 'chat-only') return theatre.resumeDvrContent();
    // Chat without video is live. After the broadcast's end, the archive is all there is to come back to.
    if (isLive) theatre.setDvrContent(null);
    else theatre.keepDvrContent();
  }, [store, playerMode, isLive]);
}
