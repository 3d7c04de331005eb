import { toPhoneTime } from '#app/platform';
import type { CommunityGoal } from '../model';

export function selectGoalImageURL(goal: CommunityGoal): string | null {
  const image = goal.image ?? goal.defaultImage;
  return image?.url4x || image?.url2x || image?.url || null;
}

/** The time until a goal ends, rounded up in its largest unit. Null for a goal without an end. */
export function communityGoalTimeLeft(endedAt: string | null, nowMs: number) {
  const minutes = Math.ceil((toPhoneTime(Date.parse(endedAt ?? '')) - nowMs) / 60_000);
  if (Number.isNaN(minutes)) return null;
  if (minutes < 60) return { unit: 'minute', count: Math.max(minutes, 0) } as const;
  const hours = Math.ceil(minutes / 60);
  return hours < 24
    ? ({ unit: 'hour', count: hours } as const)
    : ({ unit: 'day', count: Math.ceil(hours / 24) } as const);
}

/** How full a goal is, in percent. Above 100 for a goal past its target. */
export const goalPercentOf = ({ pointsContributed, amountNeeded }: CommunityGoal): number =>
  amountNeeded > 0 ? Math.floor((pointsContributed * 100) / amountNeeded) : 0;

/** "complete": the target was reached. "finished": the goal ended short of it. */
export function goalPhaseOf(goal: CommunityGoal): 'open' | 'complete' | 'finished' {
  if (goalPercentOf(goal) >= 100) return 'complete';
  return goal.status === 'STARTED' ? 'open' : 'finished';
}

/** What the viewer may still give during this stream, having given `tally`. */
export function allowanceOf(goal: CommunityGoal, tally: number): number {
  const limit = goal.perStreamUserMaximumContribution ?? 0;
  return limit > 0 ? Math.max(0, limit - tally) : Number.POSITIVE_INFINITY;
}

/** Whether the broadcaster has changed what the viewer is about to give points for, or how many one tap gives. */
export const goalChanged = (before: CommunityGoal, now: CommunityGoal): boolean =>
  before.title !== now.title ||
  (before.description ?? '') !== (now.description ?? '') ||
  before.smallContribution !== now.smallContribution;

export interface ContributionMath {
  /** The goal's small amount, or less when the goal or the viewer's allowance has no room for it. */
  small: number;
  /** The least of the balance, the allowance and what the goal still needs. */
  max: number;
  isAtLimit: boolean;
}

export function contributionMathOf(
  goal: CommunityGoal,
  tally: number,
  balance: number | null,
): ContributionMath {
  const allowance = allowanceOf(goal, tally);
  const room = Math.min(allowance, Math.max(0, goal.amountNeeded - goal.pointsContributed));
  const small = goal.smallContribution ?? 0;
  return {
    small: room > 0 ? Math.min(small, room) : small,
    max: Math.min(balance ?? 0, room),
    isAtLimit: allowance === 0,
  };
}
