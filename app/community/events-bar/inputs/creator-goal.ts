/*
 * Turns a goal from pub/sub into a bar record, in a running and a met variant. The met variant is
 * built from the running one and differs in its id and achieved flag, so a caller can remove one
 * while it pushes the other.
 */
import type { CreatorGoalEvent } from '#app/pubsub';
import type { CreatorGoalCategory, EventsBarInput } from '../store';
import { announceAlignedCountdown, commonFields, type EventsBarInputContext } from './context';

type ContributionType = CreatorGoalEvent['contributionType'];

/**
 * The Record type makes the compiler demand a category for each contribution type, so a new type
 * fails here first.
 */
const CATEGORIES: Record<ContributionType, CreatorGoalCategory> = {
  FOLLOWERS: 'follow',
  NEW_SUBS: 'sub',
  SUBS: 'sub',
  NEW_SUB_POINTS: 'sub',
  SUB_POINTS: 'sub',
  NEW_ZIBS: 'zibs',
  NEW_CHEERERS: 'cheer',
};

export const toCreatorGoalCategory = (type: ContributionType): CreatorGoalCategory => CATEGORIES[type];

export const creatorGoalEventId = (goalID: string): string => `creator-goal-${goalID}`;
export const creatorGoalMetEventId = (goalID: string): string => `${creatorGoalEventId(goalID)}-met`;

/**
 * An empty or missing description leaves the key out of the payload.
 */
export const toCreatorGoalInput = (
  goal: CreatorGoalEvent,
  context: EventsBarInputContext,
): EventsBarInput<'creator-goal'> => ({
  ...commonFields(context),
  id: creatorGoalEventId(goal.goalID),
  type: 'creator-goal',
  payload: {
    goalType: toCreatorGoalCategory(goal.contributionType),
    currentAmount: goal.currentContributions,
    targetAmount: goal.targetContributions,
    isAchieved: goal.achieved,
    ...(goal.description && { description: goal.description }),
  },
  countdown: announceAlignedCountdown('creator-goal', context),
});

/**
 * The id has to follow the spread, which already carries the running goal's id.
 */
export const toCreatorGoalMetInput = (
  goal: CreatorGoalEvent,
  context: EventsBarInputContext,
): EventsBarInput<'creator-goal'> => ({
  ...toCreatorGoalInput({ ...goal, achieved: true }, context),
  id: creatorGoalMetEventId(goal.goalID),
});
