import { type RefObject, useEffect, useLayoutEffect } from 'react';
import { audioOnlyRendition, backgroundSound } from '#app/host';
import { joinSubscriptions, lifecycle, noop, type ReportError } from '#app/platform';
import {
  areViewsHeld,
  castController,
  isAirPlaySession,
  isBlockingPlayerError,
  type PlaybackError,
  type PlaybackState,
  type PlayerAPI,
  pictureInPicture,
  type VideoPlayerProps,
} from '#app/player';
import type { TheatreStore } from '#app/theatre-session';
import { createPlaybackCommands } from './playback-commands';
import { reasonOfPlaybackError, reportPlaybackError } from './player-errors';

/** The prefix of ad cues; all other cues are captions. */
const AD_CUE = 'vexora-';

/** Whether the stream goes on now, as far as the phone is concerned: in view, in another window, on another screen or as sound. */
export const mayPlayNow = (): boolean =>
  lifecycle().getState() === 'active' ||
  pictureInPicture.getState() !== 'inactive' ||
  isAirPlaySession(castController) ||
  backgroundSound.isAllowed() ||
  audioOnlyRendition.isBackgroundAudioAllowed();

/**
 * The play and pause commands of a theatre's player. A change made from outside becomes the viewer's intent, so that it
 * lasts, and so that the system's controls show it and can undo it.
 */
export function createPlayerCommands(
  store: TheatreStore,
  playerApiRef: RefObject<PlayerAPI | null>,
  latest: RefObject<{ gated: boolean }>,
) {
  const theatre = store.getState;
  return createPlaybackCommands({
    play: () => playerApiRef.current?.play(),
    pause: () => playerApiRef.current?.pause(),
    areCommandsHeld: areViewsHeld,
    onOutsideChange(isPlayingNow) {
      if (latest.current.gated) {
        playerApiRef.current?.pause();
        return false;
      }
      // A stream that only stops because the app is left plays on when the viewer returns.
      if (!isPlayingNow && !mayPlayNow()) return false;
      theatre().setIsPlaying(isPlayingNow);
      return true;
    },
  });
}

/** Keeps the player in step with the intent to play, also after the app returns from the background. */
export function useFollowPlayIntent(
  commands: ReturnType<typeof createPlayerCommands>,
  shouldPlay: boolean,
): void {
  useLayoutEffect(() => commands.follow(shouldPlay), [commands, shouldPlay]);
  useEffect(() => {
    let wasAway = lifecycle().getState() === 'background';
    const subscription = joinSubscriptions(
      lifecycle().subscribe((state) => {
        if (state === 'active') commands.onActive(wasAway);
        if (state === 'background' && !mayPlayNow()) commands.onLeft();
        if (state !== 'inactive') wasAway = state === 'background';
      }),
      // `mayPlayNow` reads `backgroundSound`, which only keeps up with the host while it has a listener.
      backgroundSound.subscribe(noop),
    );
    return () => subscription.remove();
  }, [commands]);
}

/** Handlers that write a player's state, captions, qualities, stats and errors to the theatre's store. */
export function createPlayerReportHandlers(
  store: TheatreStore,
  latest: RefObject<{ reportError: ReportError; channelLogin: string }>,
) {
  const theatre = store.getState;
  /** What was reported since the stream last played. It fails again at each try of a long outage. */
  const reported = new Set<string>();
  return {
    onPlaybackStateChanged(state: PlaybackState) {
      // Many engines answer the command to pause also at the end and after an error, where it changes nothing.
      const isOver = ['ended', 'error'].includes(theatre().playbackState);
      if (state !== 'paused' || !isOver) theatre().setPlaybackState(state);
    },
    onPlaying: () => reported.clear(),
    onSeekCompleted: () => theatre().noteCaptionSeek(),
    onTextCue({ text }) {
      if (text.includes(AD_CUE)) return;
      // Live captions move up before the next line comes. The empty line would show as a small box.
      const lines = text.split('\n').filter((line) => line.trim());
      theatre().setCaptionCue(lines.length ? lines : null);
    },
    onQualitiesAvailable: (qualities) => theatre().setQualities(qualities),
    onStats: (stats) => theatre().setVideoStats(stats),
    onPlaybackError(error: PlaybackError) {
      if (error.willRetry) return;
      const { reportError, channelLogin } = latest.current;
      const failure = `${channelLogin} ${error.reason}`;
      if (!reported.has(failure)) reportPlaybackError(reportError, channelLogin, error);
      reported.add(failure);
      if (!isBlockingPlayerError(error)) return;
      theatre().setPlaybackState('error');
      theatre().setPlayerError({ reason: reasonOfPlaybackError(error) });
    },
  } satisfies Partial<VideoPlayerProps>;
}
