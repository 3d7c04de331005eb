import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, defineMessages, LoadingSpinner, spacing, Title } from '#app/components';

const messages = defineMessages({
  failed: { id: 'ProfilePanel.failed', defaultMessage: 'This tab could not be loaded' },
  failedHint: { id: 'ProfilePanel.failedHint', defaultMessage: 'Check your connection and try again.' },
  retry: { id: 'ProfilePanel.retry', defaultMessage: 'Try again' },
});

interface PanelMessageProps {
  title: string;
  description?: string;
  children?: ReactNode;
  testID: string;
}

/** A centred message in place of a tab's content. */
export function PanelMessage({ title, description, children, testID }: PanelMessageProps) {
  return (
    <View style={styles.centred} testID={testID}>
      <Title size="title" textAlign="center">
        {title}
      </Title>
      {description && (
        <CoreText muted textAlign="center">
          {description}
        </CoreText>
      )}
      {children}
    </View>
  );
}

export function PanelLoading({ testID }: { testID: string }) {
  return (
    <View style={styles.centred} testID={testID}>
      <LoadingSpinner />
    </View>
  );
}

export function PanelError({ onRetry, testID }: { onRetry(): void; testID: string }) {
  const { formatMessage } = useIntl();
  return (
    <PanelMessage
      title={formatMessage(messages.failed)}
      description={formatMessage(messages.failedHint)}
      testID={testID}
    >
      <Button variant="secondary" onPress={onRetry} testID={`${testID}-retry`}>
        {formatMessage(messages.retry)}
      </Button>
    </PanelMessage>
  );
}

const styles = StyleSheet.create({
  centred: {
    alignItems: 'center',
    gap: spacing.s0100,
    paddingHorizontal: spacing.s0200,
    paddingVertical: spacing.s0600,
  },
});
