/*
 * Turns goal reports from pub/sub into pushes and removals on the bar. A goal has up to two
 * entries over its life, a running one and a met one, and the second replaces the first. The set
 * of seen ids decides which updates count, and a reread sends its goals down the same path as live
 * events, marked as plain updates so that they stay quiet.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { type CreatorGoalEvent, CreatorGoalService } from '#app/pubsub';
import {
  creatorGoalEventId,
  creatorGoalMetEventId,
  toCreatorGoalCategory,
  toCreatorGoalInput,
  toCreatorGoalMetInput,
} from '../inputs';
import { pushEvent, removeEvent, useEventsBarDispatch } from '../store';
import { type EventServiceProps, inputContext } from './service';

/**
 * The keys are the results of toCreatorGoalCategory, so a new category needs its own three
 * messages here.
 */
const MESSAGES = {
  follow: defineMessages({
    starting: { id: 'EventsBar.followGoalStarting', defaultMessage: 'Follow Goal starting!' },
    display: { id: 'EventsBar.followGoalDisplay', defaultMessage: 'Follow Goal {current} / {target}' },
    met: { id: 'EventsBar.followGoalMet', defaultMessage: 'Follow Goal met!' },
  }),
  sub: defineMessages({
    starting: { id: 'EventsBar.subGoalStarting', defaultMessage: 'Sub Goal starting!' },
    display: { id: 'EventsBar.subGoalDisplay', defaultMessage: 'Sub Goal {current} / {target}' },
    met: { id: 'EventsBar.subGoalMet', defaultMessage: 'Sub Goal met!' },
  }),
  zibs: defineMessages({
    starting: { id: 'EventsBar.zibsGoalStarting', defaultMessage: 'Zibs Goal starting!' },
    display: { id: 'EventsBar.zibsGoalDisplay', defaultMessage: 'Zibs Goal {current} / {target}' },
    met: { id: 'EventsBar.zibsGoalMet', defaultMessage: 'Zibs Goal met!' },
  }),
  cheer: defineMessages({
    starting: { id: 'EventsBar.cheerGoalStarting', defaultMessage: 'Cheer Goal starting!' },
    display: { id: 'EventsBar.cheerGoalDisplay', defaultMessage: 'Cheer Goal {current} / {target}' },
    met: { id: 'EventsBar.cheerGoalMet', defaultMessage: 'Cheer Goal met!' },
  }),
};

/** Announces a goal when it starts and when it is met. Progress in between shows without an announcement. */
export function CreatorGoalEventService({ channelId }: EventServiceProps) {
  const { formatMessage, formatNumber } = useIntl();
  const dispatch = useEventsBarDispatch();
  // A goal that started before this session shows only once it is met.
  const [seenIds] = useState(() => new Set<string>());

  function onGoalProgress(goal: CreatorGoalEvent): void {
    const { goalID, eventType, currentContributions: current, targetContributions: target } = goal;
    // This comes before the check for a met goal, so an unseen goal stays out even if an update
    // shows it at its target. Another event type has to introduce it.
    if (eventType === 'goal_updated' && !seenIds.has(goalID)) return;
    // From here on, plain updates for this goal pass the check above.
    seenIds.add(goalID);
    const messages = MESSAGES[toCreatorGoalCategory(goal.contributionType)];
    const text = formatMessage(messages.display, {
      current: formatNumber(current),
      target: formatNumber(target),
    });
    // The amounts count as well as the flag: 100 of 100 is met even while achieved is still false.
    if (goal.achieved || current >= target) {
      const context = inputContext(channelId, formatMessage(messages.met), text);
      // The met entry has another id, so pushing it would leave the running one in the bar.
      dispatch(removeEvent(creatorGoalEventId(goalID)));
      // An update that reaches the target shows the met entry without an announcement; that is
      // left to the goal_achieved event.
      dispatch(pushEvent(toCreatorGoalMetInput(goal, context), { silent: eventType !== 'goal_achieved' }));
    } else {
      const context = inputContext(channelId, formatMessage(messages.starting), text);
      dispatch(pushEvent(toCreatorGoalInput(goal, context), { silent: eventType === 'goal_updated' }));
    }
  }

  // Removes both ids, because the goal may have ended before or after it was met. Forgetting the
  // id makes later plain updates for it count as unseen again.
  function onGoalFinished(goalID: string): void {
    seenIds.delete(goalID);
    dispatch(removeEvent(creatorGoalEventId(goalID)));
    dispatch(removeEvent(creatorGoalMetEventId(goalID)));
  }

  function onReread(goals: readonly CreatorGoalEvent[]): void {
    // Goals missing from the fresh list have ended. A Set allows the current item to be deleted
    // during for...of, which onGoalFinished does.
    for (const goalID of seenIds) if (!goals.some((goal) => goal.goalID === goalID)) onGoalFinished(goalID);
    // Overwriting eventType keeps a reread from announcing a goal again and from showing one that
    // was not seen before.
    for (const goal of goals) onGoalProgress({ ...goal, eventType: 'goal_updated' });
  }

  return (
    <CreatorGoalService
      channelId={channelId}
      onGoalProgress={onGoalProgress}
      onGoalFinished={onGoalFinished}
      onReread={onReread}
    />
  );
}
