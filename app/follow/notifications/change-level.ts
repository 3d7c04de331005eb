import type { ApolloClient } from '@apollo/client';
import { isFollowing } from '../user-follow';
import { type NotificationLevel, notificationLevel } from './level';
import { cachedFollowOf, fetchFollow } from './settings';
import { applyNotificationTransition, type NotificationTarget, showLevelOptimistically } from './transition';

/** The latest change of each channel, while one is running. */
const latestChanges = new Map<string, Promise<boolean>>();

async function saveLevel(client: ApolloClient, target: NotificationTarget, level: NotificationLevel) {
  const follow = cachedFollowOf(target.channelId);
  const user = client.readFragment(follow) ?? (await fetchFollow(client, target.channelId));
  // The viewer may have unfollowed while this change waited, and the mutation would follow again.
  if (!isFollowing(client.readFragment({ ...follow, optimistic: true }) ?? user)) return true;
  const settings = user?.self?.follower?.notificationSettings;
  if (!settings) return false;
  const saved = notificationLevel(settings);
  return saved === level || applyNotificationTransition(client, target, saved, level);
}

/**
 * Changes a followed channel's level, and resolves with false if that failed. The level shows at once. Changes of one
 * channel are sent one after another, so the service ends on the last choice; one that a later choice replaces is
 * skipped.
 */
export function changeNotificationLevel(
  client: ApolloClient,
  target: NotificationTarget,
  level: NotificationLevel,
): Promise<boolean> {
  const { channelId } = target;
  const removeOptimistic = showLevelOptimistically(client, target, level);
  const isLatest = () => latestChanges.get(channelId) === change;
  const change: Promise<boolean> = Promise.resolve(latestChanges.get(channelId))
    .then(() => !isLatest() || saveLevel(client, target, level))
    .catch(() => false)
    .then((isSaved) => {
      removeOptimistic();
      if (!isLatest()) return true;
      latestChanges.delete(channelId);
      return isSaved;
    });
  latestChanges.set(channelId, change);
  return change;
}
