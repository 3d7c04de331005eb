/*
 * Sends the analytics events for polls: one for a poll that was shown and one for an action on it.
 * Both take camel case input, start from the same user, channel and poll properties, and add their
 * own in the snake case names of the event.
 */
import type { ValueOf } from '#web/core-ui/theme';
import { pageTracking } from '#web/platform';

export const PollAction = { Vote: 'vote', Expand: 'expand', Collapse: 'collapse' } as const;
export type PollAction = ValueOf<typeof PollAction>;

export const PollActionSource = { ChatCommand: 'chat_command', PollInput: 'poll_input' } as const;
export type PollActionSource = ValueOf<typeof PollActionSource>;

interface PollEvent {
  userID?: string | null;
  channelID: string;
  pollID: string;
}

interface PollImpression extends PollEvent {
  totalResponses: number;
  communityPointsPerVote: number;
  pollDurationSecondsRemaining: number;
}

interface PollInteraction extends PollEvent {
  action: PollAction;
  actionSource: PollActionSource;
  communityPointsSpent?: number;
}

/**
 * An empty user ID is sent as null, like a missing one, so a signed-out viewer has a single form
 * in the data.
 */
const commonProperties = ({ userID, channelID, pollID }: PollEvent) => ({
  user_id: userID || null,
  channel_id: channelID,
  poll_id: pollID,
});

export function trackPollImpression(input: PollImpression): void {
  pageTracking.track('polls_client_impression', {
    ...commonProperties(input),
    total_responses: input.totalResponses,
    channel_points_per_vote: input.communityPointsPerVote,
    poll_duration_seconds_remaining: input.pollDurationSecondsRemaining,
  });
}

/**
 * Zero points spent are sent as null too, so a free vote looks the same as an action without a
 * cost.
 */
export function trackPollInteraction(input: PollInteraction): void {
  pageTracking.track('polls_client_interaction', {
    ...commonProperties(input),
    action: input.action,
    action_source: input.actionSource,
    channel_points_spent: input.communityPointsSpent || null,
  });
}
