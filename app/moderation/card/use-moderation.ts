import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { hapticSuccess, timeoutDuration } from '#app/platform';
import { banChatter, deleteChatMessage, type SanctionOutcome, unbanChatter } from '../actions';
import {
  banGenericError,
  banSuccess,
  ChannelPermission,
  formatBanUserErrorMessage,
  formatDeleteChatMessageResponseCode,
  formatUnbanUserErrorMessage,
  GRANT_VIP_MUTATION,
  grantVIPErrorMessage,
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
  useModerationTracking,
  vipSuccess,
} from '../operations';
import { useFeedback } from './feedback';
import { type TargetStatusInput, useTargetStatus } from './use-target-status';

const messages = defineMessages({
  deleteFailed: { id: 'ViewerCard.deleteFailed', defaultMessage: 'Unable to delete message.' },
});

interface Sanction {
  actionType: 'ban' | 'timeout' | 'unban' | 'untimeout';
  durationSeconds?: number;
  /** The text of the notice in chat. */
  success: string;
  failure: string;
  refusal(code: string): string;
}

interface ModerationInput extends TargetStatusInput {
  isVIP: boolean;
  messageID: string | null | undefined;
  /** Posts a notice that only the viewer sees in chat. */
  postChatNotice?: (text: string) => void;
  /** Called when the target's role, and so their badges, changed. */
  onRoleChange: () => void;
}

/** A chatter's moderation status and the moderator's actions on them. */
export function useModeration(input: ModerationInput) {
  const { target, channelID, messageID, postChatNotice } = input;
  const intl = useIntl();
  const client = useApolloClient();
  const feedback = useFeedback();
  const { trackModeration, trackLowTrust } = useModerationTracking();
  const { shown, isMod, treatment, ...targetStatus } = useTargetStatus(input);
  const pair = { channelID, targetUserID: target?.id ?? '' };
  const [isMessageDeleted, setMessageDeleted] = useState(false);

  /** Resolves with whether the sanction took effect. */
  async function runSanction(request: Promise<SanctionOutcome>, sanction: Sanction): Promise<boolean> {
    const { actionType, durationSeconds, success, failure, refusal } = sanction;
    const outcome = await request;
    if (!outcome.isDone) {
      feedback.fail(outcome.code ? refusal(outcome.code) : failure);
      return false;
    }
    hapticSuccess();
    const source = ModerationActionSource.ModerationCard;
    void trackModeration({ ...pair, actionType, source, durationSeconds });
    postChatNotice?.(success);
    return true;
  }

  async function timeOut(seconds: number): Promise<boolean> {
    if (!target) return false;
    const { id: userID, login } = target;
    const expiresIn = timeoutDuration(seconds);
    return runSanction(banChatter(client, { channelID, login, userID, expiresIn }), {
      actionType: 'timeout',
      durationSeconds: seconds,
      success: timeoutSuccess(intl, login, seconds),
      failure: timeoutGenericError(intl),
      refusal: (code) => formatBanUserErrorMessage(intl, { code, login, isTimeout: true }),
    });
  }

  async function ban(): Promise<boolean> {
    if (!target) return false;
    const { id: userID, login } = target;
    return runSanction(banChatter(client, { channelID, login, userID }), {
      actionType: 'ban',
      success: banSuccess(intl, login),
      failure: banGenericError(intl),
      refusal: (code) => formatBanUserErrorMessage(intl, { code, login, isTimeout: false }),
    });
  }

  async function lift(isUntimeout: boolean): Promise<boolean> {
    if (!target) return false;
    const { id: userID, login } = target;
    return runSanction(unbanChatter(client, { channelID, login, userID }), {
      actionType: isUntimeout ? 'untimeout' : 'unban',
      success: (isUntimeout ? untimeoutSuccess : unbanSuccess)(intl, login),
      failure: (isUntimeout ? untimeoutGenericError : unbanGenericError)(intl),
      refusal: (code) => formatUnbanUserErrorMessage(intl, { code, login, isUntimeout }),
    });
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
    targetStatus.reloadRoles();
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
    targetStatus.canAct(permission) ? handler : undefined;
  return {
    ...shown,
    isMessageDeleted,
    onTimeout: given(ChannelPermission.TimeoutUserInChannel, timeOut),
    onUntimeout: given(ChannelPermission.UntimeoutUserInChannel, () => lift(true)),
    onBan: given(ChannelPermission.BanUserInChannel, ban),
    onUnban: given(ChannelPermission.UnbanUserInChannel, () => lift(false)),
    onDeleteMessage: messageID ? given(ChannelPermission.DeleteChatMessage, deleteMessage) : undefined,
    roles: {
      isMod,
      isVIP: input.isVIP,
      onToggleMod: targetStatus.canToggleMod ? toggleMod : undefined,
      onToggleVIP: targetStatus.canToggleVIP ? toggleVIP : undefined,
    },
    lowTrust: { treatment, onTreat: targetStatus.canTreat ? treat : undefined },
  };
}
