import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, LoadingSpinner, PageLoadFailure, spacing, Title } from '#app/components';

const messages = defineMessages({
  failed: { id: 'ProfilePanel.failed', defaultMessage: "This tab didn't load" },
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
  const text = useIntl().formatMessage(messages.failed);
  return <PageLoadFailure text={text} onRetry={onRetry} testID={testID} />;
}

const styles = StyleSheet.create({
  centred: {
    alignItems: 'center',
    gap: spacing.s0100,
    paddingHorizontal: spacing.s0200,
    paddingVertical: spacing.s0600,
  },
});
