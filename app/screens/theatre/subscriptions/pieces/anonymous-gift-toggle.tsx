import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, SwitchRow, useTheme } from '#app/components';
import { LottieView } from '#app/components/lottie';
import { useKeyedState, useReduceMotion } from '#app/platform';
import { loadGhostAnimation } from '../art';

const messages = defineMessages({
  // A switch: hides who gives.
  label: { id: 'AnonymousGift.label', defaultMessage: 'Anonymous' },
  hint: { id: 'AnonymousGift.hint', defaultMessage: 'Hides your name from chat and from the recipients' },
});

const styles = StyleSheet.create({
  row: { justifyContent: 'space-between' },
  overSwitch: { position: 'absolute', end: 0, top: 10, width: 48, height: 24 },
  ghost: { position: 'absolute', bottom: '100%', width: '100%', aspectRatio: 1.28 },
});

/** Plays once, above its parent, each time `isPlaying` turns on. */
export function AnonymousGiftGhost({
  isPlaying,
  testID = 'anonymous-gift-ghost',
}: {
  isPlaying: boolean;
  testID?: string;
}) {
  const source = loadGhostAnimation(useTheme().name === 'light' ? 'light' : 'dark');
  const reduceMotion = useReduceMotion();
  const [isFinished, setFinished] = useKeyedState(isPlaying, false);
  if (!isPlaying || isFinished || reduceMotion) return null;
  return (
    <View pointerEvents="none" aria-hidden style={styles.ghost} testID={testID}>
      <LottieView
        source={source}
        onFinish={() => setFinished(true)}
        style={StyleSheet.absoluteFill}
        testID={`${testID}-lottie`}
      />
    </View>
  );
}

export interface AnonymousGiftToggleProps {
  value: boolean;
  onChange(isAnonymous: boolean): void;
  disabled?: boolean;
}

export function AnonymousGiftToggle({ value, onChange, disabled }: AnonymousGiftToggleProps) {
  const { formatMessage } = useIntl();
  const label = formatMessage(messages.label);
  return (
    <SwitchRow
      checked={value}
      onValueChange={onChange}
      disabled={disabled}
      accessibilityLabel={label}
      accessibilityHint={formatMessage(messages.hint)}
      style={styles.row}
      testID="anonymous-gift-toggle"
    >
      <CoreText>{label}</CoreText>
      <View style={styles.overSwitch} pointerEvents="none">
        <AnonymousGiftGhost isPlaying={value} />
      </View>
    </SwitchRow>
  );
}
