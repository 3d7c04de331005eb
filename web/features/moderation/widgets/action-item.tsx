/*
 * Turns one moderation action into an entry of the activity feed. `describe` chooses the icon, the
 * sentence and the detail from the action's name, while `ActionItem` looks up the names of the
 * target and the moderator. Fetched and pushed actions share the `ModerationAction` shape, so both
 * are shown in the same way.
 */
import { memo } from 'react';
import {
  SourceIconBan,
  SourceIconSword,
  SourceIconTimeout,
  SourceIconTrash,
  SourceIconUnlock,
  SourceIconWarning,
} from '#web/core-ui/icons';
import { formatDuration, formatMessage } from '#web/platform';
import { ActivityFeedItem, useDisplayNameByLogin, useDisplayNameByUserID } from '../feed';

const OWNER = { _: 'ModActionsWidget' };

export interface ModerationAction {
  id: string;
  action: string;
  /** What the action takes: seconds, a reason, a message's text and id. */
  args: readonly string[];
  /**
   * Must be a form that `new Date` can parse. Pushed actions get an ISO string.
   */
  createdAt: string;
  targetLogin: string;
  moderatorID: string | null;
}

/**
 * The meaning of `args` depends on the action. A timeout with ['600', 'spam'] has a duration of
 * 600 seconds and the detail 'spam', whereas a ban's first argument is already the detail. A
 * missing argument leaves the detail undefined.
 */
function describe({ action, args: [first, second] }: ModerationAction, by: string) {
  switch (action) {
    case 'ban':
      return { Icon: SourceIconBan, text: formatMessage('Banned by {by}', { by }, OWNER), detail: first };
    case 'timeout': {
      // A duration that is missing or isn't a number is formatted as 0, not NaN.
      const values = { by, duration: formatDuration(Number(first) || 0) };
      const text = formatMessage('Timed out for {duration} by {by}', values, OWNER);
      return { Icon: SourceIconTimeout, text, detail: second };
    }
    case 'unban':
      return { Icon: SourceIconUnlock, text: formatMessage('Unbanned by {by}', { by }, OWNER) };
    case 'untimeout':
      return { Icon: SourceIconUnlock, text: formatMessage('Timeout lifted by {by}', { by }, OWNER) };
    case 'delete':
      return {
        Icon: SourceIconTrash,
        text: formatMessage('Message deleted by {by}', { by }, OWNER),
        detail: first,
      };
    case 'warn':
      return { Icon: SourceIconWarning, text: formatMessage('Warned by {by}', { by }, OWNER), detail: first };
    // The target does this themselves, so no moderator is named.
    case 'acknowledge_warning':
      return { Icon: SourceIconWarning, text: formatMessage('Acknowledged a warning', OWNER) };
    // An action without a case of its own still gets a line. Its arguments are left out, since
    // their meaning isn't known here.
    default:
      return { Icon: SourceIconSword, text: formatMessage('Moderated by {by}', { by }, OWNER) };
  }
}

/**
 * `memo` compares `action` by identity. Entries already listed keep their objects when another
 * action is pushed, so a push alone doesn't render them again.
 */
export const ActionItem = memo(function ActionItem({ action }: { action: ModerationAction }) {
  const target = useDisplayNameByLogin(action.targetLogin);
  // The fallback keeps the sentence complete when there is no name to show.
  const moderator = useDisplayNameByUserID(action.moderatorID) ?? formatMessage('a moderator', OWNER);
  const { Icon, text, detail } = describe(action, moderator);
  return (
    <ActivityFeedItem
      createdAt={new Date(action.createdAt)}
      icon={<Icon size={20} />}
      title={target}
      subtitle={text}
      extraContent={detail}
    />
  );
});
