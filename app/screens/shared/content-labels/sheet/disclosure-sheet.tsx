import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { BottomSheet, type BottomSheetProps, Button, defineMessages, spacing, Title } from '#app/components';

const messages = defineMessages({ close: { id: 'kixPc8', defaultMessage: 'Close' } });

interface DisclosureSheetProps
  extends Pick<BottomSheetProps, 'visible' | 'onClose' | 'onClosed' | 'children'> {
  title: string;
  /** A button above "Close". */
  action?: ReactNode;
  testID: string;
}

/** The frame of a disclosure. The title is part of the body, where a long channel name can wrap. */
export function DisclosureSheet({ title, action, testID, children, ...sheet }: DisclosureSheetProps) {
  const { formatMessage } = useIntl();
  return (
    <BottomSheet {...sheet} accessibilityLabel={title}>
      <View style={styles.stack} testID={testID}>
        <Title size="title">{title}</Title>
        {children}
        <View style={[styles.stack, styles.buttons]}>
          {action}
          <Button variant="secondary" fullWidth onPress={sheet.onClose} testID={`${testID}-close`}>
            {formatMessage(messages.close)}
          </Button>
        </View>
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  stack: { gap: spacing.s0100 },
  buttons: { marginTop: spacing.s0100 },
});
