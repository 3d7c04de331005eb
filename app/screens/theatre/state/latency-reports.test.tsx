import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { LatencyCustomEvent } from '#app/telemetry';
import { TheatreInteractiveReadyProvider, useTheatreInteractiveReady } from '#app/theatre-session';
import {
  type LatencyReporter,
  useTheatreInteractiveGating,
  useTheatreViewTTV,
  useWarmPreloadAdoptionFailureReporter,
  useWarmPreloadLatencyReporter,
} from './latency-reports';

function createRoot(startTimestamp = 100) {
  const events: LatencyCustomEvent[] = [];
  const root: LatencyReporter = { startTimestamp, reportCustomEvent: (event) => void events.push(event) };
  return { root, events };
}

it('useTheatreInteractiveGating is interactive once chat has rendered, and doesn’t wait for chat when offline', () => {
  const { root, events } = createRoot();
  const mark = vi.fn();
  const markInteractive = vi.fn();
  const facts = { mark, markInteractive, channel: null as object | null, isLive: true };
  const gating = renderHook(
    (props: typeof facts & { latencyRoot: LatencyReporter | null }) => ({
      ...useTheatreInteractiveGating(props),
      latch: useTheatreInteractiveReady(),
    }),
    {
      initialProps: { ...facts, latencyRoot: null as LatencyReporter | null },
      wrapper: TheatreInteractiveReadyProvider,
    },
  );
  const loaded = { ...facts, channel: {} };
  gating.rerender({ ...loaded, latencyRoot: null });
  act(() => gating.result.current.setAvatarLoaded(true));
  expect([markInteractive.mock.calls.length, events]).toEqual([0, []]);
  gating.rerender({ ...loaded, latencyRoot: root });
  gating.rerender({ ...loaded, channel: {}, latencyRoot: root });
  expect(events).toMatchObject([{ key: 'stream-metadata-ready', startTimestamp: 100 }]);
  act(() => gating.result.current.latch.markChatRendered());
  expect([markInteractive.mock.calls.length, gating.result.current.firstPageLoaded]).toEqual([1, true]);

  renderHook(useTheatreInteractiveGating, {
    initialProps: { ...loaded, isLive: false, latencyRoot: null },
    wrapper: TheatreInteractiveReadyProvider,
  });
  expect(markInteractive).toHaveBeenCalledTimes(2);
});

it('useTheatreViewTTV measures the time to the first video only, and no wait for a viewer or a stream', () => {
  const { root, events } = createRoot();
  const gated = renderHook((isHeldBack) => useTheatreViewTTV(root, isHeldBack), { initialProps: true });
  gated.rerender(false);
  gated.result.current.notifyPlaybackStarted();
  expect(events).toEqual([]);
  const { result } = renderHook(() => useTheatreViewTTV(root));
  result.current.notifyPlaybackStarted();
  result.current.notifyPlaybackStarted();
  expect(events).toMatchObject([{ key: 'theater-view-ttv', group: 'Customer Wait Time' }]);
});

it('useWarmPreloadLatencyReporter buffers preload reports until there is a page for them', () => {
  const { root, events } = createRoot();
  const { result, rerender } = renderHook(
    (props: { root: LatencyReporter | null }) => ({
      latency: useWarmPreloadLatencyReporter(props.root),
      failure: useWarmPreloadAdoptionFailureReporter(props.root),
    }),
    { initialProps: { root: null as LatencyReporter | null } },
  );
  for (let at = 0; at < 20; at++) {
    result.current.latency({ adoptedAtFirstPlaying: at % 2 === 0, startTimeMs: at, endTimeMs: at + 5 });
    result.current.failure({ reason: `reason ${at}`, occurredAtMs: at });
  }
  rerender({ root });
  expect(events[0]).toMatchObject({ key: 'warm-preload-first-playing-pre-adopt', startTimestamp: 19 });
  expect(events.slice(1).map(({ label }) => label)).toEqual(
    Array.from({ length: 16 }, (_, at) => `reason ${at}`),
  );
  result.current.latency({ adoptedAtFirstPlaying: true, startTimeMs: 1, endTimeMs: 2 });
  expect(events.at(-1)?.key).toBe('warm-preload-first-playing-post-adopt');
});
