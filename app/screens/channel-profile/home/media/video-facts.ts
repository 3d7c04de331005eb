import type { IntlShape } from 'react-intl';
import { clock, toPhoneTime } from '#app/platform';
import type { ChannelProfileHomeVideo } from '../data';

const DAY_MS = 86_400_000;

/** A video's age in whole days, at least one. Empty for a date that doesn't parse. */
export function formatChannelProfileVideoAge(intl: IntlShape, date: string): string {
  const days = Math.max(1, Math.floor((clock().now() - toPhoneTime(Date.parse(date))) / DAY_MS));
  return Number.isNaN(days)
    ? ''
    : intl.formatRelativeTime(-days, 'day', { numeric: 'always', style: 'long' });
}

/** The line under a video's title: its category and age. */
export const videoFactsOf = (intl: IntlShape, { game, recordedAt }: ChannelProfileHomeVideo): string =>
  recordedAt
    ? [game?.displayName, formatChannelProfileVideoAge(intl, recordedAt)].filter(Boolean).join(' · ')
    : '';
