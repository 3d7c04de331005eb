import type { ApolloClient } from '@apollo/client';
import { useFragment } from '@apollo/client/react';
import { querySaved } from '#app/graphql';
import { useKeyedState } from '#app/platform';
import { type NotificationLevel, notificationLevel } from './level';
import { FOLLOW_NOTIFICATIONS_FRAGMENT, FOLLOW_NOTIFICATIONS_QUERY } from './operations';

export interface FollowNotificationSettings {
  /** The saved level. */
  notificationSetting?: NotificationLevel;
  notificationSettingsId?: string;
  notificationSettingsLoaded: boolean;
}

/** The options that read the viewer's follow of a channel from the cache. */
export const cachedFollowOf = (channelId: string) => ({
  fragment: FOLLOW_NOTIFICATIONS_FRAGMENT,
  fragmentName: 'FollowNotificationsFragment',
  from: { __typename: 'User' as const, id: channelId },
});

export const fetchFollow = async (client: ApolloClient, channelID: string) =>
  (await querySaved(client, { query: FOLLOW_NOTIFICATIONS_QUERY, variables: { channelID } }))?.user;

/** A follow's notification settings, from the cache: the screen's own query has to select them. */
export function useFollowNotificationSettings(channelId: string): FollowNotificationSettings {
  const { data, complete } = useFragment(cachedFollowOf(channelId));
  // A follow change evicts the edge until it has been read again; the last settings stay meanwhile.
  const cached = complete ? data : null;
  const [user, setUser] = useKeyedState(channelId, cached);
  if (cached && cached !== user) setUser(cached);
  const settings = user?.self?.follower?.notificationSettings;
  return {
    notificationSetting: settings ? notificationLevel(settings) : undefined,
    notificationSettingsId: settings?.id,
    notificationSettingsLoaded: Boolean(settings),
  };
}
