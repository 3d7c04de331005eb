/*
 * Turns a shoutout into a bar record, using the highlight's payload builder, so that both share
 * one payload shape.
 */
import { type ShoutoutEvent, shoutoutKey } from '#app/pubsub';
import { shoutoutEventToHighlightPayload } from '../../highlights/shoutout/follow';
import type { EventsBarInput } from '../store';
import { announceAlignedCountdown, commonFields, type EventsBarInputContext } from './context';

/**
 * The countdown leaves out the announcement: it begins one default announcement after nowMs.
 */
export const toShoutoutInput = (
  shoutout: ShoutoutEvent,
  context: EventsBarInputContext,
): EventsBarInput<'shoutout'> => ({
  ...commonFields(context),
  id: shoutoutKey(shoutout.shoutoutID),
  type: 'shoutout',
  payload: shoutoutEventToHighlightPayload(shoutout),
  countdown: announceAlignedCountdown('shoutout', context),
});
