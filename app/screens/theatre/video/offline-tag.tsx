import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { CoreText, radii, spacing, useTheme } from '#app/components';
import { messages } from './messages';

interface OfflineTagProps {
  channelLogin: string;
  testID?: string;
}

export function OfflineTag({ channelLogin, testID = 'offline-tag' }: OfflineTagProps) {
  const { colors } = useTheme();
  const { formatMessage } = useIntl();
  return (
    <View
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        alignSelf: 'flex-start',
        gap: spacing.s0050,
        paddingHorizontal: spacing.s0100,
        paddingVertical: spacing.s0050,
        borderRadius: radii.medium,
        backgroundColor: colors.backgroundOverlay,
      }}
      testID={testID}
    >
      <CoreText type="caption" color="overlay" testID="offline-tag-label">
        {formatMessage(messages.wentOffline, { channelLogin })}
      </CoreText>
    </View>
  );
}
