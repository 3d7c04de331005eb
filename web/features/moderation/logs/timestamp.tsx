/*
 * Renders the time of a log line, or an empty span if the time is absent or unreadable.
 */
import { clsx } from 'clsx';
import { formatTime } from '#web/platform';
import styles from './logs.module.css';

export function Timestamp({ time }: { time: string | null | undefined }) {
  // Parsing an empty string gives NaN, so null and undefined need no case of their own.
  const date = Date.parse(time ?? '');
  return (
    <span className={clsx('message__timestamp', styles.timestamp)}>
      {!Number.isNaN(date) && formatTime(date)}
    </span>
  );
}
