import { TextElement } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import styles from './editor.module.css';

const OWNER = { _: 'ClipTimeline' };
const CLIP_EDITOR_THUMB_CLASS = 'clip-editor-thumb';
const MIN_CLIP_SECONDS = 5;

export interface Trim {
  startSeconds: number;
  endSeconds: number;
}

/** Two sliders over one track, so that keys and screen readers can move the thumbs too. */
export function Timeline({
  duration,
  trim,
  onChange,
}: {
  duration: number;
  trim: Trim;
  onChange(trim: Trim): void;
}) {
  const { startSeconds, endSeconds } = trim;
  const thumb = (label: string, value: number, move: (seconds: number) => Partial<Trim>) => (
    <input
      type="range"
      className={CLIP_EDITOR_THUMB_CLASS}
      aria-label={label}
      max={duration}
      value={value}
      onChange={(event) => onChange({ ...trim, ...move(event.target.valueAsNumber) })}
    />
  );
  const share = (seconds: number) => `calc((100% - 2rem) * ${seconds / duration})`;
  return (
    <div>
      <div className={styles.timeline} dir="ltr">
        <div
          className={styles.kept}
          style={{ left: share(startSeconds), right: share(duration - endSeconds) }}
        />
        {thumb(formatMessage('Start', OWNER), startSeconds, (to) => ({
          startSeconds: Math.max(0, Math.min(to, endSeconds - MIN_CLIP_SECONDS)),
        }))}
        {thumb(formatMessage('End', OWNER), endSeconds, (to) => ({
          endSeconds: Math.min(duration, Math.max(to, startSeconds + MIN_CLIP_SECONDS)),
        }))}
      </div>
      <TextElement color="alt-2" textAlign="center">
        {formatMessage('{length} seconds', { length: endSeconds - startSeconds }, OWNER)}
      </TextElement>
    </div>
  );
}
