import { useQuery } from '@apollo/client/react';
import type { ViewerId } from '#app/platform';
import { CURRENT_USER_STRIKE_STATUS_QUERY, isViewerTimedOut, isViewerWarned } from '#app/pubsub';
import { activeAccountRestriction } from './account-reasons';
import { useChatRestrictedReasonList } from './account-restrictions';
import { useSharedChatStrike } from './strikes';

const ALIAS_BANS = ['EMAIL_ALIAS_BANNED_FROM_CHANNEL', 'PHONE_NUMBER_ALIAS_BANNED_FROM_CHANNEL'];

export function useOverlayViewerBanned(
  channelLogin: string,
  enabled: boolean,
  channelID: string | null | undefined,
  fetchNow = true,
) {
  const isAsked = enabled && fetchNow;
  const { data, error, loading } = useQuery(CURRENT_USER_STRIKE_STATUS_QUERY, {
    variables: { channelLogin },
    fetchPolicy: 'cache-and-network',
    skip: !isAsked,
  });
  const { reasons } = useChatRestrictedReasonList(channelLogin, isAsked, channelID);
  const moderatorBanned = Boolean(data?.channel?.self?.chatModeratorStrikeStatus?.banDetails);
  const isAliasBanned = ALIAS_BANS.includes(activeAccountRestriction(reasons) ?? '');
  return {
    moderatorBanned,
    moderatorBanResolved: !enabled || Boolean(error) || (data !== undefined && !loading),
    pointsDisabled: moderatorBanned || (!isViewerTimedOut(data) && !isViewerWarned(data) && isAliasBanned),
  };
}

/** The viewer is banned in a channel whose chat this one shares. */
export function useSharedChatCollaboratorBan(
  channelID: string | null | undefined,
  currentUserID: ViewerId,
  enabled: boolean,
  fetchNow = true,
) {
  const { strike, resolved } = useSharedChatStrike(channelID, currentUserID, enabled, fetchNow);
  return { banned: strike?.type === 'ban', resolved };
}

export interface ViewerBanSignals {
  pointsDisabled: boolean;
  shoutoutBanned: boolean;
  /** Whether `shoutoutBanned` is known. Until then, its "false" only means "not loaded yet". */
  shoutoutResolved: boolean;
}

/** Whether the viewer may take part in what goes on around a live channel's chat. */
export function useViewerBanSignals({
  channelLogin,
  channelID,
  currentUserID,
  isLive,
  fetchNow = true,
}: {
  channelLogin: string;
  channelID: string | null | undefined;
  currentUserID: ViewerId;
  isLive: boolean;
  fetchNow?: boolean;
}): ViewerBanSignals {
  const enabled = isLive && Boolean(currentUserID);
  const own = useOverlayViewerBanned(channelLogin, enabled, channelID, fetchNow);
  const shared = useSharedChatCollaboratorBan(channelID, currentUserID, enabled, fetchNow);
  return {
    pointsDisabled: own.pointsDisabled,
    shoutoutBanned: own.moderatorBanned || shared.banned,
    shoutoutResolved: own.moderatorBanResolved && shared.resolved,
  };
}
