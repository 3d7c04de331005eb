import { type ChatLineEntry, foldRoomModes, type RoomModes } from '#app/chat';

export type EnforceableRoomMode = 'SUBSCRIBERS_ONLY' | 'FOLLOWERS_ONLY' | 'SLOW_MODE';

export const ALL_ROOM_MODES_ENFORCED: ReadonlySet<EnforceableRoomMode> = new Set([
  'SUBSCRIBERS_ONLY',
  'FOLLOWERS_ONLY',
  'SLOW_MODE',
]);

/** The room's modes as they concern one viewer. */
export interface RoomModeRestrictions extends RoomModes {
  /** The modes that bind this viewer. */
  enforcedRoomModes: ReadonlySet<EnforceableRoomMode>;
  emoteOnlyExempt: boolean;
  /** The remaining slow-mode wait. */
  secondsUntilCanSend: number;
}

export type RoomModeReason = 'subsOnly' | 'followerOnly' | 'emoteOnly' | 'slowMode' | 'r9k';

/**
 * Seconds until the viewer has followed for long enough: 0 when they have, null when they don't follow. Only 0 lets
 * them through.
 */
export type FollowSecondsRemaining = number | null;

export function restrictionsFromRoomModes(
  modes: RoomModes,
  lastSentAtMs: number | null,
  nowMs: number,
  enforcedRoomModes: ReadonlySet<EnforceableRoomMode>,
  emoteOnlyExempt = false,
): RoomModeRestrictions {
  // A message from the future was sent before the clock was set back: the wait would last as much longer.
  const hasJustSent = lastSentAtMs !== null && lastSentAtMs <= nowMs;
  const isWaiting = enforcedRoomModes.has('SLOW_MODE') && modes.slowModeSeconds > 0 && hasJustSent;
  const elapsed = isWaiting ? Math.floor((nowMs - lastSentAtMs) / 1000) : 0;
  return {
    ...modes,
    enforcedRoomModes,
    emoteOnlyExempt,
    secondsUntilCanSend: isWaiting ? Math.max(0, modes.slowModeSeconds - elapsed) : 0,
  };
}

interface RestrictionSource
  extends Partial<Pick<RoomModeRestrictions, 'enforcedRoomModes' | 'emoteOnlyExempt'>> {
  lines: readonly ChatLineEntry[];
  lastSentAtMs: number | null;
  nowMs: number;
}

/** The restrictions that a transcript's mode notices add up to, for a caller without a chat store. */
export const deriveRestrictions = ({
  lines,
  lastSentAtMs,
  nowMs,
  enforcedRoomModes = ALL_ROOM_MODES_ENFORCED,
  emoteOnlyExempt,
}: RestrictionSource): RoomModeRestrictions =>
  restrictionsFromRoomModes(foldRoomModes(lines), lastSentAtMs, nowMs, enforcedRoomModes, emoteOnlyExempt);

export const isSubsOnlyEnforced = ({ subsOnly, enforcedRoomModes }: RoomModeRestrictions): boolean =>
  subsOnly && enforcedRoomModes.has('SUBSCRIBERS_ONLY');

export const isSlowModeEnforced = ({ slowModeSeconds, enforcedRoomModes }: RoomModeRestrictions): boolean =>
  slowModeSeconds > 0 && enforcedRoomModes.has('SLOW_MODE');

const isFollowerOnlyOn = ({ followerOnlyMinutes, enforcedRoomModes }: RoomModeRestrictions): boolean =>
  followerOnlyMinutes !== null && enforcedRoomModes.has('FOLLOWERS_ONLY');

export const isFollowerOnlyEnforced = (
  restrictions: RoomModeRestrictions,
  viewer?: { followSecondsRemaining: FollowSecondsRemaining },
): boolean => isFollowerOnlyOn(restrictions) && viewer?.followSecondsRemaining !== 0;

export const isEmoteOnlyEnforced = ({ emoteOnly, emoteOnlyExempt }: RoomModeRestrictions): boolean =>
  emoteOnly && !emoteOnlyExempt;

/** The room mode to display, whether or not it blocks this viewer right now. */
export function activeRoomModeReason(restrictions: RoomModeRestrictions | null): RoomModeReason | null {
  if (!restrictions) return null;
  if (isSubsOnlyEnforced(restrictions)) return 'subsOnly';
  if (isFollowerOnlyOn(restrictions)) return 'followerOnly';
  if (isEmoteOnlyEnforced(restrictions)) return 'emoteOnly';
  if (isSlowModeEnforced(restrictions)) return 'slowMode';
  return restrictions.r9k ? 'r9k' : null;
}

/** The modes that keep the viewer from writing at all. */
export function roomModeBlocksInput(
  restrictions: RoomModeRestrictions | null,
  followSecondsRemaining: FollowSecondsRemaining,
  skipSubsOnly = false,
): boolean {
  if (!restrictions) return false;
  return (
    (!skipSubsOnly && isSubsOnlyEnforced(restrictions)) ||
    isFollowerOnlyEnforced(restrictions, { followSecondsRemaining })
  );
}
