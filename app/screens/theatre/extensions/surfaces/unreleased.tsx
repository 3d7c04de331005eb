import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet } from 'react-native';
import { Button, CoreText, spacing } from '#app/components';
import { createViewerStore } from '#app/platform';
import { messages } from './messages';

interface UnreleasedAcks {
  acked: ReadonlySet<string>;
  ack(installationId: string): void;
}

/** The test extensions that the viewer has accepted. Kept in memory, so each run of the app asks again. */
export const useUnreleasedAckStore = createViewerStore<UnreleasedAcks>((set, get) => ({
  acked: new Set(),
  ack: (id) => set({ acked: new Set(get().acked).add(id) }),
}));

export function UnreleasedExtensionWarning({
  onAccept,
  onLearnMore,
  testID = 'unreleased-extension',
}: {
  onAccept(): void;
  onLearnMore?: () => void;
  testID?: string;
}) {
  const { formatMessage } = useIntl();
  return (
    <ScrollView contentContainerStyle={styles.column} testID={testID}>
      <CoreText textAlign="center">{formatMessage(messages.unreleased)}</CoreText>
      <Button fullWidth onPress={onAccept} testID={`${testID}-accept`}>
        {formatMessage(messages.accept)}
      </Button>
      <Button fullWidth variant="secondary" onPress={onLearnMore} testID={`${testID}-learn-more`}>
        {formatMessage(messages.learnMore)}
      </Button>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  column: { flexGrow: 1, justifyContent: 'center', padding: spacing.s0200, gap: spacing.s0200 },
});
