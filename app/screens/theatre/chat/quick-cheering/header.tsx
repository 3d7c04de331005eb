/*
 * Draws the title row of the sheet, with the balance, a button for getting Zibs and one for
 * closing. The presence of onBack decides the mode: with it the row has a back button and the
 * add-message title, without it the title of quick cheer itself. The row changes no page and
 * closes nothing on its own, but calls the handlers it is given.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { GetZibsButton } from '#app/commerce/zibs';
import {
  BackButton,
  BottomSheetHeaderCloseAction,
  CoreText,
  defineMessages,
  spacing,
  Title,
} from '#app/components';
import { messages as shared } from './messages';

const messages = defineMessages({
  balance: {
    id: 'QuickCheer.balance',
    defaultMessage: 'You have {zibs, plural, one {# Zib} other {# Zibs}}',
  },
});

interface QuickCheerHeaderProps {
  /**
   * Null leaves the balance line out, while 0 is still shown as a balance.
   */
  zibsBalance: number | null;
  /** Called by the back button, which only the add-message page has. */
  onBack?(): void;
  onGetZibs(): void;
  onClose(): void;
}

export function QuickCheerHeader({ zibsBalance, onBack, onGetZibs, onClose }: QuickCheerHeaderProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={[styles.header, onBack && styles.withBack]}>
      {onBack && <BackButton onPress={onBack} testID="quick-cheer-back" />}
      <View style={styles.titles}>
        <Title size="title" ellipsis>
          {formatMessage(onBack ? shared.addMessage : shared.title)}
        </Title>
        {zibsBalance !== null && (
          <CoreText type="caption" muted numberOfLines={1} testID="quick-cheer-balance">
            {formatMessage(messages.balance, { zibs: zibsBalance })}
          </CoreText>
        )}
      </View>
      <GetZibsButton variant="secondary" onPress={onGetZibs} testID="quick-cheer-get-zibs" />
      <BottomSheetHeaderCloseAction onPress={onClose} testID="quick-cheer-close" />
    </View>
  );
}

/**
 * withBack applies only next to a back button, so a title that stands alone isn't pulled past the
 * start edge.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050, marginEnd: -spacing.s0100 },
  withBack: { marginStart: -spacing.s0150 },
  titles: { flex: 1 },
});
