import { useQuery } from '@apollo/client/react';
import { useCallback, useMemo, useState } from 'react';
import {
  type CreatorGoalContributionType,
  type CreatorGoalEvent,
  creatorGoalsFromQuery,
  GET_ACTIVE_GOALS_QUERY,
} from '#app/pubsub';
import { channelQueryOptions, progressFraction } from './progress';

export type BannerGoal = Pick<
  CreatorGoalEvent,
  'goalID' | 'contributionType' | 'currentContributions' | 'targetContributions' | 'achieved'
>;

export interface CreatorGoalBannerState {
  /** The goal that the strip shows. */
  goal: BannerGoal | null;
  /** Every goal that hasn't finished. */
  allGoals: readonly BannerGoal[];
  onGoalProgress(event: CreatorGoalEvent): void;
  onGoalFinished(goalID: string): void;
  onReread(goals: readonly CreatorGoalEvent[]): void;
  loading: boolean;
  error: boolean;
}

export function toBannerGoal(event: CreatorGoalEvent): BannerGoal {
  const { goalID, contributionType, currentContributions, targetContributions, achieved } = event;
  return { goalID, contributionType, currentContributions, targetContributions, achieved };
}

export const isMonetizationGoal = (type: CreatorGoalContributionType): boolean => type !== 'FOLLOWERS';

export const isCheerGoal = (type: CreatorGoalContributionType): boolean =>
  type === 'NEW_ZIBS' || type === 'NEW_CHEERERS';

export const isEligibleBannerGoal = (goal: BannerGoal): boolean =>
  isMonetizationGoal(goal.contributionType) &&
  goal.targetContributions > 0 &&
  goal.currentContributions < goal.targetContributions;

const fractionOf = (goal: BannerGoal) =>
  progressFraction(goal.currentContributions, goal.targetContributions);

/** The paid goal nearest to its target. A tie goes to the larger count, then to the earlier goal. */
export const selectBannerGoal = (goals: readonly BannerGoal[]): BannerGoal | null =>
  goals
    .filter(isEligibleBannerGoal)
    .sort((a, b) => fractionOf(b) - fractionOf(a) || b.currentContributions - a.currentContributions)[0] ??
  null;

/** The unfinished goals. A pushed goal replaces the queried one of its id, and keeps that one's place. */
function uniteGoals(
  queried: readonly BannerGoal[],
  pushed: ReadonlyMap<string, BannerGoal>,
  finished: ReadonlySet<string>,
): BannerGoal[] {
  const byId = new Map([...queried, ...pushed.values()].map((goal) => [goal.goalID, goal]));
  return [...byId.values()].filter(({ goalID }) => !finished.has(goalID));
}

/** A channel's goals. The pushed state outlives a change of `channelId`, so key the caller by channel. */
export function useCreatorGoalBanner(
  channelId: string | undefined,
  enabled: boolean,
): CreatorGoalBannerState {
  const { data, loading, error } = useQuery(GET_ACTIVE_GOALS_QUERY, channelQueryOptions(channelId, enabled));
  const queried = useMemo(() => creatorGoalsFromQuery(data?.user).map(toBannerGoal), [data]);
  const [pushed, setPushed] = useState<ReadonlyMap<string, BannerGoal>>(new Map());
  const [finished, setFinished] = useState<ReadonlySet<string>>(new Set());
  const onGoalProgress = useCallback(
    (event: CreatorGoalEvent) => setPushed((held) => new Map(held).set(event.goalID, toBannerGoal(event))),
    [],
  );
  const onGoalFinished = useCallback(
    (goalID: string) => setFinished((held) => (held.has(goalID) ? held : new Set(held).add(goalID))),
    [],
  );
  // The query has the same answer by then, through the cache. So a goal that is missing in it leaves the strip.
  const onReread = useCallback((goals: readonly CreatorGoalEvent[]) => {
    const current = new Map(goals.map((goal) => [goal.goalID, toBannerGoal(goal)]));
    setPushed(current);
    setFinished((held) => new Set([...held].filter((id) => !current.has(id))));
  }, []);
  return useMemo(() => {
    const allGoals = uniteGoals(queried, pushed, finished);
    return {
      goal: selectBannerGoal(allGoals),
      allGoals,
      onGoalProgress,
      onGoalFinished,
      onReread,
      loading,
      error: Boolean(error),
    };
  }, [queried, pushed, finished, onGoalProgress, onGoalFinished, onReread, loading, error]);
}
