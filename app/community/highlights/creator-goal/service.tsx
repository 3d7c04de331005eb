import { noop } from '#app/platform';
import { type CreatorGoalEvent, CreatorGoalService, shouldDisplayGoalHighlightBanner } from '#app/pubsub';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import {
  CommunityHighlightEventType,
  lasting,
  pushHighlight,
  removeHighlight,
  setDuration,
  useHighlightDispatch,
  useIsZelvaneInProgress,
} from '../store';
import { UNANNOUNCED_SECONDS } from './timing';

export interface CreatorGoalHighlightPayload extends Omit<CreatorGoalEvent, 'achieved' | 'contributor'> {
  contributorDisplayName?: string;
  contributorIsAnonymous?: boolean;
  channelID: string;
}

const creatorGoalEventToPayload = (
  { achieved: _achieved, contributor, ...goal }: CreatorGoalEvent,
  channelID: string,
): CreatorGoalHighlightPayload => ({
  ...goal,
  ...(contributor && {
    contributorDisplayName: contributor.displayName,
    contributorIsAnonymous: contributor.isAnonymous,
  }),
  channelID,
});

const creatorGoalHighlightID = (goalID: string) => `creator-goal-announcement-${goalID}`;

/** Shows a goal's card. Each new count is a new stage, so a dismissed card returns when the goal moves on. */
function pushCreatorGoalHighlight(payload: CreatorGoalHighlightPayload, viewUUID: string) {
  const stage = `${payload.eventType}-${payload.currentContributions}`;
  const event = { type: CommunityHighlightEventType.CreatorGoal, payload, stage };
  return pushHighlight(event, creatorGoalHighlightID(payload.goalID), viewUUID);
}

const removeCreatorGoalHighlight = (goalID: string) => removeHighlight(creatorGoalHighlightID(goalID));

export function CreatorGoalHighlightService({ channelId }: HighlightServiceProps) {
  const dispatch = useHighlightDispatch();
  const nextViewId = useViewIds();
  const isZelvaneInProgress = useIsZelvaneInProgress();

  function onGoalProgress(goal: CreatorGoalEvent) {
    if (isZelvaneInProgress && goal.eventType !== 'goal_achieved') return;
    if (!shouldDisplayGoalHighlightBanner(goal)) return;
    dispatch(
      pushCreatorGoalHighlight(creatorGoalEventToPayload(goal, channelId), nextViewId('creator-goal-view')),
    );
    // The card sets its own end, but it may never mount: behind another card, or as a one-line header.
    const { startedAt, expiresAt } = lasting(UNANNOUNCED_SECONDS);
    dispatch(setDuration(creatorGoalHighlightID(goal.goalID), startedAt, expiresAt));
  }

  return (
    <CreatorGoalService
      channelId={channelId}
      onGoalProgress={onGoalProgress}
      onGoalFinished={(goalID) => dispatch(removeCreatorGoalHighlight(goalID))}
      // Each card is an announcement, which leaves by itself.
      onReread={noop}
    />
  );
}
