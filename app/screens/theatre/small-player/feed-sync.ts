import { useEffect, useRef } from 'react';
import { useLatestRef, useOnChange } from '#app/platform';
import { feedMuted } from '#app/settings';
import { getStorageValue, setStorageValue, useStorage } from '#app/storage';

export const muteFeed = (): void => setStorageValue(feedMuted, true);

interface FeedAudioSyncProps {
  isTheatreDocked: boolean;
  isMiniPlayerMuted: boolean;
  isMiniPlayerPlaying: boolean;
  onSetMiniPlayerMuted(isMuted: boolean): void;
}

/** Keeps the feed and the mini player from both having sound: the one that was unmuted last wins. */
export function MiniPlayerFeedAudioSync(props: FeedAudioSyncProps): null {
  const { isTheatreDocked: isDocked, isMiniPlayerMuted: isMiniMuted } = props;
  const isFeedMuted = useStorage(feedMuted).value;
  const setMiniMuted = useLatestRef(props.onSetMiniPlayerMuted);
  const isMiniPlaying = useLatestRef(props.isMiniPlayerPlaying);
  const previous = useRef({ isDocked: false, isFeedMuted, isMiniMuted });
  /** The mini player was muted here and not by the viewer, so it gets its sound back. */
  const isMutedForFeed = useRef(false);

  useEffect(() => {
    const was = previous.current;
    previous.current = { isDocked, isFeedMuted, isMiniMuted };
    function setMutedForFeed(isMuted: boolean): void {
      if (isMutedForFeed.current === isMuted) return;
      isMutedForFeed.current = isMuted;
      setMiniMuted.current(isMuted);
    }

    if (!isDocked) {
      setMutedForFeed(false);
    } else if (!was.isDocked) {
      if (!isFeedMuted && !isMiniMuted && isMiniPlaying.current) muteFeed();
    } else if (was.isFeedMuted && !isFeedMuted) {
      if (!isMiniMuted) setMutedForFeed(true);
    } else if (!was.isFeedMuted && isFeedMuted) {
      setMutedForFeed(false);
    } else if (was.isMiniMuted && !isMiniMuted) {
      isMutedForFeed.current = false;
      if (!isFeedMuted) muteFeed();
    }
  }, [isDocked, isFeedMuted, isMiniMuted, setMiniMuted, isMiniPlaying]);
  return null;
}

interface FeedPlaybackSyncProps {
  isTheatreDocked: boolean;
  /** Whether the viewer has the theatre open. A docked one that can't have sound isn't. */
  isTheatreOpen: boolean;
  isPlaying: boolean;
  onSetIsPlaying(isPlaying: boolean): void;
}

/**
 * Pauses the mini player when the feed gets sound, and mutes the feed when the mini player starts again. Opened again, a
 * stream that was paused for the feed plays on. Mount it after `MiniPlayerFeedAudioSync`.
 */
export function MiniPlayerFeedPlaybackSync(props: FeedPlaybackSyncProps): null {
  const { isTheatreDocked, isTheatreOpen, isPlaying } = props;
  const setIsPlaying = useLatestRef(props.onSetIsPlaying);
  const wasPlaying = useLatestRef(isPlaying);
  const isFeedAudible = !useStorage(feedMuted).value && isTheatreDocked;
  const isPausedForFeed = useRef(false);

  useEffect(() => {
    // On docking, the audio rule may have muted the feed in this same commit. The stream then plays on.
    if (!isFeedAudible || getStorageValue(feedMuted)) return;
    isPausedForFeed.current ||= wasPlaying.current;
    setIsPlaying.current(false);
  }, [isFeedAudible, setIsPlaying, wasPlaying]);

  useEffect(() => {
    if (!isTheatreOpen || !isPausedForFeed.current) return;
    isPausedForFeed.current = false;
    setIsPlaying.current(true);
  }, [isTheatreOpen, setIsPlaying]);

  useOnChange(isPlaying, () => {
    if (!isPlaying) return;
    isPausedForFeed.current = false;
    if (isFeedAudible) muteFeed();
  });
  return null;
}
