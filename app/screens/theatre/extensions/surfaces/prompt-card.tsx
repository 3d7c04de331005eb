import { type ReactNode, useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, spacing } from '#app/components';
import { clock } from '#app/platform';
import { messages } from './messages';

/** Longer than a double tap, whose second half would otherwise confirm the next prompt in the queue. */
const CONFIRM_DELAY_MS = 600;

interface PromptCardProps {
  title: string;
  children: ReactNode;
  confirmLabel: string;
  /** Called when the viewer confirms. Without it the button stays disabled. */
  onConfirm?: () => void;
  onCancel?: () => void;
  testID: string;
}

/** A question that an extension asks. Key it by the request: it takes one answer. */
export function PromptCard({ title, children, confirmLabel, onConfirm, onCancel, testID }: PromptCardProps) {
  const { formatMessage } = useIntl();
  const [isArmed, setArmed] = useState(false);
  useEffect(() => {
    const timer = clock().setTimeout(() => setArmed(true), CONFIRM_DELAY_MS);
    return () => clock().clearTimeout(timer);
  }, []);
  const hasAnswered = useRef(false);
  const once = (answer?: () => void) => () => {
    if (hasAnswered.current) return;
    hasAnswered.current = true;
    answer?.();
  };
  return (
    <View style={styles.card} testID={testID}>
      <CoreText type="title" bold numberOfLines={2} accessibilityRole="header">
        {title}
      </CoreText>
      {children}
      <View style={styles.buttons}>
        <Button variant="secondary" onPress={once(onCancel)} testID={`${testID}-cancel`}>
          {formatMessage(messages.cancel)}
        </Button>
        <Button disabled={!isArmed || !onConfirm} onPress={once(onConfirm)} testID={`${testID}-confirm`}>
          {confirmLabel}
        </Button>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.s0100 },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: spacing.s0100,
    marginTop: spacing.s0100,
  },
});
