import { act } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { EventsBarEventType, EventsBarProvider, ExpiryReaper, useEventsBar } from '#app/community/events-bar';
import { HighlightStackProvider, useHighlightStack } from '#app/community/highlights';
import {
  createHostEmitter,
  HOST_EVENTS,
  SIMULATED_CALLOUT_TYPES,
  SIMULATED_ZELVANE_SCENARIOS,
} from '#app/host';
import { createSharedDismissalLedger } from '#app/platform';
import { withDebugPubsubInjection, type ZelvaneSnapshot, zelvane } from '#app/pubsub';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { DebugCalloutSimulator, requestSimulatedCallout } from './callouts';
import {
  DebugCommunityHighlightSimulator,
  DebugEventsBarSimulator,
  requestSimulatedTheatreEvent,
  SIMULATED_THEATRE_EVENTS,
} from './theatre-events';
import { DebugZelvaneSimulator, requestSimulatedZelvane } from './zelvane';

beforeEach(() => void vi.useFakeTimers());

function mountTheatre() {
  const emitter = createHostEmitter();
  const pushCallout = vi.fn();
  const log = vi.fn();
  const stores = {} as {
    bar: ReturnType<typeof useEventsBar>;
    stack: ReturnType<typeof useHighlightStack>;
  };
  function Simulators({ channelID }: { channelID: string }) {
    stores.bar = useEventsBar();
    stores.stack = useHighlightStack();
    const channel = { channelID, channelLogin: 'orla' };
    return (
      <>
        <DebugCalloutSimulator {...channel} pushCallout={pushCallout} emitter={emitter} />
        <DebugZelvaneSimulator channelID={channelID} emitter={emitter} />
        <DebugCommunityHighlightSimulator {...channel} />
        <DebugEventsBarSimulator {...channel} />
        <ExpiryReaper />
      </>
    );
  }
  const dismissals = createSharedDismissalLedger();
  const theatre = (channelID: string) => (
    <EventsBarProvider dismissals={dismissals}>
      <HighlightStackProvider dismissals={dismissals}>
        <Simulators channelID={channelID} />
      </HighlightStackProvider>
    </EventsBarProvider>
  );
  const logger = { log, withCategory: () => logger };
  const view = renderWithProviders(theatre('1'), createTestPlatform({ services: { logger } }));
  return {
    emitter,
    pushCallout,
    log,
    unmount: view.unmount,
    switchChannel: () => view.rerender(theatre('2')),
    cards: () => stores.stack.getState().highlights,
    hideEntry: (id: string) => act(() => stores.bar.dismissEvent(id)),
    entries() {
      const { events, pendingEvents } = stores.bar.getState();
      return [...events, ...pendingEvents];
    },
  };
}

/** Collects what the Zelvane topic's subscribers would parse. */
function listenToZelvane() {
  const silent = { subscribe: () => ({ unsubscribe() {} }) };
  const client = withDebugPubsubInjection({ getTopic: () => ({ messages$: silent, status$: silent }) });
  const { topic, parser } = zelvane('1');
  const snapshots: (ZelvaneSnapshot | null)[] = [];
  client.getTopic(topic ?? '').messages$.subscribe((payload) => snapshots.push(parser(payload)));
  return snapshots;
}

it('requestSimulatedTheatreEvent fires each event at the surfaces that it lists, and covers the events bar', () => {
  const theatre = mountTheatre();
  for (const { type, surfaces } of SIMULATED_THEATRE_EVENTS) {
    expect(requestSimulatedTheatreEvent(type).map(({ fired }) => fired)).toEqual([
      surfaces.communityHighlight,
      surfaces.eventsBar,
    ]);
  }
  expect(requestSimulatedTheatreEvent('constructor').some(({ fired }) => fired)).toBe(false);
  expect(new Set(theatre.cards().map(({ viewUUID }) => viewUUID))).toEqual(
    new Set([1, 2, 3, 4, 5].map((n) => `debug-highlight-view-${n}`)),
  );
  expect(new Set(theatre.entries().map(({ type }) => type))).toEqual(
    new Set(Object.values(EventsBarEventType)),
  );
});

it('requestSimulatedTheatreEvent: the card leaves when its entry in the events bar is hidden, and at its end', () => {
  const theatre = mountTheatre();
  requestSimulatedTheatreEvent('poll');
  for (const { id } of theatre.entries()) theatre.hideEntry(id);
  expect(theatre.cards()).toEqual([]);
  requestSimulatedTheatreEvent('poll');
  expect(theatre.cards()).toHaveLength(1);
  act(() => void vi.advanceTimersByTime(60_000));
  expect(theatre.cards()).toEqual([]);
});

it("DebugEventsBarSimulator ends a simulated poll in the events bar, unless the theatre's channel has changed", () => {
  const theatre = mountTheatre();
  const stages = () => theatre.entries().map(({ stage }) => stage);
  requestSimulatedTheatreEvent('poll');
  act(() => void vi.advanceTimersByTime(60_000));
  expect(stages()).toEqual(['ended']);
  act(() => void vi.advanceTimersByTime(30_000));
  expect(stages()).toEqual([]);

  requestSimulatedTheatreEvent('poll');
  theatre.switchChannel();
  vi.advanceTimersByTime(60_000);
  expect(stages()).toEqual(['open']);
});

it('DebugCalloutSimulator shows every type that the host sends, and logs the known types for another', () => {
  const theatre = mountTheatre();
  const send = (calloutType: string) =>
    act(() => theatre.emitter.emit(HOST_EVENTS.simulateTopChatCallout, { calloutType }));
  for (const type of [...SIMULATED_CALLOUT_TYPES, ...SIMULATED_CALLOUT_TYPES, 'toString']) send(type);
  const keys = theatre.pushCallout.mock.calls.map(([{ key }]) => key);
  expect(new Set(keys).size).toBe(22);
  expect(new Set(theatre.cards().map(({ event }) => event.type)).size).toBe(7);
  expect(theatre.log.mock.calls).toEqual([['warn', expect.stringMatching(/"toString".*chat-prompt-paged/)]]);

  theatre.unmount();
  send('share-resub');
  expect([requestSimulatedCallout('share-resub'), theatre.pushCallout.mock.calls.length]).toEqual([
    false,
    22,
  ]);
});

it.each(SIMULATED_ZELVANE_SCENARIOS)(
  'DebugZelvaneSimulator plays "%s" twice, in messages that the topic parses',
  (scenario) => {
    mountTheatre();
    const snapshots = listenToZelvane();
    for (const _run of [1, 2]) {
      const before = snapshots.length;
      requestSimulatedZelvane(scenario);
      expect(snapshots.slice(before)).toMatchObject([{ type: 'zelvane-start', execution: {} }]);
      vi.runAllTimers();
      expect(snapshots.at(-1)).toMatchObject({ ended: true, level: 3 });
    }
    expect(snapshots).not.toContain(null);
    expect(new Set(snapshots.map((snapshot) => snapshot?.id)).size).toBe(2);
    const numbers = snapshots.flatMap((snapshot) => snapshot?.sequenceId ?? []);
    expect(numbers).toEqual([...new Set(numbers)].sort((a, b) => a - b));
  },
);

it('DebugZelvaneSimulator stops its scenario when the theatre closes', () => {
  const theatre = mountTheatre();
  const snapshots = listenToZelvane();
  theatre.emitter.emit(HOST_EVENTS.simulateZelvane, { event: 'regular' });
  theatre.unmount();
  vi.runAllTimers();
  expect([snapshots.length, requestSimulatedZelvane('regular')]).toEqual([1, false]);
});
