import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet } from 'react-native';
import { create } from 'zustand';
import { Button, CoreText, spacing } from '#app/components';
import { messages } from './messages';

interface UnreleasedAcks {
  acked: ReadonlySet<string>;
  isAcked(installationId: string): boolean;
  ack(installationId: string): void;
  reset(): void;
}

/** The test extensions that the viewer has accepted. Kept in memory, so each run of the app asks again. */
export const useUnreleasedAckStore = create<UnreleasedAcks>((set, get) => ({
  acked: new Set(),
  isAcked: (id) => get().acked.has(id),
  ack(id) {
    if (!get().isAcked(id)) set({ acked: new Set(get().acked).add(id) });
  },
  reset: () => set({ acked: new Set() }),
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
