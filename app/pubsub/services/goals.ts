import { useRef } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { type FirstResponse, NO_FIRST_RESPONSE } from '#app/platform';
import { usePubsubTopic, useQueriedFact } from '../client';
import { CREATOR_GOAL_CONTRIBUTION_TYPES, communityBoost, communityChallenge, creatorGoal } from '../topics';

/** The highest milestone crossed between two values. */
function crossed<M extends string>(
  marks: readonly (readonly [ratio: number, milestone: M])[],
  previous: number,
  next: number,
): M | null {
  return marks.find(([ratio]) => previous < ratio && next >= ratio)?.[1] ?? null;
}

// Community boosts: paid promotions of the channel

/** The surfaces show boosts only while this is on. */
export const BOOST_PROMOTIONS_VIEWER_FLAG = 'promotions_boost_viewer';

export const BOOST_MILESTONE_PERCENTAGE = {
  started: 0,
  '25_percent': 25,
  '50_percent': 50,
  '75_percent': 75,
  '100_percent': 100,
} as const;

export type BoostMilestone = keyof typeof BOOST_MILESTONE_PERCENTAGE;

export interface CommunityBoostEvent {
  orderID: string;
  milestone: BoostMilestone;
  totalGoalTarget: number;
  totalGoalProgress: number;
}

const BOOST_MARKS = [
  [1, '100_percent'],
  [0.75, '75_percent'],
  [0.5, '50_percent'],
  [0.25, '25_percent'],
] as const;

export const boostMilestoneCrossed = (previousRatio: number, ratio: number): BoostMilestone | null =>
  crossed(BOOST_MARKS, previousRatio, ratio);

/** The boosts that run for a channel. */
const COMMUNITY_BOOSTS_QUERY = graphql(`
  query CommunityBoosts($channelID: ID!) {
    channel(id: $channelID) {
      id
      communityBoosts {
        id
      }
    }
  }
`);

export interface CommunityBoostServiceProps {
  channelId: string;
  onBoostProgress(boost: CommunityBoostEvent): void;
  onBoostCancelled(orderID: string): void;
}

export function CommunityBoostService(props: CommunityBoostServiceProps) {
  const { channelId, onBoostProgress, onBoostCancelled } = props;
  const held = useRef({ channelId, ratio: 0 });
  const runningIds = useRef(new Set<string>()).current;

  useQueriedFact(communityBoost(channelId), {
    query: COMMUNITY_BOOSTS_QUERY,
    channelId,
    firstResponse: NO_FIRST_RESPONSE,
    newStreamOf: null,
    fold(boost) {
      const { type, orderID, totalGoalTarget, totalGoalProgress } = boost;
      const previous = held.current.channelId === channelId ? held.current.ratio : 0;
      const isRunning = type === 'community-boost-progression' && totalGoalTarget > 0;
      const ratio = isRunning ? Math.round((totalGoalProgress / totalGoalTarget) * 100) / 100 : 0;
      held.current = { channelId, ratio };
      runningIds[boost.ended ? 'delete' : 'add'](orderID);

      const report = (milestone: BoostMilestone) =>
        onBoostProgress({ orderID, milestone, totalGoalTarget, totalGoalProgress });
      if (boost.ended) return boost.fulfilled ? report('100_percent') : onBoostCancelled(orderID);
      if (type === 'community-boost-start') return report('started');
      const milestone = boostMilestoneCrossed(previous, ratio);
      // Only the end message marks a boost as complete.
      if (milestone && milestone !== '100_percent') report(milestone);
    },
    onReread({ channel }) {
      if (!channel) return;
      for (const orderID of runningIds) {
        if (channel.communityBoosts?.some(({ id }) => id === orderID)) continue;
        runningIds.delete(orderID);
        onBoostCancelled(orderID);
      }
    },
  });
  return null;
}

// Community challenges: goals that viewers give channel points to

export type ChallengeMilestone = 'started' | '25_percent' | '50_percent' | '75_percent' | '95_percent';

export interface CommunityChallengeEvent {
  goalID: string;
  title: string;
  description: string;
  pointsContributed: number;
  goalAmount: number;
  goalType: string;
  milestone: ChallengeMilestone;
}

const CHALLENGE_MARKS = [
  [0.95, '95_percent'],
  [0.75, '75_percent'],
  [0.5, '50_percent'],
  [0.25, '25_percent'],
] as const;

interface ChallengeState {
  status: string;
  progress: number;
}

export function challengeMilestoneCrossed(
  remembered: ChallengeState | null | undefined,
  status: string,
  progress: number,
): ChallengeMilestone | null {
  if (!remembered || status !== 'STARTED') return null;
  if (remembered.status === 'UNSTARTED') return 'started';
  return remembered.status === 'STARTED' ? crossed(CHALLENGE_MARKS, remembered.progress, progress) : null;
}

export interface CommunityChallengeServiceProps {
  channelId: string;
  onChallengeActive(challenge: CommunityChallengeEvent): void;
  onChallengeInactive(goalID: string): void;
}

