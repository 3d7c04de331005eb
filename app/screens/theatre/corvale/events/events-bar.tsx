import { useEventsBarSelector } from '#app/community/events-bar';
import { lazyComponent } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import { useInputSurfaceSelector } from '../../chat';
import { useIsCalloutShown, useRoomFor, useTakenRoom } from '../../layout';
import { useAnyCorvaleZelvaneExpanded } from '../stores';
import { PILL_HEIGHT, STRIP_MARGIN } from './metrics';

const Strip = lazyComponent(async () => (await import('./strip')).EventsBarStrip);

/**
 * The events strip at the top of the chat band. It stays while the viewer types, if there is room: a poll can be over before
 * they close the keyboard. It makes way for a private callout or an expanded Zelvane card, but not during a raid: the raid
 * would take viewers along who never saw that they can stay.
 */
export function CorvaleEventsBar() {
  const { id, isLive } = useChannel();
  const hasCallout = useIsCalloutShown();
  const isZelvaneExpanded = useAnyCorvaleZelvaneExpanded();
  const hasRaid = useEventsBarSelector(({ events }) => events.some(({ type }) => type === 'raid'));
  const isTyping = useInputSurfaceSelector((state) => state.inputSurfaceOpen);
  useTakenRoom('lines', isTyping && hasRaid ? PILL_HEIGHT + 2 * STRIP_MARGIN : 0);
  const hasRoom = useRoomFor(hasRaid ? 'hasRaid' : 'hasEvents') || !isTyping;
  if (!isLive || !hasRoom || ((isZelvaneExpanded || hasCallout) && !hasRaid)) return null;
  return (
    <ErrorBoundary key={id} name="CorvaleEventsBar">
      <Strip />
    </ErrorBoundary>
  );
}
