import { useCallback, useMemo, useReducer, useState } from 'react';
import { useKeyedState } from '#app/platform';
import { useIsAdPlaying, useIsCasting } from '#app/player';
import { playerModePreference } from '#app/settings';
import { useStorage } from '#app/storage';
import {
  type PlayerMode,
  useCompactPlayerFacts,
  useTheatreSelector,
  useTheatreStoreApi,
} from '#app/theatre-session';
import type { TheatreChannelState } from './use-theatre-channel';

/** How and where the channel's stream plays. */
export function useTheatrePlayback({
  login,
  streamId,
  channel,
}: Pick<TheatreChannelState, 'login' | 'streamId' | 'channel'>) {
  const compactPlayer = useCompactPlayerFacts();
  const adIsPlaying = useIsAdPlaying();
  const isCasting = useIsCasting();
  const errorReason = useTheatreSelector((state) => state.effectivePlayerErrorReason);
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
  const [attempt, setAttempt] = useState(0);
  /** Reloads the stream, whatever stopped it. */
  const restart = useCallback(() => {
    store.getState().setPlayerError(null);
    setAttempt((count) => count + 1);
  }, [store]);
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
      compactPlayer,
      adIsPlaying,
      isCasting,
      playerMode,
      isAudioOnly: chosenMode === 'audio-only',
      isChatOnly: chosenMode === 'chat-only',
      onAudioOnlyChange,
      onChatOnlyChange,
      hasPlayed,
      onPlaybackStarted,
      attempt,
      restart,
      tokenRefreshes,
      refreshToken,
      errorReason,
    }),
    [
      compactPlayer,
      adIsPlaying,
      isCasting,
      playerMode,
      chosenMode,
      onAudioOnlyChange,
      onChatOnlyChange,
      hasPlayed,
      onPlaybackStarted,
      attempt,
      restart,
      tokenRefreshes,
      errorReason,
    ],
  );
}

export type TheatrePlayback = ReturnType<typeof useTheatrePlayback>;
