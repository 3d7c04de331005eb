/*
 * Asks the viewer to confirm one of the card's actions before it runs. The parent holds the
 * pending question and passes it in. Block and unblock go to the dialog of the block module, while
 * the other questions take their title, body and button label from one table. Both dialogs hand
 * the question back through onConfirm, so a single handler can tell which action to run.
 */
import { type MessageDescriptor, useIntl } from 'react-intl';
import { ConfirmationDialog, CoreText } from '#app/components';
import { BlockConfirmationDialog, type BlockMode } from '../block';

/** The card's actions that need confirmation. */
export type Question = 'unfollow' | BlockMode | 'delete' | 'ban';

type Texts = Record<'title' | 'body' | 'action', MessageDescriptor>;

/**
 * Leaves out the block modes, which bring their own dialog. A question newly added to the union
 * doesn't compile until it has texts here.
 */
const TEXTS: Record<Exclude<Question, BlockMode>, Texts> = {
  unfollow: {
    title: { id: 'ViewerCard.askUnfollow', defaultMessage: 'Unfollow {displayName}?' },
    body: {
      id: 'ViewerCard.askUnfollowBody',
      defaultMessage: 'You will no longer hear when they go live.',
    },
    action: { id: 'ViewerCard.unfollow', defaultMessage: 'Unfollow' },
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
    // Names the channel, because a shared chat and the moderator's view show several.
    body: {
      id: 'ViewerCard.askBanFrom',
      defaultMessage:
        'Their messages disappear, and they can’t chat in {channelName}’s channel until a moderator unbans them.',
    },
    action: { id: 'ViewerCard.ban', defaultMessage: 'Ban' },
  },
};

interface ConfirmationProps {
  question: Question | null;
  displayName: string;
  channelName: string;
  onConfirm(question: Question): void;
  onClose(): void;
}

export function Confirmation({ question, displayName, channelName, onConfirm, onClose }: ConfirmationProps) {
  // Stays above the early return, because React needs the same hooks in the same order on every
  // render.
  const { formatMessage } = useIntl();
  if (!question) return null;
  const testID = `chat-viewer-card-confirm-${question}`;
  // Also narrows the type: below this branch the question can only be a key of TEXTS.
  if (question === 'block' || question === 'unblock') {
    return (
      <BlockConfirmationDialog
        mode={question}
        targetDisplayName={displayName}
        onConfirm={() => onConfirm(question)}
        onCancel={onClose}
        testID={testID}
      />
    );
  }
  const { title, body, action } = TEXTS[question];
  // The dialog is mounted with show already set, so the parent takes it away by setting question
  // back to null.
  return (
    <ConfirmationDialog
      show
      title={formatMessage(title, { displayName })}
      actionButtonProps={{
        label: formatMessage(action),
        variant: 'destructive',
        onAction: () => onConfirm(question),
      }}
      onRequestClose={onClose}
      testID={testID}
    >
      <CoreText color="alt">{formatMessage(body, { channelName })}</CoreText>
    </ConfirmationDialog>
  );
}
