import { useCallback, useLayoutEffect, useMemo, useReducer, useRef } from 'react';
import { useKeyedState } from '#app/platform';
import { useIsCasting } from '#app/player';
import { playerModePreference } from '#app/settings';
import { useStorage } from '#app/storage';
import { type PlayerMode, useTheatreStoreApi } from '#app/theatre-session';
import { useRestart } from './use-restart';
import type { TheatreChannelState } from './use-theatre-channel';

/** The player's commands for the rest of the theatre. */
export interface TheatrePlayerHandle {
  /** Reclaims the host's single shared player for this theatre. */
  reassert(): void;
  selectQuality(option: { value: string }): void;
}

/** How and where the channel's stream plays. */
export function useTheatrePlayback({
  login,
  streamId,
  channel,
}: Pick<TheatreChannelState, 'login' | 'streamId' | 'channel'>) {
  const isCasting = useIsCasting();
  const { value: preference, setValue: setPreference } = useStorage(playerModePreference);
  const isParticipatingDJ = channel?.roles?.isParticipatingDJ === true;
  // Audio-only may have been chosen on another channel; a DJ channel doesn't allow it.
  const chosenMode =
    (isParticipatingDJ && preference.live === 'audio-only' ? null : preference.live) ?? 'video';
  const playerMode: PlayerMode = isCasting ? 'casting' : chosenMode;

  /**
   * The id of the broadcast that has played here. Empty until the service names it, which means the current
   * one.
   */
  const [played, setPlayed] = useKeyedState<string | null>(login, null);
  const hasPlayed = played !== null && (!streamId || !played || played === streamId);
  const onPlaybackStarted = useCallback(() => setPlayed(streamId ?? ''), [setPlayed, streamId]);
  const store = useTheatreStoreApi();
  // A new broadcast can play before the service names it. Without a picture, it would then pass for one that still loads.
  useLayoutEffect(() => {
    if (streamId && store.getState().playbackState === 'playing') onPlaybackStarted();
  }, [store, streamId, onPlaybackStarted]);

  const playerRef = useRef<TheatrePlayerHandle>(null);
  const { attempt, restart } = useRestart();
  const [tokenRefreshes, refreshToken] = useReducer((count: number) => count + 1, 0);

  const setMode = useCallback(
    (mode: 'audio-only' | 'chat-only', isOn: boolean) =>
      setPreference({ ...preference, live: isOn ? mode : 'video' }),
    [preference, setPreference],
  );
  const onAudioOnlyChange = useCallback((isOn: boolean) => setMode('audio-only', isOn), [setMode]);
  const onChatOnlyChange = useCallback((isOn: boolean) => setMode('chat-only', isOn), [setMode]);

  return useMemo(
    () => ({
      playerRef,
      playerMode,
      isAudioOnly: chosenMode === 'audio-only',
      isChatOnly: chosenMode === 'chat-only',
      /** Whether this is a DJ channel, whose licences allow neither audio-only nor background playback. */
      isParticipatingDJ,
      onAudioOnlyChange,
      onChatOnlyChange,
      hasPlayed,
      onPlaybackStarted,
      attempt,
      restart,
      tokenRefreshes,
      /** Fetches a new playback token for the next load, while the stream plays on. */
      refreshToken: refreshToken as () => void,
    }),
    [
      playerMode,
      chosenMode,
      isParticipatingDJ,
      onAudioOnlyChange,
      onChatOnlyChange,
      hasPlayed,
      onPlaybackStarted,
      attempt,
      restart,
      tokenRefreshes,
    ],
  );
}

export type TheatrePlayback = ReturnType<typeof useTheatrePlayback>;
