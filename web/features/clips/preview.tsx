import { useEffect, useRef, useState } from 'react';
import { noop, useOnChange } from '#app/platform';
import { CoreIconButton } from '#web/core-ui/buttons';
import {
  SourceIconMiniPlayerPause,
  SourceIconMiniPlayerPlay,
  SourceIconVolumeMax,
  SourceIconVolumeMuted,
} from '#web/core-ui/icons';
import { formatMessage } from '#web/platform';
import { FailureNotice, RetryButton } from '../page-parts';
import { Captions } from './captions';
import styles from './editor.module.css';
import type { EditorAsset } from './operations';
import { isPortraitQuality } from './renditions';
import type { Trim } from './timeline';

const OWNER = { _: 'ClipPreview' };

interface ClipPreviewProps {
  slug: string;
  asset?: EditorAsset;
  src?: string;
  /** Changes `src` to a newly signed address. Resolves with nothing if there is none. */
  renewSource(): Promise<unknown>;
  trim: Trim;
}

/** Plays the trimmed part of a clip in a loop, with captions. Starts muted, or browsers would block autoplay. */
export function ClipPreview({ slug, asset, src, renewSource, trim }: ClipPreviewProps) {
  const { startSeconds, endSeconds } = trim;
  const video = useRef<HTMLVideoElement>(null);
  const [seconds, setSeconds] = useState(0);
  const [isPlaying, setIsPlaying] = useState(false);
  const [isMuted, setIsMuted] = useState(true);
  const [hasFailed, setHasFailed] = useState(false);
  /** Whether the next failure may only mean that the address has expired. */
  const mayRenew = useRef(true);
  // The renewed address can be the same, which a video doesn't load again.
  const [loads, setLoads] = useState(0);
  async function reload(): Promise<void> {
    mayRenew.current = false;
    setHasFailed(!(await renewSource()));
    setLoads((count) => count + 1);
  }
  useEffect(() => {
    if (video.current) video.current.currentTime = startSeconds;
  }, [startSeconds]);
  // Whoever moves the end sees the last second, and needn't wait for it through the whole clip.
  useOnChange(endSeconds, () => {
    if (video.current) video.current.currentTime = endSeconds - 1;
  });
  const isHeard = !isMuted && !hasFailed;
  useEffect(() => {
    if (!isHeard) return;
    // The stream goes on behind the editor.
    window.ClipEditorWebviewHost?.pauseVideo?.();
    return () => window.ClipEditorWebviewHost?.unpauseVideo?.();
  }, [isHeard]);
  if (!asset || !src || hasFailed) {
    return (
      <>
        <FailureNotice text={formatMessage("This clip can't be played right now.", OWNER)} />
        {hasFailed && <RetryButton type="button" variant="secondary" onClick={reload} />}
      </>
    );
  }

  const play = () => video.current?.play().catch(noop);
  return (
    <div className={isPortraitQuality(asset) ? styles.portrait : styles.landscape}>
      <video
        key={loads}
        ref={video}
        src={src}
        poster={asset.thumbnailURL ?? undefined}
        autoPlay
        muted={isMuted}
        playsInline
        onPlay={() => setIsPlaying(true)}
        onPlaying={() => {
          mayRenew.current = true;
        }}
        onPause={() => setIsPlaying(false)}
        onError={() => (mayRenew.current ? void reload() : setHasFailed(true))}
        onTimeUpdate={({ currentTarget: player }) => {
          if (player.currentTime >= endSeconds || player.currentTime < startSeconds - 0.5)
            player.currentTime = startSeconds;
          setSeconds(player.currentTime);
        }}
        onEnded={({ currentTarget: player }) => {
          player.currentTime = startSeconds;
          play();
        }}
      />
      {/* The browser's own controls would lie under the captions. */}
      <div className={styles.controls}>
        <CoreIconButton
          overlay
          type="button"
          icon={isPlaying ? SourceIconMiniPlayerPause : SourceIconMiniPlayerPlay}
          aria-label={isPlaying ? formatMessage('Pause', OWNER) : formatMessage('Play', OWNER)}
          onClick={() => (isPlaying ? video.current?.pause() : play())}
        />
        <CoreIconButton
          overlay
          type="button"
          icon={isMuted ? SourceIconVolumeMuted : SourceIconVolumeMax}
          aria-label={isMuted ? formatMessage('Unmute', OWNER) : formatMessage('Mute', OWNER)}
          onClick={() => setIsMuted(!isMuted)}
        />
      </div>
      <Captions slug={slug} asset={asset} seconds={seconds} />
    </div>
  );
}
