/*
 * Drives the store, its provider and its timer components together on a fake clock, and checks
 * what shows in the bar. `mount` hands out the store that a probe component captured, with helpers
 * that wrap each change in `act`; `wait` then moves time so that the timers react. The spans
 * follow the timings that the expectations pin down: 250 ms of gathering, 1200 ms of announcement,
 * then 2000 ms in the slot. The last table checks the countdown arithmetic without mounting
 * anything.
 */
import { act, render } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { createSharedDismissalLedger, withRefusal } from '#app/platform';
import { remainingFraction } from './countdown';
import { AnnouncementTimer, ExpiryReaper } from './drivers';
import { EventsBarProvider, useEventsBar } from './provider';
import { selectFeatured } from './selectors';
import type { EventsBarStore, PushOptions } from './store';
import type { EventsBarInput } from './types';

beforeEach(() => void vi.useFakeTimers({ now: 0 }));

/**
 * The ledger is created out here, so that a test can also refuse an entry without going through
 * the bar.
 */
function mount() {
  const dismissals = createSharedDismissalLedger();
  let bar: EventsBarStore;
  // Runs inside the provider, where the hook finds the store, and leaves it in `bar` before a
  // helper needs it.
  function Probe() {
    bar = useEventsBar();
    return null;
  }
  render(
    <EventsBarProvider dismissals={dismissals}>
      <Probe />
      <AnnouncementTimer />
      <ExpiryReaper />
    </EventsBarProvider>,
  );
  // Without a page that reports when it is usable, seeds wait this long.
  act(() => void vi.advanceTimersByTime(20_000));
  // The wait has moved the clock to 20,000. Back at 0, tests can use absolute times: an entry with
  // `expiresAt: 5000` would otherwise be expired on arrival.
  vi.setSystemTime(0);
  const state = () => bar.getState();
  return {
    dismissals,
    state,
    run: (change: (bar: EventsBarStore) => void) => act(() => change(bar)),
    push: (id: string, fields: Partial<EventsBarInput> = {}, options?: PushOptions) =>
      act(() => bar.pushEvent({ id, channelId: '1', type: 'poll', ...fields } as EventsBarInput, options)),
    /** The pill, as "id phase". */
    pill() {
      // An entry can be "running" here without holding the slot. `state().slot` tells the two
      // apart.
      const featured = selectFeatured(state());
      return featured && `${featured.event.id} ${featured.phase}`;
    },
  };
}

/** Passes each span in a render of its own, so that the drivers re-arm in between. */
function wait(...spans: number[]): void {
  for (const ms of spans) act(() => void vi.advanceTimersByTime(ms));
}

it("the events bar's store gathers seeds for 250 ms, then announces the oldest first", () => {
  const { push, pill } = mount();
  push('newer', { createdAtMs: -10 }, { seeded: true });
  wait(100);
  push('older', { createdAtMs: -20 }, { seeded: true });
  // The first seed opened the window at 0. The second, at 100, doesn't extend it, so it still ends
  // at 250.
  expect(pill()).toBeNull();
  wait(150);
  expect(pill()).toBe('older announcing');
  wait(1200, 1999);
  expect(pill()).toBe('older running');
  wait(1);
  expect(pill()).toBe('newer announcing');
  wait(1200, 2000);
  // With nothing queued the slot empties, yet the entry stays visible and no timer is left
  // running.
  expect([pill(), vi.getTimerCount()]).toEqual(['newer running', 0]);
});

it("the events bar's store: a standing entry ends the gathering of seeds, but queues last", () => {
  const { push, pill, state } = mount();
  push('seed', { createdAtMs: 50 }, { seeded: true });
  push('standing', {}, { standing: true });
  // Its time is before the seed's 50, so a place by creation would put it first.
  push('another', { createdAtMs: -5 }, { standing: true });
  expect([pill(), state().gatheringUntil]).toEqual(['standing announcing', null]);
  expect(state().pendingEvents.map(({ id }) => id)).toEqual(['seed', 'another']);
});

it("the events bar's store lets a raid pass the gifts that wait for the slot", () => {
  const { push, pill } = mount();
  const give = (id: string) => push(id, { type: 'mass-gift', announcementDurationMs: 0 });
  // The first takes the free slot and, without an announcement, is featured at once. The other two
  // queue.
  for (const id of ['first', 'second', 'third']) give(id);
  push('raid', { type: 'raid' });
  // The queue is now raid, second, third, fourth: the sort lifts the raid over the gifts and keeps
  // their own order.
  give('fourth');
  wait(2000);
  expect(pill()).toBe('raid announcing');
  wait(1200, 2000);
  expect(pill()).toBe('second running');
});

it("the events bar's store keeps gifts in order behind a poll, also on a phone whose clock is behind", () => {
  const { push, state } = mount();
  push('first', { type: 'mass-gift' });
  push('poll', { createdAtMs: 60_000 });
  // Both gifts get the clock's 0 as their time, against the poll's 60,000. Placed by time, the
  // third would land before the poll and, once gifts are sorted last, come out ahead of the
  // second.
  for (const id of ['second', 'third']) push(id, { type: 'mass-gift' });
  expect(state().pendingEvents.map(({ id }) => id)).toEqual(['poll', 'second', 'third']);
});

