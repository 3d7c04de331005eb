/*
 * Runs the real event services against example push messages and checks what ends up in the store.
 * `mount` renders one service with the announcement timer and the expiry reaper, and hands back
 * helpers to send messages and read entries. Tests about lifetimes use fake timers, and two pure
 * helpers from the inputs are checked directly at the end.
 */
import { act, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { createTestPush, renderWithProviders } from '#test/kit';
import { castOf, type ExampleName, examples } from '../../../../service/push/examples';
import { createWorld } from '../../../../service/world';
import { createServiceGraphQLClient } from '../../../../test/kit/service';
import { classifySharedChatSession, winningPollChoice } from '../inputs';
import {
  AnnouncementTimer,
  type EventsBarEventType,
  EventsBarProvider,
  ExpiryReaper,
  useEventsBarStoreApi,
} from '../store';
import { EVENT_SERVICES } from '.';

// A test that fails halfway would otherwise leave its fake clock to the next one.
afterEach(() => void vi.useRealTimers());

function mount(type: EventsBarEventType) {
  const world = createWorld();
  const cast = castOf(world, { channel: 'orla' });
  const push = createTestPush();
  const Service = EVENT_SERVICES[type];
  // Assigned while `Probe` renders, so it can be read once the first render is done.
  let store: ReturnType<typeof useEventsBarStoreApi>;
  function Probe() {
    store = useEventsBarStoreApi();
    return null;
  }
  // The channel is not live, which makes the bootstrap query skip. Entries therefore come from the
  // messages that a test plays.
  renderWithProviders(
    <EventsBarProvider>
      <Probe />
      <AnnouncementTimer />
      <ExpiryReaper />
      <Service
        channelId={cast.channel.id}
        channelLogin="orla"
        currentUserID={cast.viewer.id}
        isLive={false}
      />
    </EventsBarProvider>,
    { graphql: createServiceGraphQLClient({ world, viewer: 'me' }).client, push: push.client },
  );
  const state = () => store.getState().state;
  return {
    cast,
    state,
    // Counts entries whether they have been placed or still wait for their turn.
    entries: () => [...state().events, ...state().pendingEvents],
    /** Sends an example message, with one text in it replaced. */
    play(name: ExampleName, from = '', to = '') {
      const [topic, payload] = examples[name](cast);
      // Replacing in the JSON text reaches nested fields as well, and parsing it again gives the
      // service its own copy, so the example stays as it was.
      act(() => push.send(topic, JSON.parse(JSON.stringify(payload).replaceAll(from, to))));
    },
  };
}

/**
 * Timers that fire change the store, so React has to flush the updates before the next assertion.
 */
const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms));

it.each(['LOCKED', 'CANCEL_PENDING', 'CANCELED'])('the events bar removes a %s prediction', (status) => {
  const { play, entries } = mount('prediction');
  play('prediction-start');
  expect(entries()).toMatchObject([{ announcementText: 'New Prediction!', stage: 'active' }]);
  // One example serves for three statuses, by swapping the status text in the message.
  play('prediction-locked', 'LOCKED', status);
  expect(entries()).toEqual([]);
});

it.each([
  ['prediction', 'prediction-result', 120_000],
  ['poll', 'poll-end', 30_000],
] as const)('the events bar shows a %s result once, if sent again too', (type, example, lifetimeMs) => {
  vi.useFakeTimers();
  const { play, entries } = mount(type);
  play(example);
  // The second message comes 1 ms before the end. If it restarted the lifetime, the poll result
  // first seen at 0 would outlast 30,000 ms; it has to be gone then, and a third message must not
  // revive it.
  wait(lifetimeMs - 1);
  play(example);
  expect(entries()).toMatchObject([{ displayText: expect.stringMatching(/^Results: .+ \(\d+%\)$/) }]);
  wait(1);
  play(example);
  expect(entries()).toEqual([]);
});

