import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { BackButton, defineMessages, IconButton, IconClose, Title } from '#app/components';

const messages = defineMessages({ close: { id: 'RewardCenter.close', defaultMessage: 'Close' } });

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingTop: 10, paddingEnd: 5 },
  title: { flex: 1 },
});

export interface RewardCenterHeaderProps {
  title: string;
  /** What screen readers say in place of the title. */
  accessibilityLabel?: string;
  onClose(): void;
  onBack?(): void;
  testID?: string;
}

export function RewardCenterHeader(props: RewardCenterHeaderProps) {
  const { title, accessibilityLabel, onClose, onBack, testID = 'reward-center-header' } = props;
  const { formatMessage } = useIntl();
  return (
    <View style={styles.row} testID={`${testID}-row`}>
      {onBack && <BackButton iconSize={20} onPress={onBack} testID={`${testID}-back`} />}
      <View
        style={styles.title}
        {...(accessibilityLabel
          ? { accessible: true, accessibilityLabel, accessibilityRole: 'header' }
          : null)}
      >
        <Title size="title" testID={`${testID}-title`}>
          {title}
        </Title>
      </View>
      <IconButton
        variant="secondary"
        icon={<IconClose size={20} fillColor="textBase" />}
        accessibilityLabel={formatMessage(messages.close)}
        onPress={() => onClose()}
        testID={`${testID}-close`}
      />
    </View>
  );
}
