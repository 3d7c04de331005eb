import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, defineMessages, spacing } from '#app/components';
import { accessibility, useAnnouncement } from '#app/platform';
import { announcementOf, type DataFetchError, getLoadErrorContent } from './content';

const messages = defineMessages({ refresh: { id: 'o3BCyd', defaultMessage: 'Refresh' } });

const styles = StyleSheet.create({
  column: {
    minHeight: 200,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0100,
    padding: spacing.s0200,
  },
  action: { marginTop: spacing.s0100 },
});

export interface ErrorStateProps {
  error: DataFetchError;
  onRetry?(): void;
}

/** Stands in place of offers that could not be loaded. */
export function ErrorState({ error, onRetry }: ErrorStateProps) {
  const intl = useIntl();
  const content = getLoadErrorContent(intl, error.type);
  const announcement = announcementOf(content);
  useAnnouncement(announcement);
  function retry() {
    onRetry?.();
    accessibility().announce(announcement);
  }
  return (
    <View style={styles.column} testID="support-panel-error-state">
      {content.title !== undefined && (
        <CoreText bold textAlign="center" testID="support-panel-error-title">
          {content.title}
        </CoreText>
      )}
      <CoreText muted textAlign="center" testID="support-panel-error-message">
        {content.message}
      </CoreText>
      {error.retryable && onRetry && (
        <View style={styles.action}>
          <Button variant="primary" onPress={retry} testID="support-panel-error-retry">
            {intl.formatMessage(messages.refresh)}
          </Button>
        </View>
      )}
    </View>
  );
}
