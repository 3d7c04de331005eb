import { type AccountRestrictionReason, activeAccountRestriction } from './account-reasons';
import {
  activeRoomModeReason,
  type FollowSecondsRemaining,
  isEmoteOnlyEnforced,
  isFollowerOnlyEnforced,
  isSubsOnlyEnforced,
  type RoomModeReason,
  type RoomModeRestrictions,
} from './room-modes';

/** A ban, timeout or warning against the viewer. */
export interface ActiveStrike {
  type: 'ban' | 'warning' | 'timeout';
  id: string;
  reason: string | null;
  /** The channel that gave the strike; in a shared chat, it may be another one. */
  channelID: string;
  /** The name of the channel that gave the strike, if it is another one. */
  channelName?: string;
  chatRulesCited: readonly string[];
  createdAtMs: number | null;
  /** When a timeout is over; null for what doesn't end by itself. */
  endsAtMs: number | null;
}

export type ChatRestriction =
  | { kind: 'strike'; strike: ActiveStrike }
  | { kind: 'account'; reason: AccountRestrictionReason }
  | { kind: 'roomMode'; reason: RoomModeReason };

export interface GateFacts {
  restrictions: RoomModeRestrictions;
  accountReasons: readonly string[];
  followSecondsRemaining: FollowSecondsRemaining;
}

export interface GateRequest {
  /** Whether the text is a command. Room modes concern messages only. */
  isCommand?: boolean;
  /** Whether the message may pass subscribers-only mode. */
  skipSubsOnly?: boolean;
  /** Whether each word is known to be an emote. */
  hasOnlyEmotes?: boolean;
}

const roomMode = (reason: RoomModeReason): ChatRestriction => ({ kind: 'roomMode', reason });

interface RestrictionCandidates {
  strike?: ActiveStrike | null;
  accountRestriction?: AccountRestrictionReason | null;
  restrictions?: RoomModeRestrictions | null;
  /** Names the room mode, in place of the one that `restrictions` ranks first. */
  roomModeReason?: RoomModeReason | null;
}

/** The restriction to show: a strike, then an account's restriction, then a room mode. */
export function activeChatRestriction({
  strike,
  accountRestriction,
  restrictions = null,
  roomModeReason,
}: RestrictionCandidates): ChatRestriction | null {
  if (strike) return { kind: 'strike', strike };
  if (accountRestriction) return { kind: 'account', reason: accountRestriction };
  const reason = roomModeReason ?? activeRoomModeReason(restrictions);
  return reason && roomMode(reason);
}

/** The lasting restrictions that block sending, as opposed to timed ones. */
export function sendGateOverride({
  restrictions,
  accountReasons,
  followSecondsRemaining,
  isCommand,
  skipSubsOnly,
}: GateFacts & GateRequest): ChatRestriction | null {
  const reason = activeAccountRestriction(accountReasons);
  if (reason) return { kind: 'account', reason };
  if (isCommand) return null;
  if (!skipSubsOnly && isSubsOnlyEnforced(restrictions)) return roomMode('subsOnly');
  return isFollowerOnlyEnforced(restrictions, { followSecondsRemaining }) ? roomMode('followerOnly') : null;
}

/**
 * Why a message can't be sent now. Emote-only mode blocks only once, and never what is known to be emotes: only the service
 * knows all of them.
 */
export function sendBlockingRestriction(
  given: GateFacts & GateRequest & { seen: { emoteOnly: boolean } },
): ChatRestriction | null {
  const { restrictions, isCommand, hasOnlyEmotes, seen } = given;
  const override = sendGateOverride(given);
  if (override || isCommand) return override;
  if (isEmoteOnlyEnforced(restrictions) && !hasOnlyEmotes && !seen.emoteOnly) return roomMode('emoteOnly');
  return restrictions.secondsUntilCanSend > 0 ? roomMode('slowMode') : null;
}
