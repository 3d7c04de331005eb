import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages } from '#app/components';
import { useLatestRef } from '#app/platform';
import { DepletingBar } from '../../card-kit';
import { useWatchTimerCountdown } from './countdown';

const messages = defineMessages({ remaining: { id: 'wcrvsv', defaultMessage: 'Watch time remaining' } });

/** The last stretch of a preview, during which the bar shows. */
const COUNTDOWN_SECONDS = 10;

function watchTimerPercent(remainingSec: number, durationSec: number): number {
  const share = remainingSec / durationSec;
  return durationSec > 0 && Number.isFinite(share) ? Math.min(1, Math.max(0, share)) * 100 : 0;
}

interface WatchTimerBarProps {
  remainingSec: number;
  durationSec: number;
  /** Whether the card is playing. The bar's fill moves only then. */
  playing?: boolean;
}

function WatchTimerBar({ remainingSec, durationSec, playing = false }: WatchTimerBarProps) {
  const { formatMessage } = useIntl();
  const percent = watchTimerPercent(remainingSec, durationSec);
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={formatMessage(messages.remaining)}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(percent)}
      pointerEvents="none"
      style={styles.bottom}
    >
      <DepletingBar
        // A pause drops the part of the current second, so the bar starts over from the whole second.
        key={String(playing)}
        fromPercent={percent}
        durationSeconds={remainingSec}
        paused={!playing}
        color="#ffffff"
        trackStyle={styles.track}
        testID="watch-timer-bar"
      />
    </View>
  );
}

interface WatchTimerProps {
  playing: boolean;
  allowanceSec: number;
  /** Called when the bar appears and goes, for a card with a bar of its own. */
  onCountingChange?(isCounting: boolean): void;
  onTimedOut(): void;
}

/** Ends a preview after `allowanceSec` of playing time, with a bar along its parent's bottom edge at the end. */
export function WatchTimer({ playing, allowanceSec, ...callbacks }: WatchTimerProps) {
  const durationSec = Math.min(COUNTDOWN_SECONDS, allowanceSec);
  const { remainingSec, isTimedOut } = useWatchTimerCountdown(playing, allowanceSec, durationSec);
  const isCounting = remainingSec !== null;
  const latest = useLatestRef(callbacks);
  useEffect(() => {
    if (!isCounting) return;
    latest.current.onCountingChange?.(true);
    return () => latest.current.onCountingChange?.(false);
  }, [isCounting, latest]);
  useEffect(() => {
    if (isTimedOut) latest.current.onTimedOut();
  }, [isTimedOut, latest]);
  return (
    isCounting && <WatchTimerBar remainingSec={remainingSec} durationSec={durationSec} playing={playing} />
  );
}

const styles = StyleSheet.create({
  bottom: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  track: { height: 6, borderRadius: 0, backgroundColor: 'rgba(255,255,255,0.16)' },
});
