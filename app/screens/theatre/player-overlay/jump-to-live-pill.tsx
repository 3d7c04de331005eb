import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import {
  buttonMetrics,
  CoreInteractive,
  CoreText,
  commonColors,
  IconRadioNext,
  spacing,
} from '#app/components';
import { usePillStyle } from '../dvr/bar';
import { messages } from './messages';

const ICON_SIZE = buttonMetrics.heightSmall - 2 * spacing.s0100;

export function DvrJumpToLivePill({
  onReturnToLive,
  isIconOnly = false,
  testID = 'dvr-jump-to-live',
}: {
  onReturnToLive(): void;
  isIconOnly?: boolean;
  testID?: string;
}) {
  const { formatMessage } = useIntl();
  const pill = usePillStyle();
  return (
    <CoreInteractive
      accessibilityLabel={formatMessage(messages.live)}
      accessibilityHint={formatMessage(messages.jumpToLive)}
      hitSlop={spacing.s0100}
      onPress={onReturnToLive}
      style={({ pressed }) => [pill, pressed && styles.pressed]}
      testID={testID}
    >
      <IconRadioNext size={ICON_SIZE} fillColor={commonColors.white} />
      {!isIconOnly && (
        <CoreText bold color="overlay-alt">
          {formatMessage(messages.live)}
        </CoreText>
      )}
    </CoreInteractive>
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.6 },
});
