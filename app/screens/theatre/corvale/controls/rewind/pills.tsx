/*
 * Draws the two pills over the scrubber: a button that returns to live, and a readout of the
 * distance during a drag. Both take their shape from `usePillStyle`, so one can stand in for the
 * other.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  commonColors,
  defineMessages,
  IconRadioNext,
  spacing,
} from '#app/components';
import { dvrBarMessages, usePillStyle } from '../../../dvr/bar';
import { vodElapsedLabel } from '../../../dvr/scrubber';
import { playerControlMessages } from '../../../player-overlay';

/**
 * The minus sign belongs to the message, so `time` must come without a sign.
 */
const messages = defineMessages({
  // A button: back to the live moment.
  goToLive: { id: 'En6sdm', defaultMessage: 'Live' },
  behind: { id: 'w527cx', defaultMessage: '-{time}' },
});

export function CorvaleDvrLivePill({ onReturnToLive, testID }: { onReturnToLive(): void; testID: string }) {
  const { formatMessage } = useIntl();
  const pill = usePillStyle();
  // `hitSlop` widens the touch area beyond the drawn pill without changing the layout.
  return (
    <CoreInteractive
      accessibilityHint={formatMessage(playerControlMessages.jumpToLive)}
      hitSlop={spacing.s0075}
      onPress={onReturnToLive}
      style={({ pressed }) => [pill, pressed && styles.pressed]}
      testID={testID}
    >
      <IconRadioNext size={20} fillColor={commonColors.white} />
      <CoreText bold color="overlay-alt">
        {formatMessage(messages.goToLive)}
      </CoreText>
    </CoreInteractive>
  );
}

interface CorvaleDvrSeekReadoutProps {
  behindSeconds: number;
  atLive: boolean;
  testID: string;
}

/** How far behind live the finger is. */
export function CorvaleDvrSeekReadout({ behindSeconds, atLive, testID }: CorvaleDvrSeekReadoutProps) {
  const { locale, formatMessage } = useIntl();
  // Rounded to whole seconds and kept at 0 or above: 12.4 becomes 12, and -3 becomes 0.
  const time = vodElapsedLabel(locale, Math.max(0, Math.round(behindSeconds)));
  // Hidden from screen readers, since the scrub bar has an accessibility value of its own.
  return (
    <View style={usePillStyle()} pointerEvents="none" aria-hidden testID={testID}>
      <CoreText bold color="overlay-alt" tabularNums>
        {atLive ? formatMessage(dvrBarMessages.live) : formatMessage(messages.behind, { time })}
      </CoreText>
    </View>
  );
}

const styles = StyleSheet.create({ pressed: { opacity: 0.6 } });
