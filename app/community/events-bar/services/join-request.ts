/*
 * Mirrors the channel's call-in queue in the bar with two effects. One pushes the entry for each
 * new event; the other removes it, and depends on the queue's id alone. A new event for the same
 * queue therefore refreshes the entry without taking it out first.
 */
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { requestToJoinKey, useRequestToJoinQueueEvent } from '#app/pubsub';
import { useDeferUntilInteractive } from '#app/telemetry';
import { toJoinRequestInput } from '../inputs';
import { pushEvent, removeEvent, useEventsBarDispatch } from '../store';
import { type EventServiceProps, inputContext } from './service';

const messages = defineMessages({
  announcement: { id: 'EventsBar.callInAnnouncement', defaultMessage: 'Call-ins are on!' },
  display: { id: 'EventsBar.callInDisplay', defaultMessage: 'Call-ins are on. Join the stream!' },
});

/** Keeps an entry in the bar for as long as the channel takes call-ins. */
export function JoinRequestEventService({ channelId, currentUserID, isLive }: EventServiceProps): null {
  const { formatMessage } = useIntl();
  const dispatch = useEventsBarDispatch();
  const fetchNow = useDeferUntilInteractive();
  const { event } = useRequestToJoinQueueEvent({ channelID: channelId, currentUserID, isLive, fetchNow });

  useEffect(() => {
    if (!event) return;
    const context = inputContext(
      channelId,
      formatMessage(messages.announcement),
      formatMessage(messages.display),
    );
    dispatch(pushEvent(toJoinRequestInput(event, context), { standing: true }));
  }, [event, channelId, dispatch, formatMessage]);

  // Taken out as a plain value, so that a new event object with the same id does not trigger the
  // cleanup.
  const queueID = event?.queueID;
  useEffect(() => {
    // Runs when the queue closes, changes or the component unmounts. On a change from one queue to
    // another, the old entry is removed before the new one is pushed, because React runs cleanups
    // first.
    if (queueID) return () => dispatch(removeEvent(requestToJoinKey(queueID)));
  }, [queueID, dispatch]);
  return null;
}
