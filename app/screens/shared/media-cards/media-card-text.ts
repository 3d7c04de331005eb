/*
 * Turns the raw numbers and dates of a stream or video into display strings, leaving a field
 * undefined when there is nothing to show. A live subject gets a fixed status and its viewers; a
 * video gets its length, views and relative date.
 */
import { useIntl } from 'react-intl';
import {
  defineMessages,
  formatCompactNumber,
  formatDigitalDuration,
  formatPastRelativeDate,
  shortCount,
} from '#app/components';
import { useNow } from '#app/platform';

/**
 * The plural form is chosen by one argument and the visible number comes from another, so callers
 * must pass both.
 */
const messages = defineMessages({
  // On air now.
  live: { id: 'MediaCard.live', defaultMessage: 'Live' },
  viewers: {
    id: 'MediaCard.viewers',
    defaultMessage:
      '{viewerCount, plural, one {{viewerCountShort} viewer} other {{viewerCountShort} viewers}}',
  },
  views: {
    id: 'MediaCard.views',
    defaultMessage:
      '{viewerCount, plural, one {{viewerCountFormatted} view} other {{viewerCountFormatted} views}}',
  },
});

export interface MediaCardText {
  statusText?: string;
  statText?: string;
  dateText?: string;
}

type MediaCardSubject =
  | { kind: 'live'; viewerCount?: number | null }
  | { kind: 'video'; lengthSeconds?: number | null; viewCount?: number | null; publishedAt?: string | null };

/** The three labels over a media card's thumbnail. */
export function useMediaCardText(subject: MediaCardSubject): MediaCardText {
  const intl = useIntl();
  const now = useNow(60_000);
  if (subject.kind === 'live') {
    // An unknown viewer count hides the label, but a count of 0 is still shown.
    const { viewerCount } = subject;
    return {
      statusText: intl.formatMessage(messages.live),
      statText:
        typeof viewerCount === 'number'
          ? intl.formatMessage(messages.viewers, {
              viewerCount: shortCount(viewerCount),
              viewerCountShort: formatCompactNumber(intl, viewerCount),
            })
          : undefined,
    };
  }
  const { lengthSeconds, publishedAt } = subject;
  // Unlike viewers, missing views count as 0, so a video has this label in every case.
  const viewerCount = subject.viewCount ?? 0;
  // A length of 0 is treated like a missing one and gives no status.
  return {
    statusText: lengthSeconds
      ? formatDigitalDuration(intl.locale, lengthSeconds, { unpaddedLeading: true })
      : undefined,
    statText: intl.formatMessage(messages.views, {
      viewerCount: shortCount(viewerCount),
      viewerCountFormatted: formatCompactNumber(intl, viewerCount),
    }),
    dateText: (publishedAt && formatPastRelativeDate(publishedAt, intl, now)) || undefined,
  };
}
