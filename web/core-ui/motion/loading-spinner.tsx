/*
 * Draws a square loading indicator with a translated label for screen readers.
 */
import { formatMessage } from '#web/platform';
import { toCssLength } from '../theme';
import styles from './loading-spinner.module.css';

export interface LoadingSpinnerProps {
  /** The spinner's width in CSS pixels. */
  size?: number;
  /** Uses the current text colour. */
  inheritColor?: boolean;
}

export function LoadingSpinner({ size = 24, inheritColor }: LoadingSpinnerProps) {
  // No `aria-valuenow` is set, which marks the progress as indeterminate. The one `size` gives
  // both width and height.
  return (
    <span
      role="progressbar"
      aria-label={formatMessage('Loading', { _: 'LoadingSpinner' })}
      className={`vx-loading-spinner ${styles.spinner} ${inheritColor ? styles.inherit : styles.themed}`}
      style={{ width: toCssLength(size), height: toCssLength(size) }}
    />
  );
}
