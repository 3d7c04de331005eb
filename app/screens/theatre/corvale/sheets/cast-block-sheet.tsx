import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  BottomSheet,
  BottomSheetHeaderCloseAction,
  Button,
  CoreText,
  defineMessages,
  spacing,
} from '#app/components';
import { useCorvaleCastBlockSheetOpen, useCorvaleCastBlockSheetStore } from '../stores';

const messages = defineMessages({
  title: { id: 'CastBlock.sheetTitle', defaultMessage: 'Casting is Not Available' },
  body: {
    id: 'CastBlock.sheetBody',
    defaultMessage:
      "Casting is not currently supported for Vertical-only streams. We''re working on enabling this soon.",
  },
  gotIt: { id: 'CastBlock.gotIt', defaultMessage: 'Got It' },
});

const TEST_ID = 'corvale-cast-block-sheet';

/** Explains why a vertical-only stream can't be cast. */
export function CorvaleCastBlockSheet() {
  const { formatMessage } = useIntl();
  const close = useCorvaleCastBlockSheetStore((state) => state.close);
  return (
    <BottomSheet
      visible={useCorvaleCastBlockSheetOpen()}
      onClose={close}
      title={formatMessage(messages.title)}
      titleAlignment="center"
      dismissOnDrag
      headerActionsEnd={<BottomSheetHeaderCloseAction onPress={close} testID={`${TEST_ID}-close`} />}
      testID={TEST_ID}
    >
      <View style={styles.body}>
        <CoreText testID={`${TEST_ID}-body`}>{formatMessage(messages.body)}</CoreText>
        <Button fullWidth onPress={close} testID={`${TEST_ID}-action`}>
          {formatMessage(messages.gotIt)}
        </Button>
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ body: { gap: spacing.s0300 } });
