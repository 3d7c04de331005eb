/*
 * Converts boost, creator goal and community goal messages into progress values plus booleans
 * derived from the event type and status. Listeners can then act on flags such as ended or
 * achieved without knowing the wire's event names. Community goals have two parsers built on one
 * shared field table, so their common fields and defaults stay the same while each adds its own.
 */
import { factTopic, pushTopic } from './push-topic';
import {
  choice,
  filledText,
  from,
  id,
  inside,
  jsonNumber,
  jsonText,
  type MessageOf,
  map,
  message,
  need,
  number,
  or,
  orElse,
  shape,
  text,
  truthy,
} from './wire';

/**
 * The 0 is an array index: only the first boost order is read. Used as a prefix, it gives paths
 * such as data.boost_orders.0.ID.
 */
const order = 'data.boost_orders.0';

/**
 * Totals at the top of data take precedence, and the figures in the first order are the fallback.
 * Progress and target fall back separately, so one may come from each place.
 */
const parseCommunityBoost = map(
  message(['community-boost-start', 'community-boost-progression', 'community-boost-end'], {
    orderID: id(`${order}.ID`),
    totalGoalProgress: orElse(jsonNumber('data.total_goal_progress'), number(`${order}.GoalProgress`)),
    totalGoalTarget: orElse(jsonNumber('data.total_goal_target'), number(`${order}.GoalTarget`)),
    endingReason: text('data.ending_reason'),
  }),
  ({ endingReason, ...boost }) => {
    // A boost is fulfilled only if it has ended and the reason says so. A progression message with
    // the reason FULFILLED still gives false. The raw reason is dropped from the result.
    const ended = boost.type === 'community-boost-end';
    return { ...boost, ended, fulfilled: ended && endingReason === 'FULFILLED' };
  },
);

export const communityBoost = factTopic(pushTopic('community-boost-v1.', parseCommunityBoost));

/**
 * A contribution type not listed here reaches consumers as UNKNOWN. Adding a value widens the
 * parsed type too, so exhaustive switches over it need a new case.
 */
export const CREATOR_GOAL_CONTRIBUTION_TYPES = [
  'FOLLOWERS',
  'NEW_SUBS',
  'SUBS',
  'NEW_SUB_POINTS',
  'SUB_POINTS',
  'NEW_ZIBS',
  'NEW_CHEERERS',
] as const;

/**
 * Achieved and ended describe the current event, not the goal's history. goal_achieved gives
 * achieved true and ended false, and goal_finished gives the reverse, so a listener that needs
 * both must remember the earlier message.
 */
const parseCreatorGoal = map(
  message(['goal_created', 'goal_updated', 'goal_achieved', 'goal_finished'], {
    ...from('data.goal', {
      id: id('id'),
      contributionType: or(choice(CREATOR_GOAL_CONTRIBUTION_TYPES, 'contributionType'), 'UNKNOWN'),
      description: text('description'),
      currentContributions: number('currentContributions'),
      targetContributions: number('targetContributions'),
    }),
    contributor: inside(
      'data.contributor',
      shape({ isAnonymous: truthy('isAnonymous'), displayName: text('displayName') }),
    ),
    partialGoalReached: jsonNumber('data.partialGoalReached'),
  }),
  (goal) => ({ ...goal, achieved: goal.type === 'goal_achieved', ended: goal.type === 'goal_finished' }),
);

export const creatorGoal = factTopic(pushTopic('creator-goal-v1.', parseCreatorGoal));

// Two readers share the goals that viewers give channel points to: the challenge in the channel, and its settings.

const COMMUNITY_GOAL_TYPES = [
  'community-goal-created',
  'community-goal-updated',
  'community-goal-contribution',
  'community-goal-deleted',
] as const;
/**
 * The goal sits directly under data or, for a contribution, one level deeper. Both readers use
 * this pair of paths, so a change here affects both.
 */
const communityGoalAt = ['data.community_goal', 'data.contribution.goal'];
/**
 * Paths are relative to the goal object, so spread this table only beneath from(communityGoalAt,
 * ...). Unlisted statuses count as UNSTARTED and unlisted goal types as UNKNOWN.
 */
const communityGoalFields = {
  id: id('id'),
  title: text('title'),
  description: text('description'),
  pointsContributed: number('points_contributed'),
  status: or(choice(['UNSTARTED', 'STARTED', 'ENDED', 'ARCHIVED'], 'status'), 'UNSTARTED'),
  goalType: or(choice(['BOOST', 'COMMUNITY'], 'goal_type'), 'UNKNOWN'),
};

/**
 * Deletion ends a challenge whatever its status says, while active looks at the status alone. Test
 * ended before active, because a delete message may still carry STARTED.
 */
const parseCommunityChallenge = map(
  message(
    COMMUNITY_GOAL_TYPES,
    from(communityGoalAt, { ...communityGoalFields, goalAmount: number('goal_amount') }),
  ),
  (goal) => ({
    ...goal,
    active: goal.status === 'STARTED',
    ended: goal.type === 'community-goal-deleted' || goal.status === 'ENDED' || goal.status === 'ARCHIVED',
  }),
);

export const communityChallenge = pushTopic('community-points-channel-v1.', parseCommunityChallenge);

const goalImage = shape({
  url: need(filledText('url_1x', 'url')),
  url2x: jsonText('url_2x'),
  url4x: jsonText('url_4x'),
});

/**
 * The wire's goal_amount is called amountNeeded here but goalAmount in the challenge above.
 * Deletion is a separate flag and leaves status as it was sent.
 */
export const parseCommunityGoalUpdate = map(
  message(
    COMMUNITY_GOAL_TYPES,
    from(communityGoalAt, {
      ...communityGoalFields,
      amountNeeded: number('goal_amount'),
      smallContribution: number('small_contribution'),
      perStreamUserMaximumContribution: number('per_stream_maximum_user_contribution'),
      backgroundColor: jsonText('background_color'),
      endedAt: jsonText('ended_at'),
      defaultImage: inside('default_image', goalImage),
      image: inside('image', goalImage),
    }),
  ),
  (goal) => ({ ...goal, deleted: goal.type === 'community-goal-deleted' }),
);

export type CommunityGoalSnapshot = MessageOf<typeof parseCommunityGoalUpdate>;
