import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import {
  CoreText,
  createThemeStyles,
  defineMessages,
  IconArrowUp,
  radii,
  SteadyInteractive,
  useTheme,
  useTimeoutCountdown,
} from '#app/components';

const messages = defineMessages({
  send: { id: 'Composer.send', defaultMessage: 'Send' },
  wait: {
    id: 'Composer.wait',
    defaultMessage: 'Send. You can write again in {seconds, plural, one {# second} other {# seconds}}.',
  },
});

const SIZE = 40;

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    button: {
      width: SIZE,
      height: SIZE,
      borderRadius: radii.rounded,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.backgroundButtonIconPrimary,
    },
    ready: { backgroundColor: colors.fillBrand },
    pressed: { opacity: 0.8 },
  }),
);

export interface SendButtonProps {
  /** Whether there is something to send. */
  isReady: boolean;
  /** Whether sending is blocked. The button stays pressable, so that a press can explain why. */
  isHeldBack: boolean;
  /**
   * Whether chat is connected. Given only for a draft that the field opened with: after a raid, a press that was meant for the
   * last channel must not send that draft.
   */
  isConnected?: boolean;
  /** When slow mode lets the viewer send again. */
  waitEndsAtMs: number | null;
  onPress(): void;
}

/** The send button, which counts down during slow mode. */
export function SendButton({
  isReady,
  isHeldBack,
  isConnected = true,
  waitEndsAtMs,
  onPress,
}: SendButtonProps) {
  const { formatMessage } = useIntl();
  const theme = useTheme();
  const styles = stylesOf(theme);
  const { secondsRemaining: seconds } = useTimeoutCountdown(waitEndsAtMs);
  const isWaiting = seconds > 0;
  const isBright = isReady && !isWaiting && !isHeldBack;
  return (
    <SteadyInteractive
      meaning={String(isConnected)}
      onPress={onPress}
      disabled={!isReady && !isWaiting}
      accessibilityLabel={formatMessage(isWaiting ? messages.wait : messages.send, { seconds })}
      style={({ pressed }) => [styles.button, isBright && styles.ready, pressed && styles.pressed]}
      testID="composer-send"
    >
      {isWaiting ? (
        <CoreText type="caption" bold tabularNums>
          {seconds}
        </CoreText>
      ) : (
        <IconArrowUp size={20} fillColor={isBright ? 'buttonPrimaryTextColor' : 'textAlt2'} />
      )}
    </SteadyInteractive>
  );
}
