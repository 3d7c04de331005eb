import type { ApolloCache } from '@apollo/client';
import { useQuery } from '@apollo/client/react';
import type { ComponentType } from 'react';
import { displayNameOf } from '#web/platform';
import { type ModerationActionData, readModerationAction, useModeratorActionsListener } from '../status';
import { BAN_PARTY_FRAGMENT, BAN_STATUS_QUERY, type BanStatus, typed } from './operations';

interface BanTarget {
  channelID?: string | null;
  targetID?: string | null;
}

/** A user of a pushed action, which has only the login. A name that the page knows must stay as it is in the cache. */
function userRecord(cache: ApolloCache, id: string, login: string) {
  const known = cache.readFragment({
    id: cache.identify(typed('User', { id })),
    fragment: BAN_PARTY_FRAGMENT,
    returnPartialData: true,
  });
  return typed('User', { id, login, displayName: known?.displayName ?? login });
}

/** The status after a pushed action: null once lifted, undefined for an action that leaves it as it is. */
function banStatusAfter(cache: ApolloCache, action: ModerationActionData): BanStatus | null | undefined {
  const { moderation_action: kind, args } = action;
  if (kind === 'unban' || kind === 'untimeout') return null;
  if (kind !== 'ban' && kind !== 'timeout') return undefined;

  const isPermanent = kind === 'ban';
  const now = new Date();
  const end = new Date(now.getTime() + Number(args[1] || Number.NaN) * 1000);
  return typed('ChatRoomBanStatus', {
    bannedUser: userRecord(cache, action.target_user_id, action.target_user_login || args[0] || ''),
    createdAt: now.toISOString(),
    expiresAt: isPermanent || Number.isNaN(end.getTime()) ? null : end.toISOString(),
    isPermanent,
    reason: args[isPermanent ? 1 : 2] ?? '',
    moderator: userRecord(cache, action.created_by_user_id, action.created_by),
  });
}

/** The query of a chatter's ban status, kept current by the pushed actions of all moderators. */
export function useUserBanStatus({ channelID, targetID }: BanTarget) {
  const result = useQuery(BAN_STATUS_QUERY, {
    variables: { channelID: channelID ?? '', targetUserID: targetID ?? '' },
    skip: !channelID || !targetID,
  });
  useModeratorActionsListener(
    targetID && channelID,
    (message) => {
      const action = readModerationAction(message);
      if (!action || action.target_user_id !== targetID) return;
      const chatRoomBanStatus = banStatusAfter(result.client.cache, action);
      if (chatRoomBanStatus !== undefined) result.updateQuery(() => ({ chatRoomBanStatus }));
    },
    result,
  );
  return result;
}

export interface UserBanStatusProps {
  userBanStatus: ReturnType<typeof useUserBanStatus>;
}

/** Gives a component `userBanStatus` for the `channelID` and `targetID` among its props. */
export function withUserBanStatus<Own extends BanTarget>(
  Component: ComponentType<Own & UserBanStatusProps>,
): ComponentType<Own> {
  function WithUserBanStatus(props: Own) {
    return <Component {...props} userBanStatus={useUserBanStatus(props)} />;
  }
  WithUserBanStatus.displayName = `withUserBanStatus(${displayNameOf(Component)})`;
  return WithUserBanStatus;
}
