import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, defineMessages, LoadingSpinner, spacing } from '#app/components';

const messages = defineMessages({
  failed: { id: 'EmotePicker.failed', defaultMessage: "Your emotes couldn''t be loaded." },
  retry: { id: 'EmotePicker.retry', defaultMessage: 'Try again' },
});

/** Takes the grid's place while the emotes load, or after they failed to. */
export function LoadStatus({ hasFailed, onRetry }: { hasFailed: boolean; onRetry(): void }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.status} testID="emote-picker-status">
      {hasFailed ? (
        <>
          <CoreText color="alt-2">{formatMessage(messages.failed)}</CoreText>
          <View>
            <Button variant="secondary" onPress={() => onRetry()} testID="emote-picker-retry">
              {formatMessage(messages.retry)}
            </Button>
          </View>
        </>
      ) : (
        <LoadingSpinner />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  status: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.s0150 },
});
