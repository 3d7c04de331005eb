/*
 * Offers a button for each simulated event and reports where a press landed. The simulator's
 * controller supplies the open channel and the kinds of surface mounted there. A press requests
 * the event, and `statusOf` sets the results against those kinds to build the footer's text.
 * Without a channel the buttons are disabled, and the note says how to get one.
 */
import { shallow } from 'zustand/shallow';
import { useControllerState, useKeyedState } from '#app/platform';
import { ActionButton, Note, StatusLine, TabScroll } from './controls';
import type { SimulatorResult, SimulatorSnapshot } from './simulators/core';
import {
  EVENTS_BAR_KIND,
  HIGHLIGHT_KIND,
  requestSimulatedTheatreEvent,
  SIMULATED_THEATRE_EVENTS,
  type SimulatedTheatreEvent,
  theatreEventSimulatorController,
} from './simulators/theatre-events';

const NO_THEATRE_NOTE =
  'No theatre mounted. Open a live channel, then reopen this panel — events fire at whatever theatre is open.';
const THEATRE_NOTE =
  "Fires a synthetic event at the open theatre / corvale page. These events are front-end only. Each event makes a best-faith attempt to behave the same way as good ol' whole-grain free-range backend-supported events, though ultimately they're not true replacements, so use mindfully.";

/**
 * `key` looks up the flags in an event's `surfaces`, while `kind` matches the mounted kinds and
 * the results. The order here is the order of the names in the buttons and the status.
 */
const SURFACES = [
  { key: 'communityHighlight', kind: HIGHLIGHT_KIND, shortName: 'Highlights', name: 'Community Highlights' },
  { key: 'eventsBar', kind: EVENTS_BAR_KIND, shortName: 'Events Bar', name: 'Events Bar' },
] as const;

const surfacesOf = ({ surfaces }: SimulatedTheatreEvent) => SURFACES.filter(({ key }) => surfaces[key]);

/**
 * Compares `kinds` item by item, so a new array with the same kinds counts as the same snapshot.
 */
const isSameSnapshot = (a: SimulatorSnapshot, b: SimulatorSnapshot) =>
  a.channelID === b.channelID && shallow(a.kinds, b.kinds);

function statusOf(
  event: SimulatedTheatreEvent,
  mountedKinds: readonly string[],
  results: SimulatorResult[],
): string {
  // One fired result is enough for a kind, even if others of that kind did not fire.
  const hasFired = (kind: string) => results.some((result) => result.kind === kind && result.fired);
  // A surface that the event supports but that isn't mounted is left out, not marked with a dash.
  // If both are mounted and only the first fired, the list reads "Community Highlights ✓, Events
  // Bar —".
  const parts = surfacesOf(event)
    .filter(({ kind }) => mountedKinds.includes(kind))
    .map(({ kind, name }) => `${name} ${hasFired(kind) ? '✓' : '—'}`);
  return parts.length > 0
    ? `Pushed "${event.title}" → ${parts.join(', ')}`
    : 'No supporting surface is mounted for this type.';
}

/** Fires simulated community events at the open theatre. */
export function TheatreEventSimulatorTab({
  testID = 'dev-tools-theatre-event-simulator',
}: {
  testID?: string;
}) {
  const { channelID, kinds } = useControllerState(
    theatreEventSimulatorController,
    theatreEventSimulatorController.getSnapshot,
    isSameSnapshot,
  );
  // Keyed by the channel, because a status describes an event fired at that channel.
  const [status, setStatus] = useKeyedState(channelID, '');
  return (
    <TabScroll testID={testID} footer={<StatusLine text={status} testID={`${testID}-status`} />}>
      <Note>{channelID ? THEATRE_NOTE : NO_THEATRE_NOTE}</Note>
      {SIMULATED_THEATRE_EVENTS.map((event) => (
        <ActionButton
          key={event.type}
          label={event.title}
          detail={surfacesOf(event)
            .map(({ shortName }) => shortName)
            .join(' · ')}
          disabled={!channelID}
          onPress={() => setStatus(statusOf(event, kinds, requestSimulatedTheatreEvent(event.type)))}
          testID={`${testID}-${event.type}`}
        />
      ))}
    </TabScroll>
  );
}
