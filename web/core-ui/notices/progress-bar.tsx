/*
 * Draws a track with a fill and exposes the progress to assistive technology. The fill's width
 * comes from `startOf`; given a direction, a CSS animation takes it from there towards `targetOf`.
 * The announced value doesn't follow that animation but comes separately from `useProgressValue`,
 * which reads the same props.
 */
import { clsx } from 'clsx';
import { formatMessage, pickDataAttributes } from '#web/platform';
import { type BorderRadius, LayoutBox, type LayoutProps, splitLayoutProps } from '../layout';
import { type DataAttributes, overlayAware, type StyleWithVariables, type ValueOf } from '../theme';
import styles from './progress-bar.module.css';
import { type ProgressSettings, startOf, targetOf, useProgressValue } from './use-progress-value';

/**
 * The values are also class names in the CSS module, looked up as `styles[size]`, so the two must
 * change together. The same holds for the statuses below.
 */
export const ProgressBarSize = { Default: 'default', Small: 'sm', ExtraSmall: 'xs' } as const;
export type ProgressBarSize = ValueOf<typeof ProgressBarSize>;

export const ProgressBarStatus = {
  Default: 'default',
  Caution: 'caution',
  Error: 'error',
  Success: 'success',
} as const;
export type ProgressBarStatus = ValueOf<typeof ProgressBarStatus>;

export interface ProgressBarProps extends ProgressSettings, LayoutProps, DataAttributes {
  /**
   * Called on the fill's own animation event, so a bar without a direction has no run to report.
   */
  onAnimationEnd?: () => void;
  /**
   * Picks the fill's colour, unless `inherit` is set, which takes precedence.
   */
  status?: ProgressBarStatus;
  size?: ProgressBarSize;
  /** False leaves out the track behind the fill. */
  mask?: boolean;
  /** Fills in the current text colour. */
  inherit?: boolean;
  /**
   * The track is rounded all round, but the fill only on its left corners, so its moving edge
   * stays straight.
   */
  borderRadius?: BorderRadius;
  'aria-label'?: string;
}

/** A bar that shows a value, or fills or empties over a time. */
export const ProgressBarComponent = overlayAware(function ProgressBarComponent({
  status = 'default',
  size = 'default',
  mask = true,
  borderRadius = 'large',
  'aria-label': label = formatMessage('Progress', { _: 'ProgressBarComponent' }),
  ...props
}: ProgressBarProps) {
  // The duration is in seconds: 10 becomes `10s`, and a missing one becomes `0s`, which ends the
  // run at once.
  const { animationDirection, animationDuration = 0, paused, inherit, onAnimationEnd } = props;
  const [layout] = splitLayoutProps(props);
  // Undefined without a direction, which also leaves off the animated class, so the fill keeps its
  // starting width.
  const animation: StyleWithVariables | undefined = animationDirection && {
    '--progress-target': `${targetOf(animationDirection)}%`,
    animationDuration: `${animationDuration}s`,
    animationPlayState: paused ? 'paused' : 'running',
  };
  return (
    <LayoutBox
      {...layout}
      {...(pickDataAttributes(props) as DataAttributes)}
      className={clsx('vx-progress-bar', styles.track, styles[size], mask && styles.mask)}
      borderRadius={borderRadius}
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={useProgressValue(props)}
    >
      <LayoutBox
        // A CSS animation doesn't restart when its direction changes.
        key={animationDirection}
        data-a-target="vx-progress-bar-animation"
        className={clsx(styles.fill, inherit ? styles.inherit : styles[status], animation && styles.animated)}
        width={`${startOf(props)}%`}
        borderRadius={{ topLeft: borderRadius, bottomLeft: borderRadius }}
        style={animation}
        onAnimationEnd={onAnimationEnd}
      />
    </LayoutBox>
  );
});
