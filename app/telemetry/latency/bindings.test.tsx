/*
 * Exercises the latency hooks and their helpers through rendered trees, since much of what they
 * promise depends on the order in which React runs effects. Small pages are mounted, their roots
 * are fetched from the list of active pages, and the outcome is read from a root's state or from
 * the events that a test platform collects. The list of roots and the benchmark run are module
 * state, so they outlast a single test unless something clears them. Time is faked and moves only
 * when a test advances it, which is why durations can be compared exactly.
 */
import { act, render, renderHook } from '@testing-library/react';
import { type ReactNode, useEffect } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { createHostEmitter, createHostVisibility, HOST_EVENTS } from '#app/host';
import { setAppLaunchTime, setScriptHostStartTime } from '#app/platform';
import { createTestPlatform, renderWithProviders, TestProviders } from '#test/kit';
import {
  ApiQuerySinkContext,
  composeBenchmarkSessionId,
  createApiQuerySink,
  createPageLatency,
  getActiveLatencyRoots,
  LatencyNode,
  LatencyRootProvider,
  LatencyScope,
  mintBenchmarkSessionId,
  parseHostPreloadTiming,
  type RootLatencyTracker,
  setBenchmarkRun,
  useAbandonLatencyTransition,
  useDeferUntilInteractive,
  useLatencyRoot,
  usePageTracking,
  useReportHostPreloadQuery,
} from '.';

beforeEach(() => void vi.useFakeTimers());

const METRIC = { executionTime: 1, requestTime: 2, startTime: 3, cached: false, correlationId: 'c' };
/**
 * The invalid texts further down are made from this one by replacing a piece of it, so its exact
 * spelling matters: a replacement that finds nothing would leave a valid text.
 */
const PRELOAD =
  '{"__rnQueryTiming":{"operationName":"Feed","startTime":1,"requestTime":2,"executionTime":3}}';

/**
 * One name serves as component name, destination and location, so a test can look up the root by
 * it and also recognise the page in an event's destination.
 */
function Page({ name, children }: { name: string; children?: ReactNode }) {
  const root = useLatencyRoot({ pageComponentName: name, destination: name, location: name });
  return <LatencyRootProvider root={root}>{children}</LatencyRootProvider>;
}

/**
 * Works only while the page is mounted, because the root joins the list in an effect and leaves it
 * on unmount. If two pages share a name, the one registered first is returned.
 */
const rootOf = (name: string): RootLatencyTracker => {
  const root = getActiveLatencyRoots().find(({ componentName }) => componentName === name);
  if (!root) throw new Error(`no page ${name}`);
  return root;
};

/**
 * Lists a parent before its children, in tree order. The walk starts at the root's children, so
 * the page itself is not among the names.
 */
const namesOf = (root: RootLatencyTracker, isCritical: boolean) => {
  const walk = (node: ReturnType<RootLatencyTracker['getSnapshot']>['children'][number]): string[] => [
    ...(node.isCritical === isCritical ? [node.componentName] : []),
    ...node.children.flatMap(walk),
  ];
  return root.getSnapshot().children.flatMap(walk);
};

test('LatencyScope: a page waits for its components, and not for those in an inactive scope', () => {
  const tree = (ready: boolean, active: boolean) => (
    <Page name="Feed">
      <LatencyNode name="Card" reportOnMount>
        <LatencyNode name="Poster" ready={ready} />
      </LatencyNode>
      <LatencyScope active={active}>
        <LatencyNode name="NextPage">
          <LatencyNode name="Inner" />
        </LatencyNode>
        <LatencyScope active>
          <LatencyNode name="Nested" />
        </LatencyScope>
      </LatencyScope>
    </Page>
  );
  const { rerender } = renderWithProviders(tree(false, false));
  const root = rootOf('Feed');
  // NextPage sits directly in the inactive scope. Inner has NextPage as its parent, so the scope's
  // own check doesn't match it, yet it must still count as non-critical below a non-critical
  // parent. Nested shows that an active scope can't override an inactive one around it when both
  // have the same parent.
  expect(namesOf(root, false)).toEqual(['NextPage', 'Inner', 'Nested']);
  // The page's own report isn't enough while Poster, a critical component, has yet to become
  // ready.
  root.reportInteractive();
  expect(root.isComplete()).toBe(false);
  rerender(tree(true, false));
  expect(root.isComplete()).toBe(true);

  rerender(tree(false, true));
  // Poster is no longer ready and the scope is active, so in the new cycle the page has to wait
  // again, now for the scoped components too.
  root.reset('next page');
  expect(namesOf(root, true)).toEqual(['Card', 'Poster', 'NextPage', 'Inner', 'Nested']);
  root.reportInteractive();
  expect(root.isComplete()).toBe(false);
});

