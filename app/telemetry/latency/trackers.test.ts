/*
 * Runs real trackers on a fake clock and checks the events they track. setUp builds a root whose
 * events land in an array, with add to register and mount a component and sent to read the event
 * names since its last call. createLaunch and createVisibility play the host's part, so a test can
 * see whether the launch was claimed and can hide or show the page.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createListeners, type Logger } from '#app/platform';
import { ComponentLatencyTracker, type LatencyRootContext, RootLatencyTracker } from '.';

/**
 * Returns itself for a category, because the root asks for one in its constructor.
 */
const silent: Logger = { log() {}, withCategory: () => silent };

// Restarting at the same time for each test makes the timestamps in the expectations exact.
beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));

/** A launch that one page can take. */
function createLaunch() {
  let isThere = true;
  return {
    peekAppLaunch: () => isThere,
    consumeAppLaunch: vi.fn(() => {
      // Only the first claim gets true, as the context requires; peeking leaves the launch in
      // place.
      const took = isThere;
      isThere = false;
      return took;
    }),
    consumeLandingPage: vi.fn(),
  };
}

function createVisibility(isVisible = true) {
  const listeners = createListeners<[boolean]>();
  return {
    getIsVisible: () => isVisible,
    subscribe: (listener: (visible: boolean) => void) => listeners.add(listener).remove,
    show(next: boolean) {
      // Changed before notifying, so a listener that asks getIsVisible gets the new answer.
      isVisible = next;
      listeners.notify(next);
    },
    listeners,
  };
}

function setUp(context: Partial<LatencyRootContext> = {}) {
  const events: { event: string; properties: Record<string, unknown> }[] = [];
  const track = (event: string, properties = {}) => void events.push({ event, properties });
  const page = { pageComponentName: 'FeedPage', destination: 'feed', location: 'home#live_feed' };
  const root = new RootLatencyTracker({ ...page, ...context }, { track }, silent);
  const add = (name: string, isNonCritical = false, parent: ComponentLatencyTracker = root) => {
    const node = new ComponentLatencyTracker(name, { isNonCritical });
    parent.registerDirectChild(node);
    // Mounted at once, so a test's interactive report counts immediately. A test about mounting
    // builds its tracker by hand.
    node.setHasMounted();
    return node;
  };
  const sent = () => {
    // The component's name is appended where an event has one, which leaves the transition as a
    // bare name.
    const names = events.map(({ event, properties }) =>
      [event.replace('benchmark_', ''), properties.component].filter(Boolean).join(' '),
    );
    // Emptied in place, because the tests hold the same array.
    events.length = 0;
    return names;
  };
  return { root, events, add, sent };
}

test('RootLatencyTracker: a page is complete when it and its critical components are, and reports once', () => {
  const { root, events, add, sent } = setUp({ ...createLaunch(), appInitStartTime: 999_000 });
  const list = add('List');
  const row = add('Row', false, list);
  const banner = add('Banner', true);
  // Listeners run after the last event of the cycle, so the transition must already be there.
  const onComplete = vi.fn(() => expect(events.at(-1)?.event).toBe('benchmark_complete_transition'));
  root.onComplete(onComplete);

  vi.advanceTimersByTime(300);
  root.reportInteractive();
  list.reportInteractive();
  // The page and List have both reported, but List waits for Row and the page waits for List.
  expect(root.isComplete()).toBe(false);
  vi.advanceTimersByTime(200);
  // This one report completes Row, List and the page, all at 1_000_500.
  row.reportInteractive();

  expect(onComplete).toHaveBeenCalledTimes(1);
  const [pageStart, pageReady] = events.map(({ properties }) => properties);
  // The page started at 1_000_000 and the host at 999_000, hence 1_000 from the app's start.
  expect(pageStart).toMatchObject({
    page_component_name: 'FeedPage',
    component_id: String(root.id),
    parent_component_id: 0,
    is_critical: true,
    is_pre_pageload: true,
    start_time_from_app_init: 1_000,
    host_app_init_time: 999_000,
    benchmark_session_id: root.benchmarkSessionId,
  });
  expect(pageReady).toMatchObject({ duration: 500, time_from_initializing: 0.5, is_app_launch: true });
  // The end is 1_000_500: 1_500 after the host's start and 500 after the page's.
  expect(events.at(-1)?.properties).toMatchObject({
    time_from_app_init: 1_500,
    time_from_benchmark_session_start: 500,
    is_app_launch: true,
  });
  // Parents come before their children. Banner is non-critical and not ready, so it only announces
  // itself.
  expect(sent()).toEqual([
    'component_initializing FeedPage',
    'component_interactive FeedPage',
    'component_initializing List',
    'component_interactive List',
    'component_initializing Row',
    'component_interactive Row',
    'component_initializing Banner',
    'complete_transition',
  ]);

  // After the flush components send for themselves: Banner its remaining event, Late both. Row's
  // second report changes nothing.
  banner.reportInteractive();
  const late = add('Late');
  expect(late.isPrePageLoad).toBe(false);
  late.reportInteractive();
  row.reportInteractive();
  expect(sent()).toEqual([
    'component_interactive Banner',
    'component_initializing Late',
    'component_interactive Late',
  ]);
  const after = vi.fn();
  // The listener runs at once and the returned function has nothing to remove, yet calling it must
  // work.
  root.onComplete(after)();
  expect(after).toHaveBeenCalledTimes(1);
});