it('the events bar ignores votes and a repeated raid message', () => {
  for (const [type, first, next] of [
    ['poll', 'poll-start', 'poll-votes'],
    ['raid', 'raid-start', 'raid-start'],
  ] as const) {
    const { play, state } = mount(type);
    play(first);
    const before = state();
    play(next);
    expect(before.events).toHaveLength(1);
    // Identity is stricter than equality here: a push that produced an equal but new state would
    // fail.
    expect(state()).toBe(before);
  }
});

it('the events bar announces a goal when it starts and when it is met, but never its progress', () => {
  vi.useFakeTimers();
  const { play, entries, state } = mount('creator-goal');
  play('goal-progress');
  expect(entries()).toEqual([]);
  play('goal-start');
  expect(state().slot?.phase).toBe('announcing');
  wait(20_000);
  expect(entries()).toEqual([]);
  play('goal-progress');
  // Progress brings the entry back after its earlier time ran out, but the empty slot shows that
  // nothing is announced.
  expect([entries().length, state().slot]).toEqual([1, null]);
  play('goal-reached');
  // The slot must hold this very entry, which proves that meeting the goal is announced.
  expect(entries()).toMatchObject([
    { id: state().slot?.id, announcementText: expect.stringContaining('met!') },
  ]);
  play('goal-end');
  expect(entries()).toEqual([]);
});

it('the events bar keeps one moderator pin, until the end that was announced last', () => {
  vi.useFakeTimers();
  const { play, entries } = mount('pinned-chat');
  play('pin-paid');
  expect(entries()).toEqual([]);
  // The same example under another id stands for a pin that is replaced. Its unpin arrives after
  // the replacement and must not touch the newer pin.
  play('pin', 'example-pin', 'earlier-pin');
  play('pin');
  play('unpin', 'example-pin', 'earlier-pin');
  play('pin-longer');
  expect(entries()).toHaveLength(1);
  const { startTimeMs = 0, durationMs = 0 } = entries()[0]?.countdown ?? {};
  // Stops 1 ms before the end that the lengthened pin reports, so both a removal at the old end
  // and a late one would be caught.
  wait(startTimeMs + durationMs - Date.now() - 1);
  expect(entries()).toHaveLength(1);
  wait(1);
  expect(entries()).toEqual([]);
});

it('the events bar names the channel that joined a shared chat, and never shows its id', async () => {
  const { play, entries, cast } = mount('shared-chat');
  play('shared-chat-start');
  play('shared-chat-change');
  expect(entries()).toMatchObject([{ displayText: 'Shared Chat started' }]);
  // The name comes from a query, so the text changes some time after the message; until then the
  // neutral text stands in for the id.
  await waitFor(() =>
    expect(entries()[0]?.displayText).toBe(`${cast.third.displayName} joined the shared chat`),
  );
  play('shared-chat-end');
  expect(entries()).toEqual([]);
});

// Growing from a lone host counts as a start even if two guests appear at once, and so does this
// channel entering a session that others already had.
it.each([
  [[], ['own', 'a'], 'start'],
  [['own', 'a'], ['own', 'a', 'b'], 'newParticipant'],
  [['own'], ['own', 'a', 'b'], 'start'],
  [['a'], ['a', 'own'], 'start'],
])('classifySharedChatSession: from %j to %j is "%s"', (previous, current, sessionType) => {
  expect(classifySharedChatSession(previous, current, 'own').sessionType).toBe(sessionType);
});

it('winningPollChoice gives a tie to the first choice, and has no winner without votes', () => {
  const choices = [3, 3, 1].map((totalVotes, at) => ({ id: `${at}`, title: `choice ${at}`, totalVotes }));
  // 3 of 7 is 42.86 percent, rounded to 43. The total is passed separately, so a total of 0 gives
  // no winner whatever the choices hold.
  expect(winningPollChoice(choices, 7)).toEqual({ title: 'choice 0', percent: 43 });
  expect(winningPollChoice(choices, 0)).toBeNull();
});