export function CommunityChallengeService(props: CommunityChallengeServiceProps) {
  const { channelId, onChallengeActive, onChallengeInactive } = props;
  const known = useRef(new Map<string, ChallengeState>()).current;

  usePubsubTopic(communityChallenge(channelId), (challenge) => {
    const { id: goalID, title, description, pointsContributed, goalAmount, status, goalType } = challenge;
    const progress = goalAmount === 0 ? 0 : pointsContributed / goalAmount;
    const milestone = challengeMilestoneCrossed(known.get(goalID), status, progress);
    if (challenge.ended) known.delete(goalID);
    else known.set(goalID, { status, progress });
    if (!challenge.active || challenge.ended) return onChallengeInactive(goalID);
    if (!milestone) return;
    onChallengeActive({ goalID, title, description, pointsContributed, goalAmount, goalType, milestone });
  });
  return null;
}

// Creator goals

export type CreatorGoalContributionType = (typeof CREATOR_GOAL_CONTRIBUTION_TYPES)[number];

export interface CreatorGoalEvent {
  goalID: string;
  eventType: 'goal_created' | 'goal_updated' | 'goal_achieved';
  contributionType: CreatorGoalContributionType;
  description: string;
  currentContributions: number;
  targetContributions: number;
  achieved: boolean;
  contributor?: { isAnonymous: boolean; displayName: string };
  partialGoalReached?: number;
}

export const toCreatorGoalContributionType = (
  type: string | null | undefined,
): CreatorGoalContributionType | null =>
  CREATOR_GOAL_CONTRIBUTION_TYPES.find((known) => known === type) ?? null;

export const GET_ACTIVE_GOALS_QUERY = graphql(`
  query GetActiveGoals($channelID: ID!) {
    user(id: $channelID) {
      id
      channel {
        id
        goals(states: [ACTIVE]) {
          edges {
            node {
              id
              contributionType
              description
              currentContributions
              targetContributions
              state
            }
          }
        }
      }
    }
  }
`);

type ActiveGoalsUser = DocumentType<typeof GET_ACTIVE_GOALS_QUERY>['user'] | undefined;

/** A goal as a query returns it. */
export interface ActiveCreatorGoal {
  id: string;
  state?: string | null;
  contributionType?: string | null;
  description?: string | null;
  currentContributions?: number | null;
  targetContributions?: number | null;
}

export function creatorGoalFromActiveGoal(
  goal: ActiveCreatorGoal | null | undefined,
): CreatorGoalEvent | null {
  const contributionType = toCreatorGoalContributionType(goal?.contributionType);
  if (goal?.state !== 'ACTIVE' || !contributionType) return null;
  return {
    goalID: goal.id,
    eventType: 'goal_created',
    contributionType,
    description: goal.description ?? '',
    currentContributions: goal.currentContributions ?? 0,
    targetContributions: goal.targetContributions ?? 0,
    achieved: false,
  };
}

/** The goals in a response to `GET_ACTIVE_GOALS_QUERY`. */
export const creatorGoalsFromQuery = (user: ActiveGoalsUser): CreatorGoalEvent[] =>
  (user?.channel?.goals?.edges ?? []).flatMap((edge) => creatorGoalFromActiveGoal(edge?.node) ?? []);

const CONTRIBUTED_BY_ONE = new Set(['NEW_SUB_POINTS', 'NEW_SUBS', 'NEW_ZIBS', 'NEW_CHEERERS']);
const PARTIAL_MARKS = new Set([25, 50, 75]);

export interface GoalBannerFacts {
  eventType: string;
  contributionType: string;
  contributor?: unknown;
  partialGoalReached?: number | null;
}

export function shouldDisplayGoalHighlightBanner(goal: GoalBannerFacts): boolean {
  const { eventType, contributionType, contributor, partialGoalReached } = goal;
  if (eventType === 'goal_created' || eventType === 'goal_achieved') {
    return toCreatorGoalContributionType(contributionType) !== null;
  }
  if (eventType !== 'goal_updated') return false;
  return (
    (Boolean(contributor) && CONTRIBUTED_BY_ONE.has(contributionType)) ||
    PARTIAL_MARKS.has(partialGoalReached ?? 0)
  );
}

export interface CreatorGoalServiceProps {
  channelId: string;
  /** The caller's own query, which has loaded the goals at first. */
  firstResponse: FirstResponse;
  onGoalProgress(goal: CreatorGoalEvent): void;
  onGoalFinished(goalID: string): void;
  /** Called after missed messages and for a new stream, with all of the channel's active goals. */
  onReread(goals: readonly CreatorGoalEvent[]): void;
}

export function CreatorGoalService(props: CreatorGoalServiceProps) {
  const { channelId } = props;
  useQueriedFact(creatorGoal(channelId), {
    query: GET_ACTIVE_GOALS_QUERY,
    channelId,
    firstResponse: props.firstResponse,
    newStreamOf: channelId,
    fold(goal) {
      if (goal.type === 'goal_finished') return props.onGoalFinished(goal.id);
      const contributionType = toCreatorGoalContributionType(goal.contributionType);
      if (!contributionType) return;
      props.onGoalProgress({
        goalID: goal.id,
        eventType: goal.type,
        contributionType,
        description: goal.description,
        currentContributions: goal.currentContributions,
        targetContributions: goal.targetContributions,
        achieved: goal.achieved,
        ...(goal.contributor && { contributor: goal.contributor }),
        ...(goal.partialGoalReached !== null && { partialGoalReached: goal.partialGoalReached }),
      });
    },
    onReread({ user }) {
      if (user) props.onReread(creatorGoalsFromQuery(user));
    },
  });
  return null;
}
