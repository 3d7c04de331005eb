import { useApolloClient, useQuery } from '@apollo/client/react';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { hapticSuccess, noop, timeoutDuration } from '#app/platform';
import { getSuspiciousUserType } from '#app/pubsub';
import { banChatter, deleteChatMessage, unbanChatter } from '../actions';
import {
  banGenericError,
  banSuccess,
  CHAT_MODERATOR_STRIKE_STATUS_QUERY,
  ChannelPermission,
  formatBanUserErrorMessage,
  formatDeleteChatMessageResponseCode,
  formatUnbanUserErrorMessage,
  GRANT_VIP_MUTATION,
  grantVIPErrorMessage,
  isTargetBanned,
  isTargetTimedOut,
  LOW_TRUST_USER_PROPERTIES_QUERY,
  LowTrustActionSource,
  type LowTrustTreatment,
  MOD_USER_MUTATION,
  ModerationActionSource,
  modSuccess,
  modUserErrorMessage,
  monitorErrorMessage,
  monitorSuccess,
  payloadOf,
  REVOKE_VIP_MUTATION,
  restrictErrorMessage,
  restrictSuccess,
  revokeVIPErrorMessage,
  timeoutGenericError,
  timeoutSuccess,
  UNMOD_USER_MUTATION,
  UPDATE_LOW_TRUST_TREATMENT_MUTATION,
  unbanGenericError,
  unbanSuccess,
  unmodSuccess,
  unmodUserErrorMessage,
  unmonitorErrorMessage,
  unmonitorSuccess,
  unrestrictErrorMessage,
  unrestrictSuccess,
  untimeoutGenericError,
  untimeoutSuccess,
  unvipSuccess,
  useLiveStrikeStatus,
  useModerationTracking,
  useUserPermissionStatus,
  viewerCardModerationStatus,
  vipSuccess,
} from '../operations';
import { useFeedback } from './feedback';
import { VIEWER_CARD_MOD_PERMISSIONS_QUERY } from './query';
import { useViewerCardTimeoutExpired } from './timeout-expiry';

const messages = defineMessages({
  deleteFailed: { id: 'ViewerCard.deleteFailed', defaultMessage: 'Unable to delete message.' },
});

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
const toTreatment = (type: string | null | undefined): LowTrustTreatment =>
  TREATMENTS.find((known) => known === type) ?? 'NONE';

export interface CardTarget {
  id: string;
  login: string;
  displayName: string;
}

interface ModerationInput {
  /** Null while it is unknown, and on the viewer's own card. */
  target: CardTarget | null;
  channelID: string;
  viewerID: string | null | undefined;
  canModerate: boolean;
  isVIP: boolean;
  messageID: string | null | undefined;
  /** Posts a notice that only the viewer sees in chat. */
  postChatNotice?: (text: string) => void;
  /** Called when the target's role, and so their badges, changed. */
  onRoleChange: () => void;
}

