/*
 * Mounts the event services for the current channel beside the store's timers and the event sheet.
 * Each service has its own error boundary, so one that fails while rendering leaves the others
 * running.
 */
import { useLayoutEffect } from 'react';
import { ErrorBoundary } from '#app/telemetry';
import { PipSheetDismissManager } from '../../kernel';
import { EVENT_SERVICES, type EventServiceProps } from '../services';
import { EventSheet } from '../sheets';
import {
  AnnouncementTimer,
  clearSelectedEvent,
  ExpiryReaper,
  removeAll,
  useEventsBarDispatch,
} from '../store';

/** Keeps the nearest bar filled for a channel, and hosts its sheet. A new channel starts with an empty bar. */
export function TheatreSessionEventsBar({
  channelId,
  ...props
}: Omit<EventServiceProps, 'channelId'> & { channelId: string | undefined }) {
  // The key forces a remount, which resets the refs and maps that services keep for their channel.
  return channelId ? <ChannelEventsBar key={channelId} {...props} channelId={channelId} /> : null;
}

function ChannelEventsBar(props: EventServiceProps) {
  const dispatch = useEventsBarDispatch();
  // A layout cleanup runs within the commit that swaps channels, before the next services' effects
  // can fill the store.
  useLayoutEffect(() => () => dispatch(removeAll()), [dispatch]);
  return (
    <>
      <AnnouncementTimer />
      <ExpiryReaper />
      {Object.entries(EVENT_SERVICES).map(([type, Service]) => (
        <ErrorBoundary key={type} name={`EventService:${type}`}>
          <Service {...props} />
        </ErrorBoundary>
      ))}
      <PipSheetDismissManager onEnterPip={() => dispatch(clearSelectedEvent())} />
      <EventSheet channelId={props.channelId} channelLogin={props.channelLogin} />
    </>
  );
}
