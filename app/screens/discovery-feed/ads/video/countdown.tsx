/*
 * Shows the time an ad has left in a pill that lets touches through. The total comes from the
 * duration and the position at mount. While `running` is true, useAdCountdown puts the elapsed
 * whole seconds into state, and each render formats the difference for the locale.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, formatDigitalDuration, radii, spacing } from '#app/components';
import { STATUS_PILL_SCRIM } from '../../model';
import type { PlaybackRecord } from './playback-record';
import { useAdCountdown } from './use-ad-countdown';

const messages = defineMessages({
  left: { id: 'FeedAd.timeLeft', defaultMessage: '{time} left' },
});

interface CountdownProps {
  record: PlaybackRecord;
  durationSeconds: number;
  running: boolean;
}

/** The ad's remaining time. Reads the position at mount only: give it a key that changes with `running`. */
export function VideoAdCountdown({ record, durationSeconds, running }: CountdownProps) {
  const { formatMessage, locale } = useIntl();
  const [startedAt] = useState(record.position);
  const [elapsed, setElapsed] = useState(0);
  // For a 30 s ad mounted at 4.5 s, 25.5 rounds to 26, so the pill opens at 26 s. A position past
  // the end gives 0 and not a negative time.
  const total = Math.max(0, Math.round(durationSeconds - startedAt));
  useAdCountdown(total, running, setElapsed);
  return (
    <View style={styles.pill} pointerEvents="none">
      <CoreText type="caption" color="overlay" bold tabularNums testID="feed-ad-countdown">
        {formatMessage(messages.left, { time: formatDigitalDuration(locale, Math.max(0, total - elapsed)) })}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    paddingHorizontal: spacing.s0100,
    paddingVertical: spacing.s0050,
    borderRadius: radii.rounded,
    backgroundColor: STATUS_PILL_SCRIM,
  },
});
