import { useIntl } from 'react-intl';
import {
  DropDownMenuItem,
  DropDownMenuSeparator,
  defineMessages,
  IconAccount,
  IconBan,
  IconPin,
  IconTimer,
  IconTrash,
  IconUnlock,
} from '#app/components';
import type { ChatMessageActionMenuProps } from './types';

const messages = defineMessages({
  card: { id: 'MessageMenu.viewerCard', defaultMessage: 'View user' },
  pin: { id: 'MessageMenu.pin', defaultMessage: 'Pin message' },
  delete: { id: 'MessageMenu.delete', defaultMessage: 'Delete message' },
  timeout: { id: 'MessageMenu.timeout', defaultMessage: 'Timeout (10 min)' },
  untimeout: { id: 'MessageMenu.untimeout', defaultMessage: 'Remove timeout' },
  ban: { id: 'MessageMenu.ban', defaultMessage: 'Ban' },
  unban: { id: 'MessageMenu.unban', defaultMessage: 'Unban' },
});

/** A moderator's entries, the most severe last. A standing ban or timeout is offered for lifting. */
export function ModerationItems({ moderation, onClose }: ChatMessageActionMenuProps) {
  const { formatMessage } = useIntl();
  if (!moderation) return null;
  const { isBanned, isTimedOut } = moderation;
  const entries = [
    ['card', IconAccount, moderation.onOpenViewerCard],
    ['pin', IconPin, moderation.onPin],
    ['delete', IconTrash, moderation.onDelete],
    ['timeout', IconTimer, !isBanned && !isTimedOut && moderation.onTimeout],
    ['untimeout', IconTimer, !isBanned && isTimedOut && moderation.onUntimeout],
    ['ban', IconBan, !isBanned && moderation.onBan],
    ['unban', IconUnlock, isBanned && moderation.onUnban],
  ] as const;
  return (
    <>
      <DropDownMenuSeparator />
      {entries.map(
        ([name, icon, run]) =>
          run && (
            <DropDownMenuItem
              key={name}
              figure={{ icon }}
              onPress={() => {
                run();
                onClose();
              }}
              testID={`chat-message-${name}-action`}
            >
              {formatMessage(messages[name])}
            </DropDownMenuItem>
          ),
      )}
    </>
  );
}
