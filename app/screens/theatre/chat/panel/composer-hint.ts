import type { IntlShape } from 'react-intl';
import { formatDigitalDuration } from '#app/components';
import {
  activeAccountRestriction,
  activeChatRestriction,
  activeRoomModeReason,
  type ChatRestrictionState,
} from '../restrictions';
import { restrictionCopy } from './restriction-copy';

/** What the empty field says of the room, with what is left of a wait. Null where chat is as everywhere. */
export function composerHint(
  intl: IntlShape,
  { activeStrike: strike, accountReasons, restrictions, followSecondsRemaining }: ChatRestrictionState,
  channelName: string,
  secondsRemaining: number,
): string | null {
  // A mode that the viewer has outgrown needs no mention.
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
