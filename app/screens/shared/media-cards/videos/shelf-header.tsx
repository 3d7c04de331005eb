import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, defineMessages, spacing } from '#app/components';

const MIN_HEIGHT = 44;

const messages = defineMessages({
  viewAll: { id: 'PoGTJA', defaultMessage: 'View all' },
  viewAllLabel: { id: 'VideoShelf.viewAllLabel', defaultMessage: 'View all: {title}' },
});

interface VideoShelfHeaderProps {
  title: string;
  onViewAll?(): void;
  viewAllTestID: string;
}

export function VideoShelfHeader({ title, onViewAll, viewAllTestID }: VideoShelfHeaderProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.header}>
      <View style={styles.title}>
        <CoreText bold transform="uppercase" accessibilityRole="header">
          {title}
        </CoreText>
      </View>
      {onViewAll && (
        <CoreInteractive
          accessibilityLabel={formatMessage(messages.viewAllLabel, { title })}
          onPress={onViewAll}
          style={styles.viewAll}
          testID={viewAllTestID}
        >
          <CoreText color="link">{formatMessage(messages.viewAll)}</CoreText>
        </CoreInteractive>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    minHeight: MIN_HEIGHT,
    paddingHorizontal: spacing.s0200,
  },
  title: { flex: 1 },
  viewAll: { minHeight: MIN_HEIGHT, justifyContent: 'center' },
});
