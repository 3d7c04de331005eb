import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { IconButton, Title } from '../core';
import { defineMessages } from '../format';
import { BackIcon } from '../icons';
import { spacing } from '../theme';
import { BottomSheetHeaderCloseAction } from './sheet-header';

const messages = defineMessages({ back: { id: 'Sheet.back', defaultMessage: 'Back' } });

interface SheetPageHeaderProps {
  title: string;
  /** Called for the back button, which only a sub-page has. */
  onBack?(): void;
  onClose(): void;
  /** The sheet's test id; the buttons append "-back" and "-close". */
  testID: string;
}

/** The `header` of a sheet that has sub-pages. */
export function SheetPageHeader({ title, onBack, onClose, testID }: SheetPageHeaderProps) {
  const { formatMessage } = useIntl();
  return (
    <View style={[styles.header, onBack && styles.withBack]}>
      {onBack && (
        <IconButton
          icon={<BackIcon size={24} />}
          accessibilityLabel={formatMessage(messages.back)}
          onPress={onBack}
          testID={`${testID}-back`}
        />
      )}
      <View style={styles.title}>
        <Title size="title" ellipsis>
          {title}
        </Title>
      </View>
      <BottomSheetHeaderCloseAction onPress={onClose} testID={`${testID}-close`} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: spacing.s0200,
    paddingBottom: spacing.s0100,
    paddingStart: spacing.s0200,
    paddingEnd: spacing.s0100,
  },
  withBack: { paddingStart: spacing.s0050 },
  title: { flex: 1 },
});