/** A chatter's moderation status and the moderator's actions on them. */
export function useModeration(input: ModerationInput) {
  const { target, channelID, viewerID, canModerate, messageID, postChatNotice } = input;
  const intl = useIntl();
  const client = useApolloClient();
  const feedback = useFeedback();
  const { trackModeration, trackLowTrust } = useModerationTracking();
  const { permissions } = useUserPermissionStatus(channelID, canModerate ? ASKED_PERMISSIONS : NONE);
  const may = (permission: string) => canModerate && permissions[permission] === true;
  const isKnown = canModerate && target !== null;
  const pair = { channelID, targetUserID: target?.id ?? '' };

  // Status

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
  });
  const strikeStatus = strikes.data?.chatModeratorStrikeStatus;
  const isExpired = useViewerCardTimeoutExpired(channelID, strikeStatus?.timeoutDetails);
  const isBanned = isTargetBanned(strikes.data);
  const isTimedOut = isTargetTimedOut(strikes.data) && !isExpired;
  const status = viewerCardModerationStatus(strikes.data, canViewStrikeStatus, isExpired);

  const roles = useQuery(VIEWER_CARD_MOD_PERMISSIONS_QUERY, {
    variables: {
      targetLogin: target?.login ?? '',
      channelID,
      channelIDStr: channelID,
      currentUserID: viewerID ?? '',
    },
    skip: !isKnown || !viewerID,
  });
  const isMod = roles.data?.targetUser?.isModerator === true;
  const { canAddMod, canRemoveMod } = roles.data?.channel ?? {};
  const isOwner = viewerID === channelID;
  const canModerateTarget = isKnown && target.id !== channelID && (isOwner || !isMod) && !roles.loading;

  const canTreat = may(ChannelPermission.ViewLowTrustUserTreatment);
  const lowTrust = useQuery(LOW_TRUST_USER_PROPERTIES_QUERY, {
    variables: pair,
    skip: !isKnown || !canTreat,
  });
  const suspicion = lowTrust.data?.lowTrustUserProperties;
  const treatment = toTreatment(suspicion?.treatment?.type);
  const suspicionType = getSuspiciousUserType(suspicion?.types);

  const [isMessageDeleted, setMessageDeleted] = useState(false);

  // Actions. Each resolves with whether it succeeded.

  async function ban(seconds: number | null, postsNotice: boolean): Promise<boolean> {
    if (!target) return false;
    const { login } = target;
    const isTimeout = seconds !== null;
    const expiresIn = isTimeout ? timeoutDuration(seconds) : undefined;
    const outcome = await banChatter(client, { channelID, login, userID: target.id, expiresIn });
    if (!outcome.isDone) {
      const { code } = outcome;
      const generic = isTimeout ? timeoutGenericError : banGenericError;
      feedback.fail(code ? formatBanUserErrorMessage(intl, { code, login, isTimeout }) : generic(intl));
      return false;
    }
    hapticSuccess();
    const actionType = isTimeout ? 'timeout' : 'ban';
    const source = ModerationActionSource.ModerationCard;
    void trackModeration({ ...pair, actionType, source, ...(isTimeout && { durationSeconds: seconds }) });
    if (postsNotice) {
      postChatNotice?.(isTimeout ? timeoutSuccess(intl, login, seconds) : banSuccess(intl, login));
    }
    return true;
  }

  async function lift(isUntimeout: boolean): Promise<boolean> {
    if (!target) return false;
    const { login } = target;
    const outcome = await unbanChatter(client, { channelID, login, userID: target.id });
    if (!outcome.isDone) {
      const { code } = outcome;
      const generic = isUntimeout ? untimeoutGenericError : unbanGenericError;
      feedback.fail(code ? formatUnbanUserErrorMessage(intl, { code, login, isUntimeout }) : generic(intl));
      return false;
    }
    hapticSuccess();
    void trackModeration({
      ...pair,
      actionType: isUntimeout ? 'untimeout' : 'unban',
      source: ModerationActionSource.ModerationCard,
    });
    postChatNotice?.((isUntimeout ? untimeoutSuccess : unbanSuccess)(intl, login));
    return true;
  }

  async function deleteMessage(): Promise<void> {
    if (!channelID || !messageID) return;
    setMessageDeleted(true);
    const code = await deleteChatMessage(client, { channelID, messageID });
    const { kind, message } = code
      ? formatDeleteChatMessageResponseCode(intl, code, target?.displayName)
      : { kind: 'error', message: intl.formatMessage(messages.deleteFailed) };
    if (kind === 'error') {
      setMessageDeleted(false);
      feedback.fail(message ?? '');
    } else if (message) feedback.inform(message);
    else hapticSuccess();
  }

  async function toggleMod(): Promise<void> {
    if (!target) return;
    const { login } = target;
    const variables = { input: { channelID, targetLogin: login } };
    const payload = await (isMod
      ? payloadOf(client.mutate({ mutation: UNMOD_USER_MUTATION, variables }), 'unmodUser')
      : payloadOf(client.mutate({ mutation: MOD_USER_MUTATION, variables }), 'modUser'));
    if (!payload || payload.error?.code) {
      const refusal = isMod ? unmodUserErrorMessage : modUserErrorMessage;
      return feedback.fail(refusal(intl, login, payload?.error?.code));
    }
    feedback.succeed((isMod ? unmodSuccess : modSuccess)(intl, login));
    void roles.refetch().catch(noop);
    input.onRoleChange();
  }

  async function toggleVIP(): Promise<void> {
    if (!target) return;
    const { login } = target;
    const payload = await (input.isVIP
      ? payloadOf(
          client.mutate({
            mutation: REVOKE_VIP_MUTATION,
            variables: { input: { channelID, revokeeLogin: login } },
          }),
          'revokeVIP',
        )
      : payloadOf(
          client.mutate({
            mutation: GRANT_VIP_MUTATION,
            variables: { input: { channelID, granteeLogin: login } },
          }),
          'grantVIP',
        ));
    if (!payload || payload.error?.code) {
      const refusal = input.isVIP ? revokeVIPErrorMessage : grantVIPErrorMessage;
      return feedback.fail(refusal(intl, login, payload?.error?.code));
    }
    feedback.succeed((input.isVIP ? unvipSuccess : vipSuccess)(intl, login));
    input.onRoleChange();
  }

  async function treat(next: LowTrustTreatment): Promise<void> {
    if (!target) return;
    const { login } = target;
    const payload = await payloadOf(
      client.mutate({
        mutation: UPDATE_LOW_TRUST_TREATMENT_MUTATION,
        variables: { input: { channelID, targetID: target.id, treatment: next } },
      }),
      'updateLowTrustUserTreatment',
    );
    const [refusal, success] =
      next === 'ACTIVE_MONITORING'
        ? [monitorErrorMessage, monitorSuccess]
        : next === 'RESTRICTED'
          ? [restrictErrorMessage, restrictSuccess]
          : treatment === 'RESTRICTED'
            ? [unrestrictErrorMessage, unrestrictSuccess]
            : [unmonitorErrorMessage, unmonitorSuccess];
    if (!payload || payload.error) return feedback.fail(refusal(intl, login, payload?.error));
    feedback.succeed(success(intl, login));
    client.cache.writeQuery({
      query: LOW_TRUST_USER_PROPERTIES_QUERY,
      variables: pair,
      data: { lowTrustUserProperties: payload.properties },
    });
    void trackLowTrust({ ...pair, treatment: next, source: LowTrustActionSource.Chat });
  }

  const given = <Handler>(permission: string, handler: Handler) =>
    isKnown && may(permission) ? handler : undefined;
  return {
    isBanned,
    isTimedOut,
    status,
    strikeData: strikes.data,
    canViewModerationActions: may(ChannelPermission.ViewUserModerationActions),
    canModerateTarget,
    suspicion: suspicionType && { type: suspicionType, treatment },
    isMessageDeleted,
    onTimeout: given(ChannelPermission.TimeoutUserInChannel, (seconds: number, postsNotice = true) =>
      ban(seconds, postsNotice),
    ),
    onUntimeout: given(ChannelPermission.UntimeoutUserInChannel, () => lift(true)),
    onBan: given(ChannelPermission.BanUserInChannel, () => ban(null, true)),
    onUnban: given(ChannelPermission.UnbanUserInChannel, () => lift(false)),
    onDeleteMessage: messageID ? given(ChannelPermission.DeleteChatMessage, deleteMessage) : undefined,
    roles: {
      isMod,
      isVIP: input.isVIP,
      onToggleMod: isKnown && (isMod ? canRemoveMod : canAddMod) ? toggleMod : undefined,
      // No permission covers VIPs: only the owner may change them.
      onToggleVIP: isKnown && isOwner && !isMod ? toggleVIP : undefined,
    },
    lowTrust: { treatment, onTreat: canTreat && canModerateTarget ? treat : undefined },
  };
}
