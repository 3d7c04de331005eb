import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, IconButton, IconMore, Pill, spacing } from '#app/components';

const messages = defineMessages({
  title: { id: 'wMVzrS', defaultMessage: "{channel}'s Rewards" },
  multiplier: { id: '0wbrg+', defaultMessage: '{bonus, number}X Multiplier' },
  options: { id: '0Reavo', defaultMessage: 'Options' },
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    minHeight: 44,
    paddingHorizontal: spacing.s0100,
  },
  title: { flex: 1 },
});

interface ChannelPointsHeaderProps {
  displayName: string;
  earnMultiplier: number;
  onOpenOptions(): void;
  testID?: string;
}

export function ChannelPointsHeader(props: ChannelPointsHeaderProps) {
  const { displayName, earnMultiplier, onOpenOptions, testID = 'channel-points-header' } = props;
  const { formatMessage } = useIntl();
  return (
    <View style={styles.row} testID={testID}>
      <View style={styles.title}>
        <CoreText bold numberOfLines={1} accessibilityRole="header" testID={`${testID}-title`}>
          {formatMessage(messages.title, { channel: displayName })}
        </CoreText>
      </View>
      {earnMultiplier > 1 && (
        <View>
          <Pill
            type="subtle"
            transform="none"
            label={formatMessage(messages.multiplier, { bonus: earnMultiplier })}
            testID={`${testID}-multiplier`}
          />
        </View>
      )}
      <IconButton
        variant="secondary"
        size="small"
        icon={<IconMore size={20} fillColor="textAlt" />}
        accessibilityLabel={formatMessage(messages.options)}
        onPress={() => onOpenOptions()}
        testID={`${testID}-options`}
      />
    </View>
  );
}
