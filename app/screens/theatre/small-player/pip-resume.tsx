import { useCallback, useEffect, useRef, useState } from 'react';
import { clock, lifecycle, useAppLeftForeground, useLatestRef, useOnChange } from '#app/platform';
import { feedMuted } from '#app/settings';
import { useStorage } from '#app/storage';
import { usePictureInPicture } from '#app/theatre-session';

interface PipResumeProps {
  /** Whether playback may resume now. A resume waits while this is false. */
  enabled: boolean;
  onResume(): void;
}

/** Resumes after picture-in-picture, unless the feed has sound or the viewer's pause must hold. */
export function PipResumeFeedGate({
  holdPause = false,
  ...resume
}: PipResumeProps & { holdPause?: boolean }) {
  const isFeedMuted = useStorage(feedMuted).value;
  return <PipPlaybackResumeManager {...resume} suppressResume={!isFeedMuted || holdPause} />;
}

/** Resumes playback when the viewer opens the app again after picture-in-picture has ended. */
function PipPlaybackResumeManager(props: PipResumeProps & { suppressResume: boolean }): null {
  const { isActive } = usePictureInPicture();
  const latest = useLatestRef({ ...props, isActive });
  const wasInPip = useRef(false);
  const isPending = useRef(false);
  useEffect(() => {
    if (isActive) wasInPip.current = true;
  }, [isActive]);

  const check = useCallback(() => {
    const { isActive, enabled, suppressResume, onResume } = latest.current;
    if (!wasInPip.current || isActive) return;
    isPending.current = !enabled;
    if (!enabled) return;
    wasInPip.current = false;
    if (!suppressResume) onResume();
  }, [latest]);

  useEffect(() => {
    const subscription = lifecycle().subscribe((state) => {
      if (state === 'active') check();
      if (state === 'background') isPending.current = false;
    });
    return () => subscription.remove();
  }, [check]);

  const { enabled } = props;
  useEffect(() => {
    if (enabled && isPending.current) check();
  }, [enabled, check]);
  return null;
}

/**
 * Closing the window also stops the player, up to this long before the app hears that the window has gone. Nobody pauses the
 * stream and returns to the app as fast.
 */
const CLOSE_MS = 500;

/** Whether the viewer has paused the stream. One that stopped because they left it is to play on when they return. */
export function useIsPausedByViewer(isPaused: boolean): boolean {
  const { isActive } = usePictureInPicture();
  const hasLeftApp = useAppLeftForeground();
  const [isByViewer, setByViewer] = useState(isPaused);
  // A pause counts as the viewer's only while they see the video.
  if ((isActive || !hasLeftApp) && isByViewer !== isPaused) setByViewer(isPaused);

  const pausedAt = useRef(Number.NEGATIVE_INFINITY);
  useEffect(() => {
    if (isPaused) pausedAt.current = clock().monotonic();
  }, [isPaused]);
  useOnChange(isActive, () => {
    const isClosed = !isActive && hasLeftApp;
    if (isClosed && clock().monotonic() - pausedAt.current <= CLOSE_MS) setByViewer(false);
  });
  return isByViewer;
}
