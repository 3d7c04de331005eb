import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button, CoreText, IconPlatformShare, LoadingSpinner, StatusText, spacing } from '#app/components';
import { buildChannelLink, useSystemShare } from '#app/components/share';
import { messages } from './messages';
import { FallenMascot, SleepingCat } from './pictures';

/** Centres its children, and scrolls where the sheet is too low for them, as in landscape. */
const Centred = ({ children, testID }: { children: ReactNode; testID: string }) => (
  <ScrollView style={styles.fill} contentContainerStyle={styles.centred} testID={testID}>
    {children}
  </ScrollView>
);

export const LoadingState = ({ testID }: { testID: string }) => (
  <Centred testID={testID}>
    <LoadingSpinner />
  </Centred>
);

export function EmptyState({ channelLogin, testID }: { channelLogin: string; testID: string }) {
  const { formatMessage } = useIntl();
  const share = useSystemShare();
  return (
    <Centred testID={testID}>
      <View style={styles.empty}>
        <View aria-hidden testID={`${testID}-art`}>
          <SleepingCat />
        </View>
        <CoreText bold textAlign="center" testID={`${testID}-text`}>
          {formatMessage(messages.empty)}
        </CoreText>
        <View>
          <Button
            icon={IconPlatformShare}
            onPress={() => void share(buildChannelLink(channelLogin))}
            testID={`${testID}-share`}
          >
            {formatMessage(messages.share)}
          </Button>
        </View>
      </View>
    </Centred>
  );
}

export function ErrorState({ onRetry, testID }: { onRetry(): void; testID: string }) {
  const { formatMessage } = useIntl();
  return (
    <Centred testID={testID}>
      <View style={styles.error}>
        <View aria-hidden testID={`${testID}-art`}>
          <FallenMascot />
        </View>
        <View style={styles.errorTexts}>
          <StatusText bold>{formatMessage(messages.errorTitle)}</StatusText>
          <CoreText color="alt-2" testID={`${testID}-text`}>
            {formatMessage(messages.error)}
          </CoreText>
          <Button onPress={onRetry} testID={`${testID}-retry`}>
            {formatMessage(messages.refresh)}
          </Button>
        </View>
      </View>
    </Centred>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  centred: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  empty: { maxWidth: 240, alignItems: 'center', gap: spacing.s0200 },
  error: {
    width: '100%',
    maxWidth: 400,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0200,
  },
  errorTexts: { flexShrink: 1, alignItems: 'flex-start', gap: spacing.s0100 },
});
