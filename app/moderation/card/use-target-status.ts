/*
 * Collects what is known about a chatter in a channel and derives what the viewer may do to them.
 * Permissions come first, as they decide whether the strike and low-trust queries run; the
 * moderator role is loaded for any known target of a signed-in moderator. Live updates and the
 * local timeout clock keep the strike status current. The result separates `shown`, meant for
 * display, from the values that guard actions.
 */
import { useQuery } from '@apollo/client/react';
import { noop, useLastKnown, type ViewerId } from '#app/platform';
import { getSuspiciousUserType } from '#app/pubsub';
import {
  CHAT_MODERATOR_STRIKE_STATUS_QUERY,
  ChannelPermission,
  isTargetBanned,
  isTargetTimedOut,
  LOW_TRUST_USER_PROPERTIES_QUERY,
  type LowTrustTreatment,
  useLiveStrikeStatus,
  useUserPermissionStatus,
  viewerCardModerationStatus,
} from '../operations';
import type { CardTarget } from './identity';
import { VIEWER_CARD_MOD_PERMISSIONS_QUERY } from './query';
import { useViewerCardTimeoutExpired } from './timeout-expiry';

/**
 * A permission checked through `may` or `canAct` has to be listed here, since one that is missing
 * from the answer counts as refused.
 */
const ASKED_PERMISSIONS = [
  ChannelPermission.ViewModeratorStrikeStatus,
  ChannelPermission.TimeoutUserInChannel,
  ChannelPermission.UntimeoutUserInChannel,
  ChannelPermission.BanUserInChannel,
  ChannelPermission.UnbanUserInChannel,
  ChannelPermission.DeleteChatMessage,
  ChannelPermission.ViewLowTrustUserTreatment,
  ChannelPermission.ViewUserModerationActions,
];
const NONE: readonly string[] = [];

const TREATMENTS: readonly LowTrustTreatment[] = ['ACTIVE_MONITORING', 'RESTRICTED'];
/**
 * A missing or unfamiliar type becomes `NONE`: "RESTRICTED" stays as it is, while "OTHER" gives
 * `NONE`. Searching the list also yields the narrow type without a cast.
 */
const toTreatment = (type: string | null | undefined): LowTrustTreatment =>
  TREATMENTS.find((known) => known === type) ?? 'NONE';

export interface TargetStatusInput {
  /** Null while it is unknown, and on the viewer's own card. */
  target: CardTarget | null;
  channelID: string;
  viewerID: ViewerId;
  canModerate: boolean;
}

/** A chatter's bans, role and low-trust treatment in the channel, and what the viewer may change about them. */
export function useTargetStatus({ target, channelID, viewerID, canModerate }: TargetStatusInput) {
  // The hook has to run on each render, so a viewer who doesn't moderate asks for an empty list
  // instead of skipping the call.
  const { permissions, isLoading: isAsking } = useUserPermissionStatus(
    channelID,
    canModerate ? ASKED_PERMISSIONS : NONE,
  );
  // Strictly true only, so a permission that is still loading counts as refused.
  const may = (permission: string) => canModerate && permissions[permission] === true;
  const isKnown = canModerate && target !== null;
  // The fallback ID just satisfies the type: both queries that use this are skipped while the
  // target is null.
  const pair = { channelID, targetUserID: target?.id ?? '' };

  const canViewStrikeStatus = may(ChannelPermission.ViewModeratorStrikeStatus);
  const strikes = useQuery(CHAT_MODERATOR_STRIKE_STATUS_QUERY, {
    variables: pair,
    fetchPolicy: 'cache-and-network',
    skip: !isKnown || !canViewStrikeStatus,
  });
  useLiveStrikeStatus({
    channelID,
    targetUserID: target?.id,
    currentUserID: viewerID,
    canViewStrikeStatus: isKnown && canViewStrikeStatus,
    query: strikes,
  });
  const strikeStatus = strikes.data?.chatModeratorStrikeStatus;
  // Strike data can still hold a timeout that has run out, so both `isTimedOut` and `status` below
  // take this into account.
  const isExpired = useViewerCardTimeoutExpired(channelID, strikeStatus?.timeoutDetails);

  const roles = useQuery(VIEWER_CARD_MOD_PERMISSIONS_QUERY, {
    variables: {
      targetLogin: target?.login ?? '',
      channelID,
      channelIDStr: channelID,
      currentUserID: viewerID ?? '',
    },
    fetchPolicy: 'cache-and-network',
    skip: !isKnown || !viewerID,
  });
  // Channel and login form the key, so one chatter's role isn't taken for another's.
  const role = useLastKnown(`${channelID} ${target?.login}`, roles.data);
  const isMod = role?.targetUser?.isModerator === true;
  const { canAddMod, canRemoveMod } = role?.channel ?? {};
  const isOwner = viewerID === channelID;
  // Also true once loading has ended without data, so a failed query doesn't leave the tools
  // loading for good. `isMod` is false in that case.
  const isRoleKnown = role !== undefined || !roles.loading;
  // The channel's owner can't be moderated, and a moderator only by the owner. For the target "5"
  // in channel "9", who is a moderator, viewer "9" gets true and viewer "7" false. Waiting for the
  // role keeps the tools from appearing and then vanishing.
  const canModerateTarget = isKnown && target.id !== channelID && (isOwner || !isMod) && isRoleKnown;

  const canViewTreatment = may(ChannelPermission.ViewLowTrustUserTreatment);
  const lowTrust = useQuery(LOW_TRUST_USER_PROPERTIES_QUERY, {
    variables: pair,
    fetchPolicy: 'cache-and-network',
    skip: !isKnown || !canViewTreatment,
  });
  const suspicion = lowTrust.data?.lowTrustUserProperties;
  const treatment = toTreatment(suspicion?.treatment?.type);
  const suspicionType = getSuspiciousUserType(suspicion?.types);

  return {
    shown: {
      isBanned: isTargetBanned(strikes.data),
      isTimedOut: isTargetTimedOut(strikes.data) && !isExpired,
      status: viewerCardModerationStatus(strikes.data, canViewStrikeStatus, isExpired),
      strikeData: strikes.data,
      canViewModerationActions: may(ChannelPermission.ViewUserModerationActions),
      canModerateTarget,
      isLoadingTools: isKnown && target.id !== channelID && (isAsking || !isRoleKnown),
      suspicion: suspicionType && { type: suspicionType, treatment },
    },
    isMod,
    treatment,
    // Looks at the permission alone; the target's role is covered separately by
    // `canModerateTarget`.
    canAct: (permission: string) => isKnown && may(permission),
    canToggleMod: isKnown && (isMod ? canRemoveMod : canAddMod) === true,
    // No permission covers VIPs: only the owner may change them.
    canToggleVIP: isKnown && isOwner && !isMod,
    canTreat: canViewTreatment && canModerateTarget,
    // The rejection is caught here because callers don't wait for the reload.
    reloadRoles: () => void roles.refetch().catch(noop),
  };
}
