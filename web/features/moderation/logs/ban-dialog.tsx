import { closeModal, formatMessage, usePendingAction } from '#web/platform';
import { QuestionModal } from '../../page-parts';

const OWNER = { _: 'ModLogsBanDialog' };

interface BanDialogProps {
  name: string;
  /** Bans the chatter, and says so if that fails. */
  onConfirm(): Promise<void>;
}

/** Asks before a ban, which the page can't lift. */
export default function BanDialog({ name, onConfirm }: BanDialogProps) {
  const [run, isPending] = usePendingAction();
  return (
    <QuestionModal
      title={formatMessage('Ban {name}?', { name }, OWNER)}
      text={formatMessage(
        "Their messages disappear, and they can't chat here until a moderator unbans them.",
        OWNER,
      )}
      confirm={{
        state: isPending ? 'loading' : 'default',
        onClick: () => run(() => onConfirm().finally(closeModal)),
        children: formatMessage('Ban', OWNER),
      }}
    />
  );
}
