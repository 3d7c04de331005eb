import { useEffect } from 'react';
import { hostNotifications } from '#app/host';
import type { ViewerId } from '#app/platform';
import type { NotificationLevel } from './level';
import { areNotificationsAllowed, useSystemNotificationsSync } from './system-state';

/**
 * The changes that wait for the permission, by channel. They outlive the button, as the permission may come much later.
 */
const waitingChanges = new Map<string, () => void>();

/** Runs `applyLevel` once notifications are allowed, and asks for the permission if they aren't yet. */
export function beginPermissionRequest(
  level: NotificationLevel,
  channelId: string,
  applyLevel: () => void,
): void {
  if (areNotificationsAllowed()) {
    applyLevel();
    return;
  }
  waitingChanges.set(channelId, applyLevel);
  hostNotifications.requestPermission(level);
}

/** Asks for the permission if notifications aren't allowed, for what the service has agreed to send already. */
export function requestMissingPermission(level: NotificationLevel): void {
  if (!areNotificationsAllowed()) hostNotifications.requestPermission(level);
}

export const cancelPermissionRequest = (channelId: string): void => void waitingChanges.delete(channelId);

function applyWaitingLevels(): void {
  const changes = [...waitingChanges.values()];
  waitingChanges.clear();
  for (const applyLevel of changes) applyLevel();
}

/** The viewer whose changes are waiting. Each surface has a root of its own, so one root's unmount clears nothing. */
let waitingViewerId: string | null = null;

/** Follows the phone's notification permission, and applies the levels that waited for it. Mount it in the root. */
export function useNotificationPermission(viewerId: ViewerId): void {
  useSystemNotificationsSync(hostNotifications, applyWaitingLevels);
  useEffect(() => {
    if (viewerId === undefined || viewerId === waitingViewerId) return;
    waitingViewerId = viewerId;
    waitingChanges.clear();
  }, [viewerId]);
}
