import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { StoreApi } from 'zustand';
import { type PlayerAPI, useKeepAwakeWhilePlaying, VideoPlayer } from '#app/player';
import type { ClipProgress } from './seekbar';

interface ClipVideoProps {
  url: string;
  isPaused: boolean;
  isMuted: boolean;
  progress: StoreApi<ClipProgress>;
  onInit(api: PlayerAPI): void;
  onFailed(): void;
}

/** Plays one URL in a loop. Transparent until its first frame, so that the thumbnail shows through. */
export function ClipVideo({ url, isPaused, isMuted, progress, onInit, onFailed }: ClipVideoProps) {
  const api = useRef<PlayerAPI>(null);
  const [hasFrame, setHasFrame] = useState(false);
  const [autoplay] = useState(!isPaused);
  const content = useMemo(() => ({ type: 'url', url }) as const, [url]);
  useKeepAwakeWhilePlaying(!isPaused);

  useEffect(() => {
    if (isPaused) api.current?.pause();
    else api.current?.play();
  }, [isPaused]);

  useEffect(() => () => progress.setState({ position: 0 }), [progress]);

  return (
    <VideoPlayer
      content={content}
      behaviors={{ autoplay, muted: isMuted }}
      onInit={(player) => {
        api.current = player;
        onInit(player);
      }}
      onFirstFrame={() => setHasFrame(true)}
      onProgress={({ position, duration }) =>
        progress.setState(duration > 0 ? { position, duration } : { position })
      }
      onPlaybackStateChanged={(state) => {
        // Autoplay can overtake a pause that came while the clip was loading.
        if (state === 'playing' && isPaused) api.current?.pause();
        if (state !== 'ended' || isPaused) return;
        api.current?.seek(0);
        api.current?.play();
      }}
      onPlaybackError={({ willRetry }) => {
        if (!willRetry) onFailed();
      }}
      style={[styles.video, !hasFrame && styles.hidden]}
      testID="recaps-curation-video"
    />
  );
}

const styles = StyleSheet.create({
  // Else a phone would take the player out of the window and put it back as the opacity changes. On Android it would blink.
  video: { ...StyleSheet.absoluteFill, isolation: 'isolate' },
  hidden: { opacity: 0 },
});
