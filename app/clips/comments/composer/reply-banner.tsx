import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  spacing,
  useMinimumHitArea,
  useTheme,
} from '#app/components';

const messages = defineMessages({
  replyingTo: { id: 'yAwrR1', defaultMessage: 'Replying to <bold>@{name}</bold>' },
  separator: { id: '45fEAd', defaultMessage: '•' },
  cancel: { id: 'G1kuB7', defaultMessage: 'Cancel' },
  cancelReply: { id: '4u4Wne', defaultMessage: 'Cancel reply' },
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    paddingHorizontal: spacing.s0200,
    paddingVertical: spacing.s0100,
  },
  label: { flexShrink: 1 },
});

const bold = (chunks: ReactNode) => (
  <CoreText key="name" bold>
    {chunks}
  </CoreText>
);

interface ReplyBannerProps {
  displayName: string;
  onCancel(): void;
  testID?: string;
}

export function ReplyBanner({
  displayName,
  onCancel,
  testID = 'clip-comment-reply-banner',
}: ReplyBannerProps) {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const hitArea = useMinimumHitArea();
  return (
    <View style={[styles.row, { backgroundColor: colors.backgroundBase }]} testID={testID}>
      <View style={styles.label}>
        <CoreText type="caption" color="alt-2" numberOfLines={1}>
          {formatMessage(messages.replyingTo, { name: displayName, bold })}
        </CoreText>
      </View>
      <View aria-hidden>
        <CoreText type="caption" color="alt-2">
          {formatMessage(messages.separator)}
        </CoreText>
      </View>
      <CoreInteractive
        {...hitArea}
        onPress={onCancel}
        accessibilityLabel={formatMessage(messages.cancelReply)}
        testID={`${testID}-cancel`}
      >
        <CoreText type="caption" color="link" bold>
          {formatMessage(messages.cancel)}
        </CoreText>
      </CoreInteractive>
    </View>
  );
}