test('createApiQuerySink gives query timings to the page that came last', () => {
  const sink = createApiQuerySink();
  const { platform, events } = createTestPlatform();
  // The key keeps Theatre's instance when Feed is removed. Matched by position, React would keep
  // the first instance instead, whose root was created for Feed.
  const tree = (pages: string[]) => (
    <TestProviders platform={platform}>
      <ApiQuerySinkContext.Provider value={sink}>
        {pages.map((name) => (
          <Page key={name} name={name} />
        ))}
      </ApiQuerySinkContext.Provider>
    </TestProviders>
  );
  // Empties the event list as it reads, so each call sees only the events since the previous one.
  const report = () => {
    sink.reportApiQuery({ ...METRIC, operationName: 'Q' });
    return events.splice(0).map(({ properties }) => properties.destination);
  };
  const { rerender } = render(tree(['Feed', 'Theatre']));
  expect(report()).toEqual(['Theatre']);
  // Feed's unregister runs here, but it clears the sink only if its own registration is still the
  // current one, so Theatre goes on receiving timings.
  rerender(tree(['Theatre']));
  expect(report()).toEqual(['Theatre']);
  rerender(tree([]));
  expect(report()).toEqual([]);
  expect(getActiveLatencyRoots()).toEqual([]);
});

test('createApiQuerySink: a query that a part of the page starts with counts for the page', () => {
  const sink = createApiQuerySink();
  const { platform, events } = createTestPlatform();
  const Part = () => {
    // React runs a child's effects before its parent's, but layout effects of the whole tree come
    // before both. The page registers with the sink in a layout effect; in a plain effect it would
    // come too late, and the sink would drop this metric for want of a target.
    useEffect(() => sink.reportApiQuery({ ...METRIC, operationName: 'Q' }), []);
    return null;
  };
  render(
    <TestProviders platform={platform}>
      <ApiQuerySinkContext.Provider value={sink}>
        <Page name="Feed">
          <Part />
        </Page>
      </ApiQuerySinkContext.Provider>
    </TestProviders>,
  );
  expect(events.map(({ properties }) => properties.destination)).toEqual(['Feed']);
});

test('useAbandonLatencyTransition abandons every new cycle while active', () => {
  const Probe = ({ active }: { active: boolean }) => {
    useAbandonLatencyTransition(active);
    return null;
  };
  const tree = (active: boolean) => (
    <Page name="Feed">
      <Probe active={active} />
    </Page>
  );
  const { rerender } = renderWithProviders(tree(true));
  const root = rootOf('Feed');
  // The hook's effect doesn't run again on a reset, as none of its dependencies change. The new
  // cycle is abandoned through the reset listener, which reads the latest `active` from a ref.
  root.reset('again');
  expect(root.transitionAbandoned).toBe(true);
  rerender(tree(false));
  root.reset('again');
  expect(root.transitionAbandoned).toBe(false);
});

test('useDeferUntilInteractive starts deferred work with the page, or after the failsafe', () => {
  // Without a page there is nothing to wait for but the default failsafe of 20,000 ms, so the
  // value turns at exactly 19,999 + 1.
  const alone = renderHook(() => useDeferUntilInteractive());
  act(() => void vi.advanceTimersByTime(19_999));
  expect(alone.result.current).toBe(false);
  act(() => void vi.advanceTimersByTime(1));
  expect(alone.result.current).toBe(true);
  // A failsafe of zero sets no timer. With no root either, nothing could ever finish the wait, so
  // the hook finishes it at once.
  expect(renderHook(() => useDeferUntilInteractive({ failsafeMs: 0 })).result.current).toBe(true);

  renderWithProviders(<Page name="Feed" />);
  const root = rootOf('Feed');
  // Here zero means waiting for the page alone, however long it takes.
  const waiting = renderHook(() => useDeferUntilInteractive({ root, failsafeMs: 0 }));
  expect(waiting.result.current).toBe(false);
  act(() => root.reportInteractive());
  expect(waiting.result.current).toBe(true);
  // Work that has been let through stays so: a later cycle of the page doesn't take the value back
  // to false.
  root.reset('again');
  waiting.rerender();
  expect(waiting.result.current).toBe(true);
});

// The first four fail by throwing, either in the JSON parser or when fields are read from a
// missing object. The last two parse, but are refused for a time given as a string and for an
// empty operation name.
test.each([
  null,
  'no json',
  '{}',
  '{"__rnQueryTiming":null}',
  PRELOAD.replace('"executionTime":3', '"executionTime":"3"'),
  PRELOAD.replace('Feed', ''),
])('parseHostPreloadTiming ignores an invalid text: %s', (text) => {
  expect(parseHostPreloadTiming(text)).toBeNull();
});

test('useReportHostPreloadQuery reports a query once for each text', () => {
  const reportApiQuery = vi.fn();
  const sink = { register: () => () => {}, reportApiQuery };
  const { rerender } = renderHook(({ text }) => useReportHostPreloadQuery(sink, text), {
    initialProps: { text: PRELOAD },
  });
  // An empty text is skipped without being remembered, so the same preload coming back afterwards
  // still equals the last one reported.
  rerender({ text: '' });
  rerender({ text: PRELOAD });
  expect(reportApiQuery.mock.calls).toEqual([
    [expect.objectContaining({ operationName: 'Feed:Native', executionTime: 3, cached: false })],
  ]);
});