test('ComponentLatencyTracker: a component counts from its mounting, and no longer once it is gone', () => {
  const { root, add } = setUp();
  const early = new ComponentLatencyTracker('Early');
  // Reported before mounting, so it is only kept until setHasMounted below.
  early.reportInteractive();
  root.registerDirectChild(early);
  const slow = add('Slow');
  root.reportInteractive();
  expect([early.isComplete(), root.isComplete()]).toEqual([false, false]);
  early.setHasMounted();
  // Mounting released the kept report, and the page now waits for Slow alone.
  expect([early.isComplete(), root.isComplete()]).toEqual([true, false]);
  // Removing the last pending component completes the page without a further report.
  slow.unregister();
  expect(root.isComplete()).toBe(true);
  // A critical component that arrives unready doesn't reopen a complete page.
  add('Latecomer');
  expect(root.isComplete()).toBe(true);
});

test('ComponentLatencyTracker: a subtree that was built first gets its root and start from the page', () => {
  const child = new ComponentLatencyTracker('Child');
  const parent = new ComponentLatencyTracker('Parent');
  parent.registerDirectChild(child);
  // The child was built at 1_000_000 and the root will start at 1_000_050; the later of the two
  // becomes the child's start.
  vi.advanceTimersByTime(50);
  const { root } = setUp();
  root.registerDirectChild(parent);
  expect([child.root, child.startTimestamp]).toEqual([root, root.startTimestamp]);
});

test('RootLatencyTracker: a reset measures again what is not ready any more', () => {
  const launch = createLaunch();
  const { root, add, sent } = setUp(launch);
  const steady = add('Steady');
  const list = add('List');
  let ready = true;
  // The reader is called on a reset, so changing the variable later is enough to withdraw List's
  // report. Steady has no reader and stays complete.
  list.setCycleState(() => ({ nonCritical: false, ready }));
  for (const node of [steady, list, root]) node.reportInteractive();
  sent();

  const sessionBefore = root.benchmarkSessionId;
  ready = false;
  vi.advanceTimersByTime(1_000);
  root.reset('navigation');
  expect(root.benchmarkSessionId).not.toBe(sessionBefore);
  // The launch went out with the first cycle.
  expect(launch.consumeLandingPage).not.toHaveBeenCalled();
  // The page reports again but has to wait for List, whose earlier report was withdrawn.
  root.reportInteractive();
  expect(root.isComplete()).toBe(false);
  vi.advanceTimersByTime(70);
  list.reportInteractive();
  // Both were restarted by the reset at 1_001_000 and complete at 1_001_070.
  expect([root.getDurationMs(), list.getDurationMs()]).toEqual([70, 70]);
  // Steady is left out, because it kept its times from the first cycle.
  expect(sent()).toEqual([
    'component_initializing FeedPage',
    'component_interactive FeedPage',
    'component_initializing List',
    'component_interactive List',
    'complete_transition',
  ]);
});

test('RootLatencyTracker: a cycle towards a ready destination is only reported when something loads in it', () => {
  const { root, add, sent } = setUp();
  root.reportInteractive();
  sent();
  const listener = vi.fn();
  root.reset('back', { destinationReady: true });
  root.onComplete(listener);
  root.reportInteractive();
  // Nothing loaded after the reset, so the cycle is silent, but those who wait for its completion
  // are still told.
  expect(sent()).toEqual([]);
  expect(listener).toHaveBeenCalled();

  root.reset('back', { destinationReady: true });
  const row = add('Row');
  // The page now waits for Row, which joined during the cycle.
  root.reportInteractive();
  // The last one to load is also the one that completes the page.
  row.reportInteractive();
  expect(sent()).toContain('complete_transition');
});

test('RootLatencyTracker: an abandoned transition is silent until the next cycle, spans of features are not', () => {
  const { root, add, sent } = setUp();
  const row = add('Row');
  const metric = {
    operationName: 'Feed',
    executionTime: 1,
    requestTime: 2,
    startTime: 1_000_000,
    cached: false,
    correlationId: 'c',
  };
  root.reportApiQuery(metric);
  root.abandonTransition('scrolled away');
  // Dropped, unlike the same query before the transition was abandoned.
  root.reportApiQuery(metric);
  root.reportCustomEvent({ key: 'ttv', group: 'g', label: 'l', startTimestamp: 1_000_050 });
  const listener = vi.fn();
  root.onComplete(listener);
  root.reportInteractive();
  row.reportInteractive();
  // Joins after the silent flush and must stay silent as well.
  add('Late').reportInteractive();
  expect(listener).toHaveBeenCalled();
  expect(sent()).toEqual(['api_query', 'custom_event']);

  // A reset lifts the silence, and Row is still complete, so the page's report is enough.
  root.reset('again');
  root.reportInteractive();
  expect(sent()).toContain('complete_transition');
});

