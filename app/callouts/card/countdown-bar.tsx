import { useContext, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ProgressBar, spacing, ThemeRegion } from '#app/components';
import { useIsSeen } from '#app/platform';
import { type CountdownBank, remainingMsOf, useCalloutRuntime, usePausableCountdown } from '../queue';
import { CalloutInUseContext } from './frame';
import { PrivateCalloutVisibilityContext } from './visibility';

const styles = StyleSheet.create({ bar: { marginTop: spacing.s0050, backgroundColor: 'transparent' } });

interface CalloutCountdownBarProps {
  durationSeconds: number;
  /** Whether the countdown runs. */
  visible: boolean;
  bank: CountdownBank;
  overlay?: boolean;
  testID?: string;
}

/** Shows the countdown's remaining time as a draining bar, which pauses while the callout is hidden. */
function CalloutCountdownBar({ durationSeconds, visible, bank, overlay, testID }: CalloutCountdownBarProps) {
  const inputs = { durationSeconds, visible, bank };
  const [seed, setSeed] = useState(() => ({ ...inputs, remainingMs: remainingMsOf(bank, durationSeconds) }));
  // `bank` still holds the old duration's time: it is reset only after this render.
  if (seed.durationSeconds !== durationSeconds) setSeed({ ...inputs, remainingMs: durationSeconds * 1000 });
  else if (seed.bank !== bank || (visible && !seed.visible)) {
    setSeed({ ...inputs, remainingMs: remainingMsOf(bank, durationSeconds) });
  } else if (seed.visible !== visible) setSeed({ ...seed, visible });

  if (seed.remainingMs <= 0) return null;
  const seconds = seed.remainingMs / 1000;
  const bar = (
    <ProgressBar
      value={(seconds / durationSeconds) * 100}
      animationDirection="down"
      animationDuration={seconds}
      paused={!visible}
      size="xs"
      borderRadius="rounded"
      testID={testID}
    />
  );
  return overlay ? (
    <ThemeRegion theme="overlay" style={styles.bar}>
      {bar}
    </ThemeRegion>
  ) : (
    <View style={styles.bar}>{bar}</View>
  );
}

export interface CalloutTimeout {
  /** The countdown's length. It runs while the callout is visible and nobody is on it. */
  durationSeconds: number;
  onTimeout(): void;
}

/** Runs the countdown of the callout being rendered, and shows its bar. */
export function CalloutCountdown({
  onTimeout,
  ...bar
}: CalloutTimeout & { overlay?: boolean; testID: string }) {
  const isInUse = useContext(CalloutInUseContext);
  const isSeen = useIsSeen();
  const visible = useContext(PrivateCalloutVisibilityContext) && !isInUse && isSeen;
  const bank = useCalloutRuntime();
  usePausableCountdown(bar.durationSeconds, { visible, onTimeout, banked: bank });
  return <CalloutCountdownBar {...bar} visible={visible} bank={bank} />;
}
