import { useState } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { NO_FIRST_RESPONSE } from '#app/platform';
import { type CreatorGoalEvent, CreatorGoalService, shouldDisplayGoalHighlightBanner } from '#app/pubsub';
import type { CreatorGoalCategory, EntryTexts, EventsBarInput } from '../../events-bar';
import { useViewIds } from '../../kernel';
import type { HighlightServiceProps } from '../registry';
import {
  CommunityHighlightEventType,
  type HighlightInput,
  type HighlightStackState,
  lasting,
  selectIsZelvaneInProgress,
  useHighlightStack,
} from '../store';
import { UNANNOUNCED_SECONDS } from './timing';

const ENTRY_MS = 15_000;

const messages = {
  follow: defineMessages({
    starting: { id: 'S5NXiP', defaultMessage: 'Follow Goal starting!' },
    display: { id: 'hmLwjw', defaultMessage: 'Follow Goal {current} / {target}' },
    met: { id: 'XP2VsD', defaultMessage: 'Follow Goal met!' },
  }),
  sub: defineMessages({
    starting: { id: 'nTNjZz', defaultMessage: 'Sub Goal starting!' },
    display: { id: 'FkZjaS', defaultMessage: 'Sub Goal {current} / {target}' },
    met: { id: 'Xme6pR', defaultMessage: 'Sub Goal met!' },
  }),
  zibs: defineMessages({
    starting: { id: '1qKjJq', defaultMessage: 'Zibs Goal starting!' },
    display: { id: 'Q3oNIE', defaultMessage: 'Zibs Goal {current} / {target}' },
    met: { id: 'AKpDM+', defaultMessage: 'Zibs Goal met!' },
  }),
  cheer: defineMessages({
    starting: { id: 'MTRQ7K', defaultMessage: 'Cheer Goal starting!' },
    display: { id: '5UYhh+', defaultMessage: 'Cheer Goal {current} / {target}' },
    met: { id: 'aBZzPg', defaultMessage: 'Cheer Goal met!' },
  }),
};

const CATEGORIES: Record<CreatorGoalEvent['contributionType'], CreatorGoalCategory> = {
  FOLLOWERS: 'follow',
  NEW_SUBS: 'sub',
  SUBS: 'sub',
  NEW_SUB_POINTS: 'sub',
  SUB_POINTS: 'sub',
  NEW_ZIBS: 'zibs',
  NEW_CHEERERS: 'cheer',
};

export interface CreatorGoalHighlightPayload extends CreatorGoalEvent {
  channelID: string;
}

/** Says that a goal starts or is met. Null for the progress between, which can come every few seconds. */
export function creatorGoalNewsText({ formatMessage }: IntlShape, goal: CreatorGoalEvent): string | null {
  if (goal.eventType === 'goal_updated') return null;
  const { met, starting } = messages[CATEGORIES[goal.contributionType]];
  return formatMessage(goal.eventType === 'goal_achieved' ? met : starting);
}

const cardID = (goalID: string) => `creator-goal-announcement-${goalID}`;
const entryID = (goalID: string) => `creator-goal-${goalID}`;
const metEntryID = (goalID: string) => `${entryID(goalID)}-met`;

/** Each new count is a new stage, so a dismissed card returns when the goal moves on. */
const creatorGoalCard = (payload: CreatorGoalHighlightPayload, viewUUID: string): HighlightInput => ({
  id: cardID(payload.goalID),
  viewUUID,
  event: {
    type: CommunityHighlightEventType.CreatorGoal,
    payload,
    stage: `${payload.eventType}-${payload.currentContributions}`,
  },
  // The card sets its own end, but it may never mount: behind another card, or as a one-line header.
  ...lasting(UNANNOUNCED_SECONDS),
});

/** A goal that is met has an entry of its own, which is announced again. */
export const creatorGoalEntry = (
  goal: CreatorGoalEvent,
  isAchieved: boolean,
  texts: EntryTexts,
): EventsBarInput<'creator-goal'> => ({
  ...texts,
  id: (isAchieved ? metEntryID : entryID)(goal.goalID),
  type: 'creator-goal',
  payload: {
    goalType: CATEGORIES[goal.contributionType],
    currentAmount: goal.currentContributions,
    targetAmount: goal.targetContributions,
    isAchieved,
    ...(goal.description && { description: goal.description }),
  },
  lifetimeMs: ENTRY_MS,
});

/** Whether the crowd fills a Zelvane or breaks a Trovik. All that it gives moves the goal, too, and would cover that card. */
const isCrowdGiving = (state: HighlightStackState): boolean =>
  selectIsZelvaneInProgress(state) ||
  state.highlights.some(({ event }) => event.type === CommunityHighlightEventType.Trovik);

/** Shows the channel's goals: milestones above chat; in the events bar the start, the end and the progress between. */
export function CreatorGoalHighlightService({ channelId, bar }: HighlightServiceProps) {
  const { formatMessage, formatNumber } = useIntl();
  const stack = useHighlightStack();
  const nextViewId = useViewIds();
  // A goal that started before this session enters the events bar only once it is met.
  const [seenIds] = useState(() => new Set<string>());

  function showCard(goal: CreatorGoalEvent): void {
    if (goal.eventType !== 'goal_achieved' && isCrowdGiving(stack.getState())) return;
    if (!shouldDisplayGoalHighlightBanner(goal)) return;
    const payload = { ...goal, channelID: channelId };
    stack.pushHighlight(creatorGoalCard(payload, nextViewId('creator-goal-view')));
  }

  function showEntry(goal: CreatorGoalEvent): void {
    const { goalID, eventType, currentContributions: current, targetContributions: target } = goal;
    if (eventType === 'goal_updated' && !seenIds.has(goalID)) return;
    seenIds.add(goalID);
    const isMet = goal.achieved || current >= target;
    const texts = messages[CATEGORIES[goal.contributionType]];
    const entry = creatorGoalEntry(goal, isMet, {
      channelId,
      announcementText: formatMessage(isMet ? texts.met : texts.starting),
      displayText: formatMessage(texts.display, {
        current: formatNumber(current),
        target: formatNumber(target),
      }),
    });
    if (isMet) bar?.removeEvent(entryID(goalID));
    bar?.pushEvent(entry, { silent: isMet ? eventType !== 'goal_achieved' : eventType === 'goal_updated' });
  }

  function onGoalFinished(goalID: string): void {
    seenIds.delete(goalID);
    stack.removeHighlight(cardID(goalID));
    bar?.removeEvent(entryID(goalID));
    bar?.removeEvent(metEntryID(goalID));
  }

  /** Cards are announcements and leave by themselves, so only the events bar needs what was missed. */
  function onReread(goals: readonly CreatorGoalEvent[]): void {
    for (const goalID of seenIds) if (!goals.some((goal) => goal.goalID === goalID)) onGoalFinished(goalID);
    for (const goal of goals) showEntry({ ...goal, eventType: 'goal_updated' });
  }

  return (
    <CreatorGoalService
      channelId={channelId}
      firstResponse={NO_FIRST_RESPONSE}
      onGoalProgress={(goal) => {
        showCard(goal);
        showEntry(goal);
      }}
      onGoalFinished={onGoalFinished}
      onReread={onReread}
    />
  );
}
