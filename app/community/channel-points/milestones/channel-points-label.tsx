import { useIntl } from 'react-intl';
import { View } from 'react-native';
import {
  CoreText,
  createThemeStyles,
  defineMessages,
  IconChannelPoints,
  spacing,
  useTheme,
} from '#app/components';
import { layout } from './styles';

const messages = defineMessages({
  label: {
    id: 'ChannelPointsLabel.label',
    defaultMessage: '{channelPoints, plural, one {# Channel Point} other {# Channel Points}}',
  },
});

const chipStyleOf = createThemeStyles(({ colors, radii }) => ({
  paddingHorizontal: spacing.s0050,
  borderRadius: radii.small,
  backgroundColor: colors.backgroundAlt,
}));

export function ChannelPointsLabel({ channelPoints, testID }: { channelPoints: number; testID: string }) {
  const intl = useIntl();
  return (
    <View
      style={[layout.tightRow, chipStyleOf(useTheme())]}
      accessible
      role="img"
      accessibilityLabel={intl.formatMessage(messages.label, { channelPoints })}
      testID={testID}
    >
      <IconChannelPoints size={14} fillColor="textBase" />
      <CoreText type="caption">{intl.formatNumber(channelPoints)}</CoreText>
    </View>
  );
}
