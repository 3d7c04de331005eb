import type { IntlShape } from 'react-intl';
import { defineMessages, formatDigitalDuration, formatSpokenClock } from '#app/components/format';
import { accessibility } from '#app/platform';

const messages = defineMessages({
  elapsedOfTotal: { id: 'KnGbak', defaultMessage: '{elapsed} of {total}' },
  // The live moment, as a place on the timeline.
  live: { id: 'XrAxPh', defaultMessage: 'Live' },
  behindLive: { id: 'IgbyRi', defaultMessage: '{time} behind live' },
});

type Formatter = Pick<IntlShape, 'locale' | 'formatMessage'>;

export const vodElapsedLabel = (locale: string, seconds: number): string =>
  formatDigitalDuration(locale, seconds, { unpaddedLeading: true });

export const vodRemainingLabel = (locale: string, position: number, duration: number): string =>
  `-${vodElapsedLabel(locale, duration - position)}`;

export const vodScrubberValueText = (
  { locale, formatMessage }: Formatter,
  { position, duration }: { position: number; duration: number },
): string =>
  formatMessage(messages.elapsedOfTotal, {
    elapsed: formatSpokenClock(locale, position),
    total: formatSpokenClock(locale, duration),
  });

export const dvrScrubberValueText = (
  { locale, formatMessage }: Formatter,
  { position, liveEdge, atLive }: { position: number; liveEdge: number; atLive: boolean },
): string =>
  atLive
    ? formatMessage(messages.live)
    : formatMessage(messages.behindLive, { time: formatSpokenClock(locale, liveEdge - position) });

export const announceSeekStep = (text: string): void => accessibility().announce(text);