it.each([
  ['silent', {}, { silent: true }, undefined],
  ['unannounced', { announcementDurationMs: 0 }, {}, 'featured'],
])("the events bar's store shows a %s entry at once", (id, fields, options, phase) => {
  const { push, pill, state } = mount();
  push(id, fields, options);
  // A silent entry leaves the slot empty, hence undefined. An unannounced one takes the slot but
  // skips the announcing phase.
  expect([pill(), state().slot?.phase]).toEqual([`${id} running`, phase]);
});

it("the events bar's store ends the countdown of a queued and updated raid exactly at its expiry", () => {
  const { push, state } = mount();
  const pushRaid = (displayText: string) => push('raid', { type: 'raid', displayText, lifetimeMs: 90_000 });
  push('poll');
  pushRaid('3 viewers');
  wait(1200);
  pushRaid('4 viewers');
  // The raid gets the slot at 3200, ends its announcement at 4400 and leaves the slot at 6400.
  wait(2000, 1200, 2000);
  pushRaid('5 viewers');
  expect(state().slot).toBeNull();
  // The countdown starts at 3200 + 1200 = 4400, and the expiry is 4400 + 90,000. The push at 6400
  // changes the text alone.
  expect(state().events[1]).toMatchObject({
    displayText: '5 viewers',
    countdown: { startTimeMs: 4400 },
    expiresAt: 94_400,
  });
  wait(94_399 - Date.now());
  expect(state().events).toHaveLength(2);
  wait(1);
  expect(state().events).toHaveLength(1);
});

it("the events bar's store promotes the next entry when the announced one goes, and clears its selection", () => {
  const { push, pill, run, state } = mount();
  push('first');
  push('second');
  run((bar) => bar.selectEvent('first'));
  const { uuid } = state();
  run((bar) => bar.removeEvent('first'));
  // The second entry is promoted before the store checks for an empty bar, so the `uuid` stays.
  expect([pill(), state().selectedEventId, state().uuid]).toEqual(['second announcing', null, uuid]);
  run((bar) => bar.removeAll());
  expect(state().uuid).not.toBe(uuid);
  expect(vi.getTimerCount()).toBe(0);
});

it("the events bar's store shares dismissals through the ledger, for one stage", () => {
  const { push, pill, run, dismissals } = mount();
  push('poll', { stage: 'open' });
  run((bar) => bar.dismissEvent('poll'));
  push('poll', { stage: 'open' });
  expect([pill(), dismissals.getState().ledger.has('poll')]).toEqual([null, true]);
  push('poll', { stage: 'ended' });
  expect(pill()).toBe('poll announcing');
  // Written straight to the ledger, this refusal reaches the bar through the store's subscription.
  act(() => dismissals.setState(({ ledger }) => ({ ledger: withRefusal(ledger, 'poll', 'ended') })));
  expect(pill()).toBeNull();
});

it("the events bar's store announces an open poll's result again, while its sheet stays open", () => {
  const { push, pill, run, state } = mount();
  push('poll', { stage: 'open' });
  wait(1200, 2000);
  expect(state().slot).toBeNull();
  run((bar) => bar.selectEvent('poll'));
  push('raid');
  // `again` queues the poll while its old entry stays in `events`, so the selection keeps its
  // target. Once promoted, the poll replaces that entry, and the count remains 2.
  push('poll', { stage: 'ended' }, { again: true });
  expect([pill(), state().events.length, state().selectedEventId]).toEqual(['raid announcing', 2, 'poll']);
  wait(1200, 2000);
  expect([pill(), state().events.length, state().selectedEventId]).toEqual(['poll announcing', 2, 'poll']);
});

it("the events bar's store removes an entry at its `expiresAt`, also while it waits for the slot", () => {
  const { push, state } = mount();
  push('first', { announcementDurationMs: 9000 });
  push('result', { expiresAt: 5000 });
  // The announcement of `first` lasts until 9000, so the result expires in the queue without
  // having been shown.
  wait(5000);
  expect([state().events.length, state().pendingEvents.length]).toEqual([1, 0]);
});

it.each([
  [null, 1],
  [{ startTimeMs: 0, durationMs: 0 }, 1],
  [{ startTimeMs: 2200, durationMs: 4000 }, 1],
  [{ startTimeMs: 0, durationMs: 4000 }, 0.75],
  [{ startTimeMs: -9000, durationMs: 4000 }, 0],
])('remainingFraction of %j at 1 s is %d', (countdown, fraction) => {
  // The third case would be (2200 + 4000 - 1000) / 4000 = 1.3 and is capped at 1. The last would
  // be negative and stops at 0.
  expect(remainingFraction(countdown, 1000)).toBe(fraction);
});