test('usePageTracking: the first tracked page measures the launch and the start of the script host', () => {
  const now = Date.now();
  setAppLaunchTime(now - 500);
  setScriptHostStartTime(now - 400);
  const { platform, events } = createTestPlatform();
  const wrapper = ({ children }: { children?: ReactNode }) => (
    <TestProviders platform={platform}>{children}</TestProviders>
  );
  const page = { pageComponentName: 'FeedPage', destination: 'feed', location: 'home' };
  const open = () => renderHook(() => usePageTracking(page), { wrapper }).result.current;
  const feed = open();
  expect(events.map(({ properties }) => properties.key)).toEqual([
    'host_spinup',
    'host_native_bringup',
    'host_bundle_evaluation',
  ]);
  // Drops the three host measurements, so that the next list shows they aren't repeated when the
  // second page opens.
  events.length = 0;
  feed.mark('data_ready');
  feed.markInteractive();
  const theatre = open();
  theatre.markInteractive();
  expect(events.map(({ event, properties }) => [event, properties.is_app_launch])).toEqual([
    ['benchmark_custom_event', true],
    ['benchmark_component_initializing', undefined],
    ['benchmark_component_interactive', true],
    ['benchmark_complete_transition', true],
    ['benchmark_component_initializing', undefined],
    ['benchmark_component_interactive', false],
    ['benchmark_complete_transition', false],
  ]);
});

test('usePageTracking: a milestone is reported once, however often its data changes', () => {
  const { platform, events } = createTestPlatform();
  const page = { pageComponentName: 'TheatrePage', destination: 'theater', location: 'theater_mode' };
  const { result } = renderHook(() => usePageTracking(page), {
    wrapper: ({ children }) => <TestProviders platform={platform}>{children}</TestProviders>,
  });
  events.length = 0;
  vi.advanceTimersByTime(300);
  result.current.mark('stream_metadata_ready');
  vi.advanceTimersByTime(68_000);
  // Comes at 68,300 ms and must leave no event; the single one expected keeps the first duration
  // of 300.
  result.current.mark('stream_metadata_ready');
  expect(events.map(({ properties }) => [properties.key, properties.duration])).toEqual([
    ['stream_metadata_ready', 300],
  ]);
});

test('usePageTracking: a page is hidden with its surface where the host reports that, and else with the app', () => {
  const emitter = createHostEmitter();
  const reportedVisibility = createHostVisibility(emitter);
  const { platform } = createTestPlatform();
  const wrapper = ({ children }: { children?: ReactNode }) => (
    <TestProviders platform={platform}>{children}</TestProviders>
  );
  const page = { pageComponentName: 'Page', destination: 'page', location: 'page' };
  const open = (options: object) =>
    renderHook(() => usePageTracking({ ...page, ...options }), { wrapper }).result.current.latencyRoot;
  const feed = open({ reportedVisibility });
  emitter.emit(HOST_EVENTS.feedVisibility, { visible: false });
  // Opened over the feed, which hides it.
  const theatre = open({});
  // The emitted event reaches only the page that was given the host's visibility. The other
  // follows the app, which hasn't been hidden.
  expect([feed.lostVisibility, theatre.lostVisibility]).toEqual([true, false]);
});

test('createPageLatency measures a page without a tree by its name', () => {
  const { platform, events } = createTestPlatform();
  const latency = createPageLatency(platform.analytics, platform.logger);
  // Nothing has been started under this name yet, so this report adds no event. The repeated
  // report at the end adds none either.
  latency.reportInteractive('profile_cwt');
  latency.startPageLoad('profile_cwt');
  latency.mark('profile_cwt', 'cancelled');
  latency.startPageLoad('profile_cwt');
  vi.advanceTimersByTime(80);
  latency.reportInteractive('profile_cwt');
  latency.reportInteractive('profile_cwt');
  expect(events.map(({ event }) => event)).toEqual([
    'benchmark_custom_event',
    'benchmark_component_initializing',
    'benchmark_component_interactive',
    'benchmark_complete_transition',
  ]);
  expect(events.at(-1)?.properties.time_from_benchmark_session_start).toBe(80);
});

// Both parts are trimmed and a missing trial is left out. A blank run id trims to nothing and
// takes the trial with it, which leaves just the base.
test.each([
  [' r1 ', ' t1 ', 'b-r1-t1'],
  ['r1', undefined, 'b-r1'],
  ['  ', 't1', 'b'],
])('composeBenchmarkSessionId for run %j, trial %j', (runId, trial, id) => {
  expect(composeBenchmarkSessionId('b', runId, trial)).toBe(id);
});

test('mintBenchmarkSessionId names the current run', () => {
  setBenchmarkRun({ runId: 'r1', trial: 't1' });
  const id = mintBenchmarkSessionId();
  // Cleared before the assertion, so a failure can't leave the run set for later tests.
  setBenchmarkRun({});
  expect(id).toMatch(/.-r1-t1$/);
});
