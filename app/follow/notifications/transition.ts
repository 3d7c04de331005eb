/*
 * Moves the notifications of a followed channel between levels. The service keeps this in two
 * places, an on/off flag on the follow and an enrollment with a level, so a transition may take
 * two mutations. Both run side by side, and each updates the cache from its own response if that
 * response counts as saved. `writeLevel` changes the cache alone, without a request.
 */
import type { ApolloCache, ApolloClient } from '@apollo/client';
import type { DocumentType } from '#app/graphql';
import {
  writeDisableNotifications,
  writeNotificationSetting,
  writeNotificationsEnabled,
} from '../cache-writers';
import type { NotificationLevel } from './level';
import { SET_FOLLOW_NOTIFICATIONS_MUTATION, SET_LIVE_NOTIFICATIONS_ENROLLMENT_MUTATION } from './operations';

export interface NotificationTarget {
  channelId: string;
  notificationSettingsId?: string;
}

/** Writes a level as if the service had confirmed it. */
export function writeLevel(
  cache: ApolloCache,
  { notificationSettingsId: settingsId }: NotificationTarget,
  level: NotificationLevel,
): void {
  if (!settingsId) return;
  writeNotificationsEnabled(cache, settingsId, level !== 'NEVER');
  // "NEVER" is expressed by the enabled flag alone, so the level stored before it stays in the
  // cache.
  if (level !== 'NEVER') writeNotificationSetting(cache, settingsId, level);
}

// A response without a payload is a failure: the service took nothing.
const isFlagSaved = (data?: DocumentType<typeof SET_FOLLOW_NOTIFICATIONS_MUTATION> | null) =>
  Boolean(data?.followUser?.follow) && !data?.followUser?.error?.code;
/**
 * Strictly null: a missing payload gives undefined here and must not pass for success.
 */
const isEnrolled = (data?: DocumentType<typeof SET_LIVE_NOTIFICATIONS_ENROLLMENT_MUTATION> | null) =>
  data?.setLiveNotificationsEnrollment?.error === null;

async function setEnabled(client: ApolloClient, target: NotificationTarget, isEnabled: boolean) {
  const { channelId, notificationSettingsId: settingsId } = target;
  const { data } = await client.mutate({
    mutation: SET_FOLLOW_NOTIFICATIONS_MUTATION,
    variables: { input: { targetID: channelId, disableNotifications: !isEnabled } },
    update(cache, { data }) {
      if (!isFlagSaved(data)) return;
      writeDisableNotifications(cache, channelId, !isEnabled);
      // The follow's own flag is found by the channel and can be written without a settings id;
      // this record can't.
      if (settingsId) writeNotificationsEnabled(cache, settingsId, isEnabled);
    },
  });
  return isFlagSaved(data);
}

async function enroll(client: ApolloClient, target: NotificationTarget, level: NotificationLevel) {
  const { channelId, notificationSettingsId: settingsId } = target;
  const { data } = await client.mutate({
    mutation: SET_LIVE_NOTIFICATIONS_ENROLLMENT_MUTATION,
    variables: { input: { channelID: channelId, settingState: level } },
    update(cache, { data }) {
      if (isEnrolled(data) && settingsId) writeNotificationSetting(cache, settingsId, level);
    },
  });
  return isEnrolled(data);
}

/** Sends the mutations that lead from one level to another. Resolves with whether all succeeded; never rejects. */
export async function applyNotificationTransition(
  client: ApolloClient,
  target: NotificationTarget,
  from: NotificationLevel,
  to: NotificationLevel,
): Promise<boolean> {
  const isEnabled = to !== 'NEVER';
  const wasEnabled = from !== 'NEVER';
  // From "NEVER" to another level both mutations are sent, between two other levels just the
  // enrollment, and to "NEVER" just the flag. A step that isn't needed counts as true. Each
  // rejection becomes false on its own, so the result waits for both. If one fails, the cache
  // writes of the other remain although the result is false.
  const results = await Promise.all([
    isEnabled === wasEnabled || setEnabled(client, target, isEnabled).catch(() => false),
    !isEnabled || enroll(client, target, to).catch(() => false),
  ]);
  return results.every(Boolean);
}
