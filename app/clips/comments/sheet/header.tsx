import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  BottomSheetHeaderCloseAction,
  CoreText,
  defineMessages,
  formatWholeNumber,
  spacing,
} from '#app/components';

export const messages = defineMessages({
  title: { id: 'iB2HHp', defaultMessage: 'Comments' },
  count: { id: 'Woefpx', defaultMessage: '{count, plural, one {# comment} other {# comments}}' },
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    paddingTop: spacing.s0150,
    paddingStart: spacing.s0200,
    paddingEnd: spacing.s0100,
  },
  close: { marginStart: 'auto' },
});

interface HeaderProps {
  commentCount: number;
  onClose(): void;
  testID?: string;
}

export function ClipCommentsSheetHeader({ commentCount, onClose, testID }: HeaderProps) {
  const intl = useIntl();
  return (
    <View style={styles.row} testID={testID}>
      <CoreText bold numberOfLines={1} accessibilityRole="header" testID={testID && `${testID}-title`}>
        {intl.formatMessage(messages.title)}
      </CoreText>
      {commentCount > 0 && (
        <CoreText
          bold
          color="alt-2"
          accessibilityLabel={intl.formatMessage(messages.count, { count: commentCount })}
          testID={testID && `${testID}-count`}
        >
          {formatWholeNumber(intl, commentCount)}
        </CoreText>
      )}
      <View style={styles.close}>
        <BottomSheetHeaderCloseAction onPress={onClose} testID={testID && `${testID}-close`} />
      </View>
    </View>
  );
}
