/*
 * Chooses the sentence on the banned cover. The hook feeds a countdown into `bannedCoverMessage`,
 * which maps a status and the seconds left to text, and a ban from another channel of a shared
 * chat bypasses that mapping altogether.
 */
import { type IntlShape, useIntl } from 'react-intl';
import { defineMessages, formatDuration, useTimeoutCountdown } from '#app/components';
import { unbanRequestsDisabledMessages } from '../unban-messages';
import type { BannedCoverStatus } from './surface';
import type { Ban } from './use-ban';

/** Cooldowns longer than this are shown without seconds. */
const COARSE_ABOVE_SECONDS = 3660;

const messages = defineMessages({
  cooldown: {
    id: 'BannedCover.cooldown',
    defaultMessage: 'You can request an unban in {cooldownRemaining}.',
  },
  pending: { id: 'BannedCover.pending', defaultMessage: 'You made a request to be unbanned on {date}.' },
  denied: { id: 'BannedCover.denied', defaultMessage: 'The unban request you made on {date} was denied.' },
  generic: {
    id: 'BannedCover.generic',
    defaultMessage: "You are unable to participate in this channel's chat until a moderator unbans you.",
  },
  sharedBan: {
    id: 'ChatStrike.sharedBan',
    defaultMessage: "You are banned from {channel}''s chat. You can chat here again when Shared Chat ends.",
  },
});

export function bannedCoverMessage(intl: IntlShape, status: BannedCoverStatus, secondsLeft: number): string {
  // At zero seconds a cooldown falls through to the generic text, so "in 0 seconds" is never
  // shown. With 90 seconds left the cooldown sentence is used.
  if (status.kind === 'cooldown' && secondsLeft > 0) {
    return intl.formatMessage(messages.cooldown, { cooldownRemaining: formatDuration(intl, secondsLeft) });
  }
  // These two kinds double as keys of `messages`, so renaming a kind means renaming its message
  // key too.
  if (status.kind === 'pending' || status.kind === 'denied') {
    const date = intl.formatDate(status.createdAtMs, { year: 'numeric', month: 'long', day: 'numeric' });
    return intl.formatMessage(messages[status.kind], { date });
  }
  const generic = intl.formatMessage(messages.generic);
  // Disabled requests put their own sentence before the generic one; a finished cooldown gets the
  // generic one alone.
  if (status.kind !== 'requestsDisabled') return generic;
  return `${intl.formatMessage(unbanRequestsDisabledMessages.requestsDisabled)} ${generic}`;
}

/** What ends the ban, or where the viewer's unban request stands. Re-renders its caller while a cooldown runs. */
export function useBannedCoverMessage({ cover: { status }, otherChannelName }: Ban): string {
  const intl = useIntl();
  // The hook runs for every status, as hooks must be called in the same order on each render; null
  // stands for having no cooldown to count.
  const { secondsRemaining } = useTimeoutCountdown(status.kind === 'cooldown' ? status.endsAtMs : null, {
    coarseAboveSeconds: COARSE_ABOVE_SECONDS,
  });
  return otherChannelName
    ? intl.formatMessage(messages.sharedBan, { channel: otherChannelName })
    : bannedCoverMessage(intl, status, secondsRemaining);
}
