/*
 * Gives the card a chatter's moderation status together with the handlers that act on it.
 * `useTargetStatus` supplies the status and the viewer's permissions; this hook wraps the service
 * calls with feedback, tracking and chat notices, and hands out just the handlers that are
 * permitted. Timeouts, bans and their reversals all pass through `runSanction`, while message
 * deletion, role changes and monitoring each handle their own outcome.
 */
import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { hapticSuccess, isFailure, timeoutDuration, useKeyedState } from '#app/platform';
import {
  banChatter,
  changeMonitoring,
  changeRole,
  deleteChatMessage,
  type MonitoringChange,
  type RoleChange,
  type SanctionOutcome,
  unbanChatter,
} from '../actions';
import {
  banSuccess,
  ChannelPermission,
  type Code,
  deleteGenericError,
  formatBanUserErrorMessage,
  formatDeleteChatMessageResponseCode,
  formatUnbanUserErrorMessage,
  LowTrustActionSource,
  ModerationActionSource,
  timeoutSuccess,
  unbanSuccess,
  untimeoutSuccess,
  useModerationTracking,
} from '../operations';
import { useFeedback } from './feedback';
import { type TargetStatusInput, useTargetStatus } from './use-target-status';

/**
 * Describes a sanction to `runSanction`, which awaits the request and needs to know what to track
 * and which text fits success or refusal.
 */
interface Sanction {
  actionType: 'ban' | 'timeout' | 'unban' | 'untimeout';
  durationSeconds?: number;
  /** The text of the notice in chat. */
  success: string;
  /**
   * A function rather than a text, because the code is known only after the service has answered.
   */
  refusal(code?: Code): string;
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
  // `shown` is passed on to the card as it is. The rest stays in this hook and decides which
  // handlers are given out.
  const { shown, isMod, treatment, ...targetStatus } = useTargetStatus(input);
  // Used here for tracking alone, which runs after an action has found a target, so the fallback
  // ID isn't sent.
  const pair = { channelID, targetUserID: target?.id ?? '' };
  const [isMessageDeleted, setMessageDeleted] = useState(false);

  /** Resolves with whether the sanction took effect. */
  async function runSanction(request: Promise<SanctionOutcome>, sanction: Sanction): Promise<boolean> {
    const { actionType, durationSeconds, success, refusal } = sanction;
    const outcome = await request;
    // A failure is reported, but any other outcome that isn't `done` ends silently with false.
    if (isFailure(outcome)) feedback.fail(refusal(outcome.code));
    if (outcome.status !== 'done') return false;
    hapticSuccess();
    const source = ModerationActionSource.ModerationCard;
    // Not awaited, so tracking doesn't hold up the chat notice or the result.
    void trackModeration({ ...pair, actionType, source, durationSeconds });
    postChatNotice?.(success);
    return true;
  }

  // Resolves with false if there is no target or the timeout didn't take effect, so the caller can
  // tell whether to go on. The service gets the length as converted by `timeoutDuration`, while
  // tracking and the notice use the plain seconds.
  async function timeOut(seconds: number): Promise<boolean> {
    if (!target) return false;
    const { id: userID, login } = target;
    const expiresIn = timeoutDuration(seconds);
    return runSanction(banChatter(client, { channelID, login, userID, expiresIn }), {
      actionType: 'timeout',
      durationSeconds: seconds,
      success: timeoutSuccess(intl, login, seconds),
      refusal: (code) => formatBanUserErrorMessage(intl, { code, login, isTimeout: true }),
    });
  }

  async function ban(): Promise<boolean> {
    if (!target) return false;
    const { id: userID, login } = target;
    // The same call as in `timeOut`; the absence of `expiresIn` is what makes this a ban.
    return runSanction(banChatter(client, { channelID, login, userID }), {
      actionType: 'ban',
      success: banSuccess(intl, login),
      refusal: (code) => formatBanUserErrorMessage(intl, { code, login, isTimeout: false }),
    });
  }

  // Timeouts and bans are lifted by the same request. `isUntimeout` changes just the tracked
  // action and the texts.
  async function lift(isUntimeout: boolean): Promise<boolean> {
    if (!target) return false;
    const { id: userID, login } = target;
    return runSanction(unbanChatter(client, { channelID, login, userID }), {
      actionType: isUntimeout ? 'untimeout' : 'unban',
      success: (isUntimeout ? untimeoutSuccess : unbanSuccess)(intl, login),
      refusal: (code) => formatUnbanUserErrorMessage(intl, { code, login, isUntimeout }),
    });
  }

