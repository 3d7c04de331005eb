import { type AccountRestrictionReason, activeAccountRestriction } from './account-reasons';
import type { ChatRestriction, GateFacts } from './gate';
import { activeRoomModeReason, type RoomModeReason, type RoomModeRestrictions } from './room-modes';

const ACCOUNT_KINDS = {
  USER_HAS_CHAT_CONSEQUENCE: 'suspended',
  CHANNEL_HAS_CONSEQUENCE: 'unavailable',
  EMAIL_ALIAS_BANNED_FROM_CHANNEL: 'emailBanned',
  PHONE_NUMBER_ALIAS_BANNED_FROM_CHANNEL: 'phoneBanned',
  REQUIRE_VERIFIED_PHONE_NUMBER: 'verifyPhone',
  VERIFIED_PHONE_NUMBER_ONLY: 'verifyPhone',
  VERIFIED_EMAIL_ONLY: 'verifyEmail',
  VERIFIED_ONLY: 'verifyEmail',
} as const satisfies Record<AccountRestrictionReason, string>;

export type ChatModeTrayKind =
  (typeof ACCOUNT_KINDS)[AccountRestrictionReason] | Exclude<RoomModeReason, 'r9k'> | 'uniqueChat';

/** The one restriction that the banner above the composer names. */
export interface ChatModeTrayEntry {
  kind: ChatModeTrayKind;
  /** The restriction that a press on the banner explains. */
  restriction: ChatRestriction;
  impressionType: string | null;
  actionType: string | null;
}

export const trayKindForReason = (reason: AccountRestrictionReason) => ACCOUNT_KINDS[reason];

export const isConsequenceTrayKind = (kind: ChatModeTrayKind): boolean =>
  kind === 'suspended' || kind === 'unavailable';

/** The analytics name of a room mode. Unique chat is never reported. */
export const roomModeImpressionType = (
  reason: RoomModeReason,
  { followerOnlyMinutes }: RoomModeRestrictions,
): string | null =>
  ({
    subsOnly: 'subscriber_mode',
    followerOnly: followerOnlyMinutes ? 'follow_mode_timer' : 'follow_mode',
    emoteOnly: 'emote_mode',
    slowMode: 'slow_mode',
    r9k: null,
  })[reason];

export interface TrayFacts extends GateFacts {
  /** Whether the open message tray's text may pass subscribers-only mode. */
  skipSubsOnly: boolean;
}

/** Picks the banner in the send gate's order, and leaves out the modes that the viewer passes. */
export function selectChatModeTray(facts: TrayFacts): ChatModeTrayEntry | null {
  const { restrictions, followSecondsRemaining, skipSubsOnly } = facts;
  const account = activeAccountRestriction(facts.accountReasons);
  if (account) {
    const kind = trayKindForReason(account);
    return {
      kind,
      restriction: { kind: 'account', reason: account },
      impressionType: kind === 'suspended' ? 'chat_suspension' : null,
      actionType: kind === 'suspended' ? 'chat_suspension_view_violation' : null,
    };
  }
  const reason = activeRoomModeReason({
    ...restrictions,
    subsOnly: restrictions.subsOnly && !skipSubsOnly,
    followerOnlyMinutes: followSecondsRemaining === 0 ? null : restrictions.followerOnlyMinutes,
  });
  if (!reason) return null;
  return {
    kind: reason === 'r9k' ? 'uniqueChat' : reason,
    restriction: { kind: 'roomMode', reason },
    impressionType: roomModeImpressionType(reason, restrictions),
    actionType: null,
  };
}
