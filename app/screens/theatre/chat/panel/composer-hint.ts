import type { IntlShape } from 'react-intl';
import { formatDigitalDuration } from '#app/components';
import {
  activeAccountRestriction,
  activeChatRestriction,
  activeRoomModeReason,
  type ChatRestrictionState,
} from '../restrictions';
import { restrictionCopy } from './restriction-copy';

/** The field's placeholder for the room's mode, with any remaining wait. Null when no mode applies. */
export function composerHint(
  intl: IntlShape,
  { activeStrike: strike, accountReasons, restrictions, followSecondsRemaining }: ChatRestrictionState,
  channelName: string,
  secondsRemaining: number,
): string | null {
  // Don't mention followers-only mode once the viewer has followed long enough.
  const isLongFollower = followSecondsRemaining === 0;
  const felt = isLongFollower ? { ...restrictions, followerOnlyMinutes: null } : restrictions;
  const restriction = activeChatRestriction({
    strike,
    accountRestriction: activeAccountRestriction(accountReasons),
    restrictions,
    roomModeReason: activeRoomModeReason(felt),
  });
  if (!restriction) return null;
  const facts = { channelName, restrictions, followSecondsRemaining, secondsRemaining };
  const { title } = restrictionCopy(intl, restriction, facts);
  if (secondsRemaining === 0) return title;
  return `${title} · ${formatDigitalDuration(intl.locale, secondsRemaining, { unpaddedLeading: true })}`;
}
