/*
 * Shows a shoutout in the events bar, naming the channel it points to. The service passes on the
 * event, and the handler formats its text and pushes it at once, with no state or removal of its
 * own.
 */
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { type ShoutoutEvent, ShoutoutService } from '#app/pubsub';
import { toShoutoutInput } from '../inputs';
import { pushEvent, useEventsBarDispatch } from '../store';
import { type EventServiceProps, inputContext } from './service';

const messages = defineMessages({
  announcement: { id: 'EventsBar.shoutoutAnnouncement', defaultMessage: 'New shoutout!' },
  display: { id: 'EventsBar.shoutoutDisplay', defaultMessage: 'Shoutout to {name}' },
});

export function ShoutoutEventService({ channelId }: EventServiceProps) {
  const { formatMessage } = useIntl();
  const dispatch = useEventsBarDispatch();

  function onShoutout(shoutout: ShoutoutEvent): void {
    // The name is put in through the message format, so translations can place it where their
    // grammar needs it.
    const text = formatMessage(messages.display, { name: shoutout.targetDisplayName });
    const context = inputContext(channelId, formatMessage(messages.announcement), text);
    dispatch(pushEvent(toShoutoutInput(shoutout, context)));
  }

  return <ShoutoutService channelId={channelId} onShoutout={onShoutout} />;
}
