/*
 * Turns a call-in queue into a bar record without a countdown, so no end time is derived here.
 */
import { type RequestToJoinQueueEvent, requestToJoinKey } from '#app/pubsub';
import type { EventsBarInput } from '../store';
import { commonFields, type EventsBarInputContext } from './context';

/**
 * Followers come before subscribers in the list; with both flags off it is empty.
 */
export const toJoinRequestInput = (
  { queueID, isFollowersEnabled, isSubsEnabled }: RequestToJoinQueueEvent,
  context: EventsBarInputContext,
): EventsBarInput<'join-request'> => ({
  ...commonFields(context),
  id: requestToJoinKey(queueID),
  type: 'join-request',
  payload: {
    queueID,
    acceptedViewerTypes: [
      ...(isFollowersEnabled ? (['follower'] as const) : []),
      ...(isSubsEnabled ? (['subscriber'] as const) : []),
    ],
  },
  countdown: null,
});
