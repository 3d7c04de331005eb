import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { CoreText, defineMessages, LoadingSpinner, useTheme } from '#app/components';

const messages = defineMessages({
  connecting: { id: 'ChatConnectingTray.title', defaultMessage: 'Connecting to Chat' },
});

export interface ChatConnectingTrayProps {
  backgroundColor?: string;
  testID?: string;
}

/** A banner above the composer while the connection is lost. */
export function ChatConnectingTray({
  backgroundColor,
  testID = 'chat-connecting-tray',
}: ChatConnectingTrayProps) {
  const { colors, spacing } = useTheme();
  const label = useIntl().formatMessage(messages.connecting);
  return (
    <View
      testID={testID}
      accessible
      accessibilityRole="text"
      accessibilityLabel={label}
      accessibilityLiveRegion="polite"
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: spacing.s0050,
        paddingHorizontal: spacing.s0200,
        paddingVertical: spacing.s0100,
        borderTopWidth: 1,
        borderTopColor: colors.borderBase,
        backgroundColor: backgroundColor ?? colors.backgroundBody,
      }}
    >
      <LoadingSpinner size="small" delay={0} />
      <View testID={`${testID}-title`} style={{ flex: 1, minWidth: 0 }}>
        <CoreText bold color="alt-2" numberOfLines={1}>
          {label}
        </CoreText>
      </View>
    </View>
  );
}
