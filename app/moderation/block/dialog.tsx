/*
 * Asks the viewer to confirm a block or an unblock. It keeps no state and changes no block itself:
 * the parent opens it by setting `mode`, acts in `onConfirm`, and closes it in `onCancel` by
 * setting `mode` back to null.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { ConfirmationDialog, CoreText, defineMessages, spacing } from '#app/components';
import type { BlockMode } from './change-block';

/**
 * `block` and `unblock` are also looked up by `mode` for the button's label, so these keys have to
 * match `BlockMode`.
 */
const messages = defineMessages({
  blockTitle: { id: 'Block.title', defaultMessage: 'Block {displayName}' },
  block: { id: 'Block.block', defaultMessage: 'Block' },
  blockBody: {
    id: 'Block.body',
    defaultMessage:
      'Blocking will hide all streams and clips of this person, filter them out of all chat, and prevent them from contacting you.',
  },
  manage: {
    id: 'Block.manage',
    defaultMessage: 'You can manage your blocked list at any time from settings.',
  },
  unblock: { id: 'Block.unblock', defaultMessage: 'Unblock' },
  unblockBody: { id: 'Block.unblockBody', defaultMessage: 'Are you sure you want to unblock {displayName}?' },
});

interface BlockConfirmationDialogProps {
  /** What the dialog asks; null hides it. */
  mode: BlockMode | null;
  targetDisplayName: string;
  /**
   * The parent does the work here. `onCancel` follows, so that call alone doesn't mean that the
   * viewer declined.
   */
  onConfirm(): void;
  /** Called whenever the dialog closes, also right after `onConfirm`. */
  onCancel(): void;
  testID?: string;
}

export function BlockConfirmationDialog(props: BlockConfirmationDialogProps) {
  const { mode, targetDisplayName: displayName, testID = 'block-confirmation-dialog' } = props;
  const { formatMessage } = useIntl();
  // Stays below `useIntl`, so that the hook runs whether or not the dialog is hidden.
  if (!mode) return null;
  const isBlock = mode === 'block';
  // A block names the person in the title, an unblock in the body. Both texts get `displayName`,
  // and the one without the placeholder ignores it.
  return (
    <ConfirmationDialog
      show
      title={formatMessage(isBlock ? messages.blockTitle : messages.unblock, { displayName })}
      actionButtonProps={{
        label: formatMessage(messages[mode]),
        variant: 'destructive',
        onAction: props.onConfirm,
      }}
      onRequestClose={props.onCancel}
      testID={testID}
    >
      <View style={styles.body}>
        <CoreText testID={`${testID}-body`}>
          {formatMessage(isBlock ? messages.blockBody : messages.unblockBody, { displayName })}
        </CoreText>
        {isBlock && <CoreText color="alt-2">{formatMessage(messages.manage)}</CoreText>}
      </View>
    </ConfirmationDialog>
  );
}

const styles = StyleSheet.create({ body: { gap: spacing.s0200 } });
