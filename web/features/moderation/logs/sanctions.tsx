/*
 * Shows the sanction a chatter is under and lets a moderator time them out or ban them. The ban
 * status and the ban mutation come in as props from two wrappers, while the strike status is
 * queried here and read again after a pushed warning. The ban status passes through a local clock
 * that drops a timeout once it ends, and what remains decides on the notices and the disabled
 * buttons. Both buttons lead through one `run` to `banUser`, which works out whether the sanction
 * took hold and then reports a failure or tracks the action.
 */
import { useQuery } from '@apollo/client/react';
import { useState } from 'react';
import { findChange, noop, useDeadline } from '#app/platform';
import { Button } from '#web/core-ui/buttons';
import { SourceIconBan, SourceIconTimeout } from '#web/core-ui/icons';
import { LayoutBox } from '#web/core-ui/layout';
import { InFeatureNotification } from '#web/core-ui/notices';
import { loadOnDemand } from '#web/core-ui/on-demand';
import {
  formatDate,
  formatDisplayNameWithLogin,
  formatMessage,
  formatTime,
  showModal,
  useGroupFocusFallback,
  usePendingAction,
} from '#web/platform';
import {
  type BanStatus,
  type BanUserProps,
  STRIKE_STATUS_QUERY,
  type UserBanStatusProps,
  withBanUserMutation,
  withUserBanStatus,
} from '../bans';
import { ActionButton, MissingContent, showFailure } from '../page-states';
import { readModerationAction, useModeratorActionsListener } from '../status';
import {
  ModerationTrackingAction,
  ModerationTrackingSource,
  trackModerationAction,
  useModerationTracking,
} from '../tracking';
import { isSameDay } from './date-separator-line';
import { describeRefusal } from './refusals';

const OWNER = { _: 'ModLogsSanctions' };
/**
 * `banUser` takes seconds, so the button multiplies this by 60 and sends 600.
 */
const TIMEOUT_MINUTES = 10;

const BanDialog = loadOnDemand(() => import('./ban-dialog'), 'BanDialog');

interface SanctionsProps {
  channelID: string;
  targetID: string;
  targetLogin: string;
  /** The chatter's name as it identifies them. */
  targetName: string;
}

/** The status, until a timeout runs out. The service pushes nothing then. */
function useUnexpired(status: BanStatus | null | undefined): BanStatus | null {
  // Reads the clock once at mount. Afterwards `now` moves only when a deadline passes, which is
  // also what triggers the render that removes the notice.
  const [now, setNow] = useState(Date.now);
  // Null means that there is no end to wait for: either no status at all, or one without
  // `expiresAt`, which then stays until the status itself changes.
  const endsAt = status?.expiresAt ? Date.parse(status.expiresAt) : null;
  // Sets the clock to the end itself and not to the current time. `endsAt > now` is then false for
  // certain, even if the timer fires a few milliseconds early.
  useDeadline(endsAt, () => setNow(endsAt ?? now));
  return status && (endsAt === null || endsAt > now) ? status : null;
}

/**
 * `isPermanent` is checked first, so an end time on a permanent ban would be ignored. A timeout
 * without an end gets a title without a time.
 */
function titleOf({ isPermanent, expiresAt }: BanStatus): string {
  if (isPermanent) return formatMessage('Banned', OWNER);
  if (!expiresAt) return formatMessage('Timed out', OWNER);
  const end = new Date(expiresAt);
  // An end on another day needs its date, or a time such as 09:00 tomorrow would read as 09:00
  // today.
  const time = isSameDay(end, new Date()) ? formatTime(end) : `${formatDate(end)}, ${formatTime(end)}`;
  return formatMessage('Timed out until {time}', { time }, OWNER);
}

function BanNotice({ ban }: { ban: BanStatus }) {
  const name = formatDisplayNameWithLogin(ban.moderator?.login, ban.moderator?.displayName, true);
  // An empty name or reason drops out together with the separator. Both give "By name: spam", a
  // reason alone gives "spam", and neither gives an empty description.
  const description = [name && formatMessage('By {name}', { name }, OWNER), ban.reason]
    .filter(Boolean)
    .join(': ');
  return (
    <InFeatureNotification
      type="warning"
      textAlign="start"
      elevation={1}
      message={{ title: titleOf(ban), description }}
    />
  );
}

