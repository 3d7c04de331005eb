import type { ChatRestriction, GateFacts } from '../gate';
import {
  isEmoteOnlyEnforced,
  isFollowerOnlyEnforced,
  isSlowModeEnforced,
  isSubsOnlyEnforced,
} from '../room-modes';
import type { ChatRestrictionState } from '../use-chat-restriction-state';

/** Whether a restriction that the sheet explains still applies. */
export function isInForce(
  restriction: ChatRestriction,
  facts: GateFacts & Pick<ChatRestrictionState, 'activeStrike'>,
): boolean {
  const { restrictions } = facts;
  if (restriction.kind === 'strike') return facts.activeStrike !== null;
  if (restriction.kind === 'account') return facts.accountReasons.includes(restriction.reason);
  return {
    subsOnly: isSubsOnlyEnforced(restrictions),
    followerOnly: isFollowerOnlyEnforced(restrictions, facts),
    emoteOnly: isEmoteOnlyEnforced(restrictions),
    slowMode: isSlowModeEnforced(restrictions),
    r9k: restrictions.r9k,
  }[restriction.reason];
}
