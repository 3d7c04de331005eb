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

/** Where a tap on a line that isn't a message leads, in the chat of this channel. */
export function resolveNoticeTap(line: ChatEvent, channelId?: string | null): NoticeTap {
  if (line.type === 'vodeder' && line.caughtMessageId) {
    return { kind: 'vodeder-queue', caughtMessageId: line.caughtMessageId };
  }
  if (line.type === 'raid' && line.raiderLogin) return { kind: 'raider-profile', login: line.raiderLogin };
  if (line.type === 'shoutout' && line.targetChannelLogin) {
    return { kind: 'shouted-channel', login: line.targetChannelLogin };
  }
  // Another channel's goal, from a shared chat, would offer a subscription to this channel, which doesn't help it.
  const isRelayed = line.sourceRoomID !== undefined && line.sourceRoomID !== channelId;
  const goal = 'goalInfo' in line && !isRelayed ? line.goalInfo : undefined;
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
