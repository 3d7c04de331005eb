import { type MessageDescriptor, useIntl } from 'react-intl';
import { ConfirmationDialog, CoreText } from '#app/components';

/** The card's actions that need confirmation. */
export type Question = 'unfollow' | 'block' | 'unblock' | 'delete' | 'ban';

type Texts = Record<'title' | 'body' | 'action', MessageDescriptor>;

const TEXTS: Record<Question, Texts> = {
  unfollow: {
    title: { id: 'ViewerCard.askUnfollow', defaultMessage: 'Unfollow {displayName}?' },
    body: {
      id: 'ViewerCard.askUnfollowBody',
      defaultMessage: 'You will no longer hear when they go live.',
    },
    action: { id: 'ViewerCard.unfollow', defaultMessage: 'Unfollow' },
  },
  block: {
    title: { id: 'ViewerCard.askBlock', defaultMessage: 'Block {displayName}?' },
    body: {
      id: 'ViewerCard.askBlockBody',
      defaultMessage: 'You won’t see their messages, and they can’t whisper to you.',
    },
    action: { id: 'ViewerCard.block', defaultMessage: 'Block' },
  },
  unblock: {
    title: { id: 'ViewerCard.askUnblock', defaultMessage: 'Unblock {displayName}?' },
    body: { id: 'ViewerCard.askUnblockBody', defaultMessage: 'You will see their messages again.' },
    action: { id: 'ViewerCard.unblock', defaultMessage: 'Unblock' },
  },
  delete: {
    title: { id: 'ViewerCard.askDelete', defaultMessage: 'Delete this message?' },
    body: {
      id: 'ViewerCard.askDeleteBody',
      defaultMessage: 'It disappears for everybody and can’t be brought back.',
    },
    action: { id: 'ViewerCard.delete', defaultMessage: 'Delete' },
  },
  ban: {
    title: { id: 'ViewerCard.askBan', defaultMessage: 'Ban {displayName}?' },
    body: {
      id: 'ViewerCard.askBanBody',
      defaultMessage: 'Their messages disappear, and they can’t chat here until a moderator unbans them.',
    },
    action: { id: 'ViewerCard.ban', defaultMessage: 'Ban' },
  },
};

interface ConfirmationProps {
  question: Question | null;
  displayName: string;
  onConfirm(question: Question): void;
  onClose(): void;
}

export function Confirmation({ question, displayName, onConfirm, onClose }: ConfirmationProps) {
  const { formatMessage } = useIntl();
  if (!question) return null;
  const { title, body, action } = TEXTS[question];
  return (
    <ConfirmationDialog
      show
      title={formatMessage(title, { displayName })}
      actionButtonProps={{
        label: formatMessage(action),
        variant: question === 'unblock' ? undefined : 'destructive',
        onAction: () => onConfirm(question),
      }}
      onRequestClose={onClose}
      testID={`chat-viewer-card-confirm-${question}`}
    >
      <CoreText color="alt">{formatMessage(body)}</CoreText>
    </ConfirmationDialog>
  );
}
