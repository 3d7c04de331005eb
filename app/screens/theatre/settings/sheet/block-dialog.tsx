import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { ConfirmationDialog, CoreText, defineMessages, useSnackbar } from '#app/components';
import { changeBlock } from '#app/moderation/block';

const messages = defineMessages({
  title: { id: 'BlockChannel.title', defaultMessage: 'Block {name}?' },
  body: {
    id: 'BlockChannel.body',
    defaultMessage: 'You will leave this stream and no longer see messages from {name}.',
  },
  block: { id: 'BlockChannel.block', defaultMessage: 'Block' },
  blocked: { id: 'BlockChannel.blocked', defaultMessage: 'You blocked {name}.' },
  failed: { id: 'BlockChannel.failed', defaultMessage: 'Could not block {name}. Please try again.' },
});

interface BlockChannelConfirmDialogProps {
  show: boolean;
  onClose(): void;
  channelId: string;
  name: string;
  /** Replaces the text about leaving the stream. */
  body?: string;
  onChannelBlocked?(): void;
}

export function BlockChannelConfirmDialog(props: BlockChannelConfirmDialogProps) {
  const { channelId, name } = props;
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const client = useApolloClient();

  async function block(): Promise<void> {
    const { status } = await changeBlock(client, 'block', channelId);
    if (status === 'dropped') return;
    if (status === 'failed') {
      addSnackbar({ message: formatMessage(messages.failed, { name }), type: 'error' });
      return;
    }
    addSnackbar({ message: formatMessage(messages.blocked, { name }), type: 'success' });
    props.onChannelBlocked?.();
  }

  return (
    <ConfirmationDialog
      show={props.show}
      title={formatMessage(messages.title, { name })}
      actionButtonProps={{ label: formatMessage(messages.block), variant: 'destructive', onAction: block }}
      onRequestClose={props.onClose}
      testID="block-channel-dialog"
    >
      <CoreText>{props.body ?? formatMessage(messages.body, { name })}</CoreText>
    </ConfirmationDialog>
  );
}
