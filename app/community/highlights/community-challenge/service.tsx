import { useQuery } from '@apollo/client/react';
import { useEffect, useState } from 'react';
import { type CommunityChallengeEvent, CommunityChallengeService } from '#app/pubsub';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import { CommunityHighlightEventType, type HighlightInput, lasting, useHighlightStack } from '../store';
import { COMMUNITY_CHALLENGE_GOALS_QUERY, selectRecentlyStartedChallenges } from './recent';

const CHALLENGE_SECONDS = 30;

const communityChallengeHighlightID = (goalID: string) => `community-challenge-${goalID}`;

const communityChallengeCard = (payload: CommunityChallengeEvent, viewUUID: string): HighlightInput => ({
  id: communityChallengeHighlightID(payload.goalID),
  viewUUID,
  event: { type: CommunityHighlightEventType.CommunityChallenge, payload, stage: payload.milestone },
  ...lasting(CHALLENGE_SECONDS),
});

export function CommunityChallengeHighlightService({ channelId }: HighlightServiceProps) {
  const stack = useHighlightStack();
  const nextViewId = useViewIds();
  // A late response must not undo what a message has said about a goal.
  const [reportedIds] = useState(() => new Set<string>());
  // Kept out of the cache, where it would overwrite the points tray's live goals.
  const { data } = useQuery(COMMUNITY_CHALLENGE_GOALS_QUERY, {
    variables: { channelID: channelId },
    fetchPolicy: 'no-cache',
  });

  useEffect(() => {
    for (const goal of selectRecentlyStartedChallenges(data)) {
      if (reportedIds.has(goal.id)) continue;
      const payload: CommunityChallengeEvent = {
        goalID: goal.id,
        title: goal.title,
        description: goal.description ?? '',
        pointsContributed: goal.pointsContributed,
        goalAmount: goal.amountNeeded,
        goalType: goal.type,
        milestone: 'started',
      };
      const card = communityChallengeCard(payload, nextViewId('community-challenge-view'));
      stack.pushHighlight(card);
    }
  }, [data, reportedIds, stack, nextViewId]);

  return (
    <CommunityChallengeService
      channelId={channelId}
      onChallengeActive={(challenge) => {
        reportedIds.add(challenge.goalID);
        stack.pushHighlight(communityChallengeCard(challenge, nextViewId('community-challenge-view')));
      }}
      onChallengeInactive={(goalID) => {
        reportedIds.add(goalID);
        stack.removeHighlight(communityChallengeHighlightID(goalID));
      }}
    />
  );
}
