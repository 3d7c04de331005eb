import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, StatusText } from '../core';
import { defineMessages } from '../format';
import { IconWarning } from '../icons';
import { spacing, useTheme } from '../theme';

export const loadFailureMessages = defineMessages({
  page: { id: '4dKwlX', defaultMessage: "This page didn't load" },
  hint: { id: 'LoadFailure.hint', defaultMessage: 'Check your connection, then try again.' },
  retry: { id: 'LoadFailure.retry', defaultMessage: 'Try again' },
});

const SIGN_SIZE = 72;

const styles = StyleSheet.create({
  page: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0200,
    padding: spacing.s0300,
  },
  sign: {
    width: SIGN_SIZE,
    height: SIGN_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIGN_SIZE / 2,
  },
  texts: { gap: spacing.s0050, maxWidth: 420 },
  part: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0100,
    padding: spacing.s0200,
  },
});

interface LoadFailureProps {
  /** What didn't load, as a whole sentence without a full stop: "The feed didn't load". */
  text: string;
  onRetry(): void;
  testID: string;
}

/** Replaces a page, tab or sheet that failed to load. The retry button's test id ends in "-retry". */
export function PageLoadFailure({
  text,
  hint,
  onRetry,
  testID,
}: LoadFailureProps & {
  /** Replaces the advice to check the connection. */
  hint?: string;
}) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <View style={styles.page} testID={testID}>
      <View style={[styles.sign, { backgroundColor: colors.backgroundAlt }]} aria-hidden>
        <IconWarning size={32} fillColor="textAlt2" />
      </View>
      <View style={styles.texts}>
        <StatusText type="title" bold textAlign="center" accessibilityRole="header">
          {text}
        </StatusText>
        <CoreText color="alt" textAlign="center">
          {hint ?? formatMessage(loadFailureMessages.hint)}
        </CoreText>
      </View>
      <Button onPress={() => onRetry()} testID={`${testID}-retry`}>
        {formatMessage(loadFailureMessages.retry)}
      </Button>
    </View>
  );
}

/** Replaces a part of a page that failed to load, such as a tray, a section or the end of a list. */
export function LoadFailure({ text, onRetry, testID }: LoadFailureProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.part} testID={testID}>
      <StatusText color="alt" textAlign="center">
        {text}
      </StatusText>
      <Button size="small" variant="secondary" onPress={() => onRetry()} testID={`${testID}-retry`}>
        {formatMessage(loadFailureMessages.retry)}
      </Button>
    </View>
  );
}
