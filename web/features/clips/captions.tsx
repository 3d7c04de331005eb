import { useQuery } from '@apollo/client/react';
import { useEffect } from 'react';
import { LoadingSpinner } from '#web/core-ui/motion';
import styles from './editor.module.css';
import { CLIP_TRANSCRIPT_QUERY, type EditorAsset } from './operations';
import { isPortraitQuality } from './renditions';

const TRANSCRIPT_POLL_MS = 1500;
const WORDS_PER_LINE = 4;

function captionClasses(asset: EditorAsset) {
  if (isPortraitQuality(asset)) {
    const isStacked = asset.layout === 'STACKED';
    return {
      band: isStacked ? styles.transcriptOverlayPortraitStacked : styles.transcriptOverlayPortraitSingle,
      line: styles.transcriptTextPortrait,
      word: styles.wordPortrait,
      activeWord: styles.wordActivePortrait,
    };
  }
  return {
    band: asset.layout === 'FULL_CROP' ? styles.transcriptOverlayLandscapeFullCrop : styles.transcriptOverlay,
    line: styles.transcriptText,
    word: styles.word,
    activeWord: styles.wordActive,
  };
}

/** The line of the transcript that is spoken at `seconds`, or a spinner while the transcript is being made. */
export function Captions({ slug, asset, seconds }: { slug: string; asset: EditorAsset; seconds: number }) {
  const { data, stopPolling } = useQuery(CLIP_TRANSCRIPT_QUERY, {
    variables: { slug },
    pollInterval: TRANSCRIPT_POLL_MS,
  });
  const { isPending = false, words = [] } = data?.clip?.transcript ?? {};
  useEffect(() => {
    if (data && !isPending) stopPolling();
  }, [data, isPending, stopPolling]);
  if (isPending) {
    return (
      <div className={styles.pendingSpinner}>
        <div className={styles.pendingSpinnerHalo}>
          <LoadingSpinner size={24} inheritColor />
        </div>
      </div>
    );
  }

  const active = words.findIndex((word) => word.startSeconds <= seconds && seconds < word.endSeconds);
  if (active < 0) return null;
  const first = active - (active % WORDS_PER_LINE);
  const classes = captionClasses(asset);
  return (
    <div className={classes.band} data-testid="clip-captions">
      {/* The words keep their own language's order on a mirrored page. */}
      <p dir="auto" className={classes.line}>
        {words.slice(first, first + WORDS_PER_LINE).map((word) => (
          <span
            key={word.startSeconds}
            className={word === words[active] ? classes.activeWord : classes.word}
          >
            {word.text}
          </span>
        ))}
      </p>
    </div>
  );
}
