import { useIntl } from 'react-intl';
import {
  DropDownMenuItem,
  DropDownMenuSeparator,
  defineMessages,
  IconAccount,
  IconBan,
  type IconComponent,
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

interface Entry {
  name: keyof typeof messages;
  icon: IconComponent;
  run?(): void;
  disabled?: boolean;
}

/**
 * A moderator's entries, the most severe last. A standing ban or timeout is offered for lifting, in the place of its entry:
 * a colleague may act while the menu is open, and then no entry may move under the finger.
 */
export function ModerationItems({ moderation, onClose }: ChatMessageActionMenuProps) {
  const { formatMessage } = useIntl();
  if (!moderation) return null;
  const { isBanned, isTimedOut } = moderation;
  const entries: readonly Entry[] = [
    { name: 'card', icon: IconAccount, run: moderation.onOpenViewerCard },
    { name: 'pin', icon: IconPin, run: moderation.onPin },
    { name: 'delete', icon: IconTrash, run: moderation.onDelete },
    isTimedOut && !isBanned
      ? { name: 'untimeout', icon: IconTimer, run: moderation.onUntimeout }
      : { name: 'timeout', icon: IconTimer, run: moderation.onTimeout, disabled: isBanned },
    isBanned
      ? { name: 'unban', icon: IconUnlock, run: moderation.onUnban }
      : { name: 'ban', icon: IconBan, run: moderation.onBan },
  ];
  return (
    <>
      <DropDownMenuSeparator />
      {entries.map(
        ({ name, icon, run, ...rest }, place) =>
          run && (
            <DropDownMenuItem
              {...rest}
              // biome-ignore lint/suspicious/noArrayIndexKey: an entry that turns into its reversal must know that it did.
              key={place}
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
