/*
 * Combines the saved notification level with the phone's setting and handles a new choice from the
 * menu. A choice goes straight to the service, or first through a permission request if
 * notifications are to be turned on and the host can ask. A change that fails ends in an error
 * snackbar.
 */
import { useApolloClient } from '@apollo/client/react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { hostNotifications } from '#app/host';
import { changeNotificationLevel } from './change-level';
import type { NotificationLevel } from './level';
import { beginPermissionRequest, cancelPermissionRequest } from './permission';
import type { FollowNotificationSettings } from './settings';
import { useSystemNotificationsEnabled } from './system-state';

const messages = defineMessages({
  failed: {
    id: 'FollowNotifications.failed',
    defaultMessage: "Couldn''t change your notifications. Please try again.",
  },
});

/** The level in effect, which is "NEVER" while the phone blocks notifications, and the handler of the menu's choice. */
export function useLevelChoice(channelId: string, settings: FollowNotificationSettings) {
  const { notificationSetting: saved, notificationSettingsId } = settings;
  const client = useApolloClient();
  const { addSnackbar } = useSnackbar();
  const { formatMessage } = useIntl();
  const level = useSystemNotificationsEnabled() ? saved : 'NEVER';

  async function apply(chosen: NotificationLevel): Promise<void> {
    if (await changeNotificationLevel(client, { channelId, notificationSettingsId }, chosen)) return;
    addSnackbar({
      type: 'error',
      message: formatMessage(messages.failed),
      fullWidth: true,
      duration: SNACKBAR_DURATION.short,
    });
  }

  function choose(chosen: NotificationLevel): void {
    // Comes before the early return, so that choosing the current level also drops a request begun
    // for an earlier choice.
    cancelPermissionRequest(channelId);
    // "NEVER" is compared with the saved level, other choices with the level in effect. While the
    // phone blocks a saved "LIVE_UP_ONLY", choosing "NEVER" is thus still sent, and choosing
    // "LIVE_UP_ONLY" again goes on to the permission request instead of being ignored.
    if (chosen === (chosen === 'NEVER' ? saved : level)) return;
    if (level === 'NEVER' && chosen !== 'NEVER' && hostNotifications.isAvailable) {
      beginPermissionRequest(chosen, channelId, () => void apply(chosen));
    } else {
      void apply(chosen);
    }
  }
  return { level, choose };
}
