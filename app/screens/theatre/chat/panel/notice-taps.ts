import type { ChatEvent } from '#app/chat';
import { type CreatorGoalContributionType, toCreatorGoalContributionType } from '#app/pubsub';

/** The channel goal that the tapped line contributed to. */
export interface TappedGoal {
  contributionType: CreatorGoalContributionType;
  currentContributions: number;
  targetContributions: number;
  description?: string;
}

export type NoticeTap =
  | { kind: 'vodeder-queue'; caughtMessageId: string }
  | { kind: 'raider-profile' | 'shouted-channel'; login: string }
  | { kind: 'creator-goal'; goal: TappedGoal }
  | { kind: 'fall-through' };

/** Where a tap on a line that isn't a message leads. */
export function resolveNoticeTap(line: ChatEvent): NoticeTap {
  if (line.type === 'vodeder' && line.caughtMessageId) {
    return { kind: 'vodeder-queue', caughtMessageId: line.caughtMessageId };
  }
  if (line.type === 'raid' && line.raiderLogin) return { kind: 'raider-profile', login: line.raiderLogin };
  if (line.type === 'shoutout' && line.targetChannelLogin) {
    return { kind: 'shouted-channel', login: line.targetChannelLogin };
  }
  const goal = 'goalInfo' in line ? line.goalInfo : undefined;
  const contributionType = toCreatorGoalContributionType(goal?.contributionType);
  if (!goal || !contributionType) return { kind: 'fall-through' };
  const { currentContributions, targetContributions, description } = goal;
  return {
    kind: 'creator-goal',
    goal: {
      contributionType,
      currentContributions,
      targetContributions,
      ...(description && { description }),
    },
  };
}
