import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CrashFallbackLayout, useTheme } from '#app/components';
import { messages } from './messages';

/** Replaces a gate that crashed. The video stays blocked. */
export function ContentGateCrashCover({ onGoBack }: { onGoBack(): void }) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <View style={StyleSheet.absoluteFill}>
      <CrashFallbackLayout
        heading={formatMessage(messages.crashHeading)}
        body={formatMessage(messages.crashBody)}
        retryLabel={formatMessage(messages.goBack)}
        onRetry={onGoBack}
        backgroundColor={colors.backgroundBody}
        testID="theatre-content-gate-crash"
      />
    </View>
  );
}
