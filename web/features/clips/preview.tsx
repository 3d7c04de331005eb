import { useQuery } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { noop } from '#app/platform';
import { LoadingSpinner } from '#web/core-ui/motion';
import { formatMessage } from '#web/platform';
import { FailureNotice } from '../page-parts';
import styles from './editor.module.css';
import { CLIP_TRANSCRIPT_QUERY } from './operations';
import type { Trim } from './timeline';

const OWNER = { _: 'ClipPreview' };
const TRANSCRIPT_POLL_MS = 1500;
const WORDS_PER_LINE = 4;

function Captions({ slug, seconds, isPortrait }: { slug: string; seconds: number; isPortrait: boolean }) {
  const { data, stopPolling } = useQuery(CLIP_TRANSCRIPT_QUERY, {
    variables: { slug },
    pollInterval: TRANSCRIPT_POLL_MS,
  });
  const { isPending = false, words = [] } = data?.clip?.transcript ?? {};
  useEffect(() => {
    if (data && !isPending) stopPolling();
  }, [data, isPending, stopPolling]);
  if (isPending)
    return (
      <div className={styles.pendingSpinner}>
        <div className={styles.pendingSpinnerHalo}>
          <LoadingSpinner size={24} inheritColor />
        </div>
      </div>
    );

  const active = words.findIndex((word) => word.startSeconds <= seconds && seconds < word.endSeconds);
  if (active < 0) return null;
  const first = active - (active % WORDS_PER_LINE);
  const [band, line, plain, marked] = isPortrait
    ? [
        styles.transcriptOverlayPortraitSingle,
        styles.transcriptTextPortrait,
        styles.wordPortrait,
        styles.wordActivePortrait,
      ]
    : [styles.transcriptOverlay, styles.transcriptText, styles.word, styles.wordActive];
  return (
    <div className={band} data-testid="clip-captions">
      <p className={line}>
        {words.slice(first, first + WORDS_PER_LINE).map((word) => (
          <span key={word.startSeconds} className={word === words[active] ? marked : plain}>
            {word.text}
          </span>
        ))}
      </p>
    </div>
  );
}

interface ClipPreviewProps {
  slug: string;
  src?: string;
  poster?: string;
  isPortrait: boolean;
  trim: Trim;
}

/** Plays the trimmed part of a clip in a loop, with captions. Muted at first, or it couldn't start by itself. */
export function ClipPreview({
  slug,
  src,
  poster,
  isPortrait,
  trim: { startSeconds, endSeconds },
}: ClipPreviewProps) {
  const video = useRef<HTMLVideoElement>(null);
  const [seconds, setSeconds] = useState(0);
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => {
    if (video.current) video.current.currentTime = startSeconds;
  }, [startSeconds]);
  if (!src || hasFailed)
    return <FailureNotice text={formatMessage("This clip can't be played right now.", OWNER)} />;
  return (
    <div className={isPortrait ? styles.portrait : styles.landscape}>
      <video
        ref={video}
        src={src}
        poster={poster}
        autoPlay
        muted
        playsInline
        controls
        controlsList="nodownload nofullscreen"
        onError={() => setHasFailed(true)}
        onTimeUpdate={({ currentTarget: player }) => {
          if (player.currentTime >= endSeconds || player.currentTime < startSeconds - 0.5)
            player.currentTime = startSeconds;
          setSeconds(player.currentTime);
        }}
        onEnded={({ currentTarget: player }) => {
          player.currentTime = startSeconds;
          player.play().catch(noop);
        }}
      />
      <Captions slug={slug} seconds={seconds} isPortrait={isPortrait} />
    </div>
  );
}
