/*
 * Tests the reducer-based bar through React: actions go in by `dispatch`, the two drivers react to
 * a fake clock, and the tests read the pill and the state. `mount` builds a new bar and ledger for
 * each test, so refusals don't carry over. A probe component inside the provider captures the
 * store, and `wait` moves time in steps. The fractions at the end need no bar.
 */
import { act, render } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createSharedDismissalLedger, withRefusal } from '#app/platform';
import { dismissEvent, type PushOptions, pushEvent, removeAll, removeEvent, selectEvent } from './actions';
import { remainingFraction } from './countdown';
import { AnnouncementTimer, ExpiryReaper } from './drivers';
import { EventsBarProvider, useEventsBarStoreApi } from './provider';
import { selectFeatured } from './selectors';
import type { EventsBarInput } from './types';

// Starting at 0 lets the tests state times as plain numbers, with negative ones for events that
// began earlier.
beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => void vi.useRealTimers());

function mount() {
  const dismissals = createSharedDismissalLedger();
  let store: ReturnType<typeof useEventsBarStoreApi>;
  function Probe() {
    store = useEventsBarStoreApi();
    return null;
  }
  render(
    <EventsBarProvider dismissals={dismissals}>
      <Probe />
      <AnnouncementTimer />
      <ExpiryReaper />
    </EventsBarProvider>,
  );
  // The store's value holds the bar's state beside `dispatch`, hence the second `state`.
  const state = () => store.getState().state;
  // `act` flushes renders and effects before it returns, so the drivers have armed their timers
  // when the test goes on.
  const dispatch: ReturnType<typeof store.getState>['dispatch'] = (action) =>
    act(() => store.getState().dispatch(action));
  return {
    dismissals,
    state,
    dispatch,
    push: (id: string, fields: Partial<EventsBarInput> = {}, options?: PushOptions) =>
      dispatch(
        pushEvent(
          { id, channelId: '1', type: 'poll', countdown: null, ...fields } as EventsBarInput,
          options,
        ),
      ),
    /** The pill, as "id phase". */
    pill() {
      const featured = selectFeatured(state());
      return featured && `${featured.event.id} ${featured.phase}`;
    },
  };
}

/** Passes each span in a render of its own, so that the drivers re-arm in between. */
function wait(...spans: number[]): void {
  // `wait(1200, 2000)` passes an announcement and then the featured phase, whose timer is armed
  // only after the first step has rendered.
  for (const ms of spans) act(() => void vi.advanceTimersByTime(ms));
}

it("the events bar's store gathers seeds for 250 ms, then announces the oldest first", () => {
  const { push, pill } = mount();
  push('newer', { createdAtMs: -10 }, { seeded: true });
  wait(100);
  push('older', { createdAtMs: -20 }, { seeded: true });
  expect(pill()).toBeNull();
  // Completes the 250 ms counted from the first seed. The second one, at 100, has not restarted
  // them.
  wait(150);
  expect(pill()).toBe('older announcing');
  wait(1200, 1999);
  expect(pill()).toBe('older running');
  wait(1);
  expect(pill()).toBe('newer announcing');
  wait(1200, 2000);
  expect([pill(), vi.getTimerCount()]).toEqual(['newer running', 0]);
});

it("the events bar's store: a standing entry ends the gathering of seeds, but queues last", () => {
  const { push, pill, state } = mount();
  push('seed', { createdAtMs: 50 }, { seeded: true });
  push('standing', {}, { standing: true });
  // Goes behind the seed although it was created earlier, since standing entries are appended.
  push('another', { createdAtMs: -5 }, { standing: true });
  expect([pill(), state().gatheringUntil]).toEqual(['standing announcing', null]);
  expect(state().pendingEvents.map(({ id }) => id)).toEqual(['seed', 'another']);
});

it.each([
  ['silent', {}, { silent: true }, undefined],
  ['unannounced', { announcementDurationMs: 0 }, {}, 'featured'],
])("the events bar's store shows a %s entry at once", (id, fields, options, phase) => {
  const { push, pill, state } = mount();
  push(id, fields, options);
  // Both read as running, but only the unannounced entry holds the slot.
  expect([pill(), state().slot?.phase]).toEqual([`${id} running`, phase]);
});

it("the events bar's store ends the countdown of a queued and updated raid exactly at its expiry", () => {
  const { push, state } = mount();
  const pushRaid = (displayText: string) =>
    push('raid', {
      type: 'raid',
      displayText,
      countdown: { startTimeMs: Date.now() + 1200, durationMs: 90_000 },
    });
  push('poll');
  pushRaid('3 viewers');
  wait(1200);
  // Offers a countdown from 2400. The reducer drops it and keeps the queued entry's own, from
  // 1200.
  pushRaid('4 viewers');
  wait(2000, 1200, 2000);
  pushRaid('5 viewers');
  expect(state().slot).toBeNull();
  // The raid waited from 0 to 3200, so its countdown moves from 1200 to 4400. The push at 6400
  // offered 7600, which would have refilled the ring.
  expect(state().events[1]).toMatchObject({
    displayText: '5 viewers',
    countdown: { startTimeMs: 4400 },
    expiresAt: 94_400,
  });
  // Stops one millisecond short of the expiry, so that the next step shows the exact moment of
  // removal.
  wait(94_399 - Date.now());
  expect(state().events).toHaveLength(2);
  wait(1);
  expect(state().events).toHaveLength(1);
});

it("the events bar's store promotes the next entry when the announced one goes, and clears its selection", () => {
  const { push, pill, dispatch, state } = mount();
  push('first');
  push('second');
  dispatch(selectEvent('first'));
  const { uuid } = state();
  dispatch(removeEvent('first'));
  expect([pill(), state().selectedEventId, state().uuid]).toEqual(['second announcing', null, uuid]);
  // This empties the bar, which draws a new `uuid` and leaves no deadline for the drivers.
  dispatch(removeAll());
  expect(state().uuid).not.toBe(uuid);
  expect(vi.getTimerCount()).toBe(0);
});

it("the events bar's store shares dismissals through the ledger, for one stage", () => {
  const { push, pill, dispatch, dismissals } = mount();
  push('poll', { stage: 'open' });
  dispatch(dismissEvent('poll'));
  push('poll', { stage: 'open' });
  expect([pill(), dismissals.getState().ledger.has('poll')]).toEqual([null, true]);
  push('poll', { stage: 'ended' });
  expect(pill()).toBe('poll announcing');
  // Goes around the bar's own actions to show that a refusal made elsewhere removes the entry too.
  act(() => dismissals.setState(({ ledger }) => ({ ledger: withRefusal(ledger, 'poll', 'ended') })));
  expect(pill()).toBeNull();
});

it.each([
  [null, 1],
  [{ startTimeMs: 0, durationMs: 0 }, 1],
  [{ startTimeMs: 2200, durationMs: 4000 }, 1],
  [{ startTimeMs: 0, durationMs: 4000 }, 0.75],
  [{ startTimeMs: -9000, durationMs: 4000 }, 0],
])('remainingFraction of %j at 1 s is %d', (countdown, fraction) => {
  // In the fourth case 3000 of 4000 ms are left. The last countdown ended at -5000, and its share
  // stops at 0.
  expect(remainingFraction(countdown, 1000)).toBe(fraction);
});
