import { type RefObject, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  defineMessages,
  formatDigitalDuration,
  MediaCardStat,
  overlayTheme,
  ProgressBar,
  ThemeProvider,
} from '#app/components';
import { useTicks } from '#app/platform';
import { fsStyles } from '../../card-kit';

const messages = defineMessages({ position: { id: 'aSr526', defaultMessage: '{position} / {duration}' } });

const POLL_MS = 250;

interface ContinueWatchingProgressProps {
  positionRef: RefObject<number>;
  initialPositionSeconds: number;
  lengthSeconds: number;
  active: boolean;
  /** Whether to leave out the bar, because another one takes the card's bottom edge. */
  hideBar?: boolean;
}

/** The position reached, as a time and a bar. Polls the playhead, so it re-renders once a second and alone. */
export function ContinueWatchingProgress({
  positionRef,
  initialPositionSeconds,
  lengthSeconds,
  active,
  hideBar = false,
}: ContinueWatchingProgressProps) {
  const { formatMessage, locale } = useIntl();
  const [seconds, setSeconds] = useState(Math.floor(initialPositionSeconds));
  useTicks(active ? POLL_MS : null, () => {
    const whole = Math.floor(positionRef.current);
    if (whole > 0) setSeconds(whole);
  });

  const toClock = (value: number) => formatDigitalDuration(locale, value, { unpaddedLeading: true });
  const hasLength = lengthSeconds > 0;
  return (
    <ThemeProvider theme={overlayTheme}>
      <View pointerEvents="none" style={fsStyles.viewersWrapper}>
        <MediaCardStat testID="continue-watching-position">
          {hasLength
            ? formatMessage(messages.position, {
                position: toClock(seconds),
                duration: toClock(lengthSeconds),
              })
            : toClock(seconds)}
        </MediaCardStat>
      </View>
      {hasLength && !hideBar && (
        <View pointerEvents="none" aria-hidden style={styles.bar}>
          <ProgressBar
            size="xs"
            borderRadius="none"
            value={Math.min(100, (seconds / lengthSeconds) * 100)}
            testID="continue-watching-progress-bar"
          />
        </View>
      )}
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ bar: { position: 'absolute', left: 0, right: 0, bottom: 0 } });
