import { Button } from '#web/core-ui/buttons';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import styles from './editor.module.css';

const OWNER = { _: 'ClipTimeline' };
const CLIP_EDITOR_THUMB_CLASS = 'clip-editor-thumb';
const MIN_CLIP_SECONDS = 5;

const lengthText = (length: number) =>
  formatMessage('{length, plural, one {# second} other {# seconds}}', { length }, OWNER);

export interface Trim {
  startSeconds: number;
  endSeconds: number;
}

/**
 * Two sliders over one track, so that keys and screen readers can move the thumbs too. Buttons move them for fingers that
 * can't drag.
 */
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
  const start = {
    label: formatMessage('Start', OWNER),
    seconds: startSeconds,
    least: 0,
    most: Math.max(0, endSeconds - MIN_CLIP_SECONDS),
    set: (to: number) => onChange({ startSeconds: to, endSeconds }),
  };
  const end = {
    label: formatMessage('End', OWNER),
    seconds: endSeconds,
    least: Math.min(duration, startSeconds + MIN_CLIP_SECONDS),
    most: duration,
    set: (to: number) => onChange({ startSeconds, endSeconds: to }),
  };
  const moveTo = ({ least, most, set }: typeof start, seconds: number) =>
    set(Math.max(least, Math.min(seconds, most)));

  const thumb = (side: typeof start) => (
    <input
      type="range"
      className={CLIP_EDITOR_THUMB_CLASS}
      aria-label={side.label}
      aria-valuetext={lengthText(side.seconds)}
      max={duration}
      value={side.seconds}
      onChange={(event) => moveTo(side, event.target.valueAsNumber)}
    />
  );
  const steps = (side: typeof start) => (
    <LayoutBox role="group" aria-label={side.label}>
      <TextElement aria-hidden color="alt-2" fontSize="font-size-6" margin={{ bottom: 0.5 }}>
        {side.label}
      </TextElement>
      <LayoutBox display="flex" gap={0.5}>
        <Button
          type="button"
          variant="secondary"
          size="small"
          disabled={side.seconds <= side.least}
          onClick={() => moveTo(side, side.seconds - 1)}
        >
          {formatMessage('−1 s', OWNER)}
        </Button>
        <Button
          type="button"
          variant="secondary"
          size="small"
          disabled={side.seconds >= side.most}
          onClick={() => moveTo(side, side.seconds + 1)}
        >
          {formatMessage('+1 s', OWNER)}
        </Button>
      </LayoutBox>
    </LayoutBox>
  );
  const share = (seconds: number) => `calc((100% - 2rem) * ${seconds / duration})`;
  return (
    <div>
      <div className={styles.timeline} dir="ltr">
        <div
          className={styles.kept}
          style={{ left: share(startSeconds), right: share(duration - endSeconds) }}
        />
        {thumb(start)}
        {thumb(end)}
      </div>
      <LayoutBox
        dir="ltr"
        display="flex"
        flexWrap="wrap"
        alignItems="flex-end"
        justifyContent="space-between"
        gap={1}
        margin={{ top: 1 }}
      >
        {steps(start)}
        <TextElement color="alt-2" textAlign="center">
          {lengthText(endSeconds - startSeconds)}
        </TextElement>
        {steps(end)}
      </LayoutBox>
    </div>
  );
}