function SanctionsView(props: SanctionsProps & BanUserProps & UserBanStatusProps) {
  const {
    channelID,
    targetID: targetUserID,
    targetLogin,
    targetName,
    banUserMutation,
    userBanStatus,
  } = props;
  const { page } = useModerationTracking();
  const ban = useUnexpired(userBanStatus.data?.chatRoomBanStatus);
  const strikes = useQuery(STRIKE_STATUS_QUERY, { variables: { channelID, targetUserID } });
  // Only a warning to this chatter rereads the strikes. The listener covers the whole channel, so
  // warnings to others have to be filtered out by `target_user_id`.
  useModeratorActionsListener(
    channelID,
    (message, reread) => {
      const action = readModerationAction(message);
      if (action?.moderation_action === 'warn' && action.target_user_id === targetUserID) reread();
    },
    strikes,
  );
  const warning = strikes.data?.chatModeratorStrikeStatus?.warningDetails;
  // Shared by the timeout and the ban, so that only one of them is under way at a time.
  const [run, isPending] = usePendingAction();
  const focusFallback = useGroupFocusFallback();

  /** Asks the service after a lost response. */
  const isBanned = (isPermanent: boolean): Promise<boolean> =>
    findChange(async () => {
      // A failed refetch or an absent ban leaves `undefined`, which equals neither true nor false
      // and so counts as not banned. Comparing `isPermanent` keeps an earlier timeout from passing
      // for the permanent ban that was just requested.
      const response = await userBanStatus.refetch().catch(noop);
      return response?.data?.chatRoomBanStatus?.isPermanent === isPermanent;
    });

  // Without `seconds` the sanction is a permanent ban, both in the check after a lost response and
  // in the tracking.
  async function banUser(seconds?: number): Promise<void> {
    // A rejected request becomes `undefined`, which the next check tells apart from an answer that
    // refuses.
    const data = await banUserMutation(targetLogin, seconds, null, targetUserID).catch(noop);
    const result = data?.banUserFromChatRoom;
    // With an answer, the presence of `ban` decides. Without one the request may still have gone
    // through, so the status is asked: after a timeout of 600 seconds it must show a ban with
    // `isPermanent` false. If it doesn't, there is no code either and the general text appears.
    if (result ? !result.ban : !(await isBanned(!seconds)))
      return showFailure(describeRefusal(result?.error?.code));
    // Reached only when the sanction took hold, so refused attempts stay out of the tracking.
    const actionType = seconds ? ModerationTrackingAction.TimeoutUser : ModerationTrackingAction.BanUser;
    trackModerationAction({
      actionType,
      channelID,
      targetUserID,
      source: ModerationTrackingSource.ModerationCard,
      page,
    });
  }

  return (
    <>
      {ban && <BanNotice ban={ban} />}
      {userBanStatus.error && (
        <MissingContent
          query={userBanStatus}
          text={formatMessage('The ban status could not be loaded.', OWNER)}
        />
      )}
      {warning && !ban && (
        <InFeatureNotification
          type="info"
          textAlign="start"
          elevation={1}
          message={{ title: formatMessage('Warned', OWNER), description: warning.reason }}
        />
      )}
      <LayoutBox {...focusFallback} display="flex" flexWrap="wrap" gap={1}>
        <ActionButton
          variant="secondary"
          size="large"
          icon={SourceIconTimeout}
          disabled={ban !== null}
          onClick={() => run(() => banUser(TIMEOUT_MINUTES * 60))}
        >
          {formatMessage('Time out for {minutes} min', { minutes: TIMEOUT_MINUTES }, OWNER)}
        </ActionButton>
        <Button
          variant="alert"
          size="large"
          icon={SourceIconBan}
          // `run` would drop a ban that is confirmed during a timeout's request.
          disabled={isPending || ban?.isPermanent === true}
          onClick={() => showModal(BanDialog, { name: targetName, onConfirm: () => run(banUser) })}
        >
          {formatMessage('Ban', OWNER)}
        </Button>
        <BanDialog.Preload />
      </LayoutBox>
    </>
  );
}

/** A chatter's ban, timeout or warning, and the buttons that time out and ban. */
export const Sanctions = withUserBanStatus<SanctionsProps>(
  withBanUserMutation<SanctionsProps & UserBanStatusProps>(({ channelID }) => ({ channelID }))(SanctionsView),
);