  async function deleteMessage(): Promise<void> {
    if (!channelID || !messageID) return;
    // Marks the message as deleted before the service answers. Each path below that ends in
    // failure has to take this back.
    setMessageDeleted(true);
    const outcome = await deleteChatMessage(client, { channelID, messageID });
    // Keeps the mark and says nothing, whereas a declined deletion removes it, also without a
    // message.
    if (outcome.status === 'replaced') return;
    if (outcome.status === 'declined') return setMessageDeleted(false);
    // A `done` outcome isn't yet a success: the response code may still stand for a refusal, which
    // comes back with the kind `error`. Other statuses get the generic error.
    const { kind, message } =
      outcome.status === 'done'
        ? formatDeleteChatMessageResponseCode(intl, outcome.payload?.responseCode, target?.displayName)
        : { kind: 'error', message: deleteGenericError(intl) };
    // An error restores the message. Otherwise a text is shown if there is one, and a plain
    // success gives just the haptic signal.
    if (kind === 'error') {
      setMessageDeleted(false);
      feedback.fail(message ?? '');
    } else if (message) feedback.inform(message);
    else hapticSuccess();
  }

  async function switchRole(change: RoleChange): Promise<void> {
    if (!target) return;
    const { isDone, notice } = await changeRole(client, intl, change, { channelID, login: target.login });
    // A null notice means there is nothing to tell, so neither feedback nor a reload follows.
    if (notice === null) return;
    if (!isDone) return feedback.fail(notice);
    feedback.succeed(notice);
    // Runs only after a successful change. The reload covers the moderator role; `isVIP` comes in
    // through the input, so the caller has to refresh that in `onRoleChange`.
    targetStatus.reloadRoles();
    input.onRoleChange();
  }

  async function monitor(change: MonitoringChange): Promise<void> {
    if (!target) return;
    const { id: userID, login } = target;
    const outcome = await changeMonitoring(client, intl, change, { channelID, login, userID });
    if (outcome.notice === null) return;
    if (!outcome.isDone) return feedback.fail(outcome.notice);
    feedback.succeed(outcome.notice);
    // Tracks the treatment named by the outcome, and only once the change is done.
    void trackLowTrust({ ...pair, treatment: outcome.treatment, source: LowTrustActionSource.Chat });
  }

  // Turns a missing permission into a missing handler, so the card needs no permission checks of
  // its own.
  const given = <Handler>(permission: string, handler: Handler) =>
    targetStatus.canAct(permission) ? handler : undefined;
  const onTimeout = given(ChannelPermission.TimeoutUserInChannel, timeOut);
  // Closes for good with a timeout or ban: a field that came back after it would bring up the keyboard.
  const canTimeout = shown.canModerateTarget && Boolean(onTimeout) && !shown.isTimedOut && !shown.isBanned;
  // The target's ID is part of the key, so that a length entered for one chatter isn't carried
  // over to another.
  const [customTimeout, setCustomTimeout] = useKeyedState<string | null>([target?.id, canTimeout], null);
  return {
    ...shown,
    isMessageDeleted,
    customTimeout,
    setCustomTimeout,
    onTimeout,
    onUntimeout: given(ChannelPermission.UntimeoutUserInChannel, () => lift(true)),
    onBan: given(ChannelPermission.BanUserInChannel, ban),
    onUnban: given(ChannelPermission.UnbanUserInChannel, () => lift(false)),
    onDeleteMessage: messageID ? given(ChannelPermission.DeleteChatMessage, deleteMessage) : undefined,
    roles: {
      isMod,
      isVIP: input.isVIP,
      onToggleMod: targetStatus.canToggleMod ? () => switchRole(isMod ? 'unmod' : 'mod') : undefined,
      onToggleVIP: targetStatus.canToggleVIP ? () => switchRole(input.isVIP ? 'unvip' : 'vip') : undefined,
    },
    lowTrust: { treatment, onChange: targetStatus.canTreat ? monitor : undefined },
  };
}
