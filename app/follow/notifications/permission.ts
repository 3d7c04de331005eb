import { useEffect } from 'react';
import { hostNotifications } from '#app/host';
import type { NotificationLevel } from './level';
import { areNotificationsAllowed, useSystemNotificationsSync } from './system-state';

/** By channel. Outlives the button: the viewer may grant the permission in the phone's settings, much later. */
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

export const cancelPermissionRequest = (channelId: string): void => void waitingChanges.delete(channelId);

function applyWaitingLevels(): void {
  const changes = [...waitingChanges.values()];
  waitingChanges.clear();
  for (const applyLevel of changes) applyLevel();
}

/** The viewer whose changes are waiting. Each surface has a root of its own, so one root's unmount clears nothing. */
let waitingViewerId: string | null = null;

/** For the root: follows the phone's permission, and applies the levels that waited for it. */
export function useNotificationPermission(viewerId: string | null | undefined): void {
  useSystemNotificationsSync(hostNotifications, applyWaitingLevels);
  useEffect(() => {
    if (viewerId === undefined || viewerId === waitingViewerId) return;
    waitingViewerId = viewerId;
    waitingChanges.clear();
  }, [viewerId]);
}
