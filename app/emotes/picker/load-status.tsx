/*
 * Fills the free space with a spinner, or with a failure text and a retry button once hasFailed is
 * set; the parent owns that flag and must clear it to bring the spinner back.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages, LoadFailure, LoadingSpinner } from '#app/components';

const messages = defineMessages({
  failed: { id: 'EmotePicker.failed', defaultMessage: "Your emotes didn't load" },
});

/** Takes the grid's place while the emotes load, or after they failed to. */
export function LoadStatus({ hasFailed, onRetry }: { hasFailed: boolean; onRetry(): void }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.status} testID="emote-picker-status">
      {hasFailed ? (
        <LoadFailure text={formatMessage(messages.failed)} onRetry={onRetry} testID="emote-picker-failed" />
      ) : (
        <LoadingSpinner />
      )}
    </View>
  );
}

/**
 * Declared below its user, which works because the component reads it only when it renders.
 */
const styles = StyleSheet.create({
  status: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