test('RootLatencyTracker: a retarget keeps the clock running and requires a new interactive report', () => {
  const { root, add } = setUp();
  const tab = add('Tab', true);
  // Tab is critical only while the page's location is its own, so the retarget changes what the
  // page waits for.
  tab.setCycleState(() => ({ nonCritical: root.getLocation() !== 'tab' }));
  const body = add('Body');
  root.reportInteractive();
  vi.advanceTimersByTime(100);
  const onReset = vi.fn();
  root.onReset(onReset);
  root.retarget('tab', 'host entry');
  expect(onReset).toHaveBeenCalled();
  body.reportInteractive();
  // The report made before the retarget no longer counts, so the page has to report again.
  root.reportInteractive();
  expect(root.isComplete()).toBe(false);
  tab.reportInteractive();
  // Counted from the page's original start, as a retarget doesn't restart the clock.
  expect(root.getDurationMs()).toBe(100);
});

test('RootLatencyTracker: a launch that the viewer did not watch is used up but not reported', () => {
  const visibility = createVisibility();
  const launch = createLaunch();
  const { root, sent, events } = setUp({ ...launch, visibility });
  root.startVisibilityTracking();
  // A second start must not subscribe again.
  root.startVisibilityTracking();
  expect(visibility.listeners.size).toBe(1);
  visibility.show(false);
  visibility.show(true);
  // The page was hidden for a moment while loading. Being visible again doesn't make up for it, so
  // the launch is claimed and nothing is sent.
  root.reportInteractive();
  expect(sent()).toEqual([]);
  expect(launch.peekAppLaunch()).toBe(false);

  // Any other cycle is reported, with a mark.
  root.reset('navigation');
  visibility.show(false);
  root.reportInteractive();
  // The launch is over, so the loss is only a mark on the transition.
  expect(events.at(-1)?.properties).toMatchObject({ lost_visibility: true, is_app_launch: false });
  root.dispose();
  expect(visibility.listeners.size).toBe(0);
});

test("RootLatencyTracker: an abandoned launch can't be claimed by another page, only by the same one", async () => {
  const launch = createLaunch();
  const { root } = setUp(launch);
  root.abandonTransition('left');
  root.dispose();
  // Starting again before the microtask runs is what a remount looks like, and it cancels the
  // claim.
  root.startVisibilityTracking();
  // Lets the queued microtask run, so the next line sees its effect.
  await Promise.resolve();
  expect(launch.peekAppLaunch()).toBe(true);
  // Nothing starts again this time, so the launch is used up.
  root.dispose();
  await Promise.resolve();
  expect(launch.peekAppLaunch()).toBe(false);
});

test('RootLatencyTracker: the first reset ends the launch and takes the landing page with it', () => {
  const launch = createLaunch();
  const { root } = setUp(launch);
  root.reset('navigation');
  root.reset('navigation');
  // The second reset finds the launch already ended and claims nothing.
  expect(launch.consumeLandingPage).toHaveBeenCalledTimes(1);
  root.reportInteractive();
  expect(root.isAppLaunch).toBe(false);
});

test('RootLatencyTracker: a listener that throws or calls back leaves the others alone', () => {
  const { root } = setUp();
  const seen: string[] = [];
  root.onComplete(() => {
    throw new Error('listener');
  });
  root.onComplete(() => {
    // The list has been emptied by the time this runs, so the nested listener is called on the
    // spot and "nested" comes before "second".
    root.onComplete(() => seen.push('nested'));
    seen.push('second');
  });
  const removed = root.onComplete(() => seen.push('removed'));
  removed();
  root.reportInteractive();
  expect(seen).toEqual(['nested', 'second']);
});

test('RootLatencyTracker: a span knows its length and whether the viewer saw all of it', () => {
  const visibility = createVisibility();
  const { root, events } = setUp({ visibility, startupType: 'cold', isFromDeeplink: false });
  root.startVisibilityTracking();
  const report = (startTimestamp: number, endTimestamp?: number) => {
    root.reportCustomEvent({
      key: 'k',
      group: 'g',
      label: 'l',
      startTimestamp,
      endTimestamp,
      benchmark: 500,
    });
    return events.at(-1)?.properties;
  };
  // The end lies before the start, so the length is 0 and not negative. A deeplink flag of false
  // is still sent.
  expect(report(1_000_000, 999_000)).toMatchObject({
    duration: 0,
    benchmark: 500,
    lost_visibility: false,
    is_cold_start: true,
    is_deeplink: false,
  });
  vi.advanceTimersByTime(100);
  visibility.show(false);
  visibility.show(true);
  vi.advanceTimersByTime(100);
  // Without an end the span runs until now, 1_000_200. The page was hidden at 1_000_100, within
  // the span.
  expect(report(1_000_000)).toMatchObject({ duration: 200, lost_visibility: true });
  // This span began 50 ms after the loss and the page is visible again, so the viewer saw all of
  // it.
  expect(report(1_000_150)).toMatchObject({ duration: 50, lost_visibility: false });
});
