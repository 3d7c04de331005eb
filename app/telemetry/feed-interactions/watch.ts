import { useEffect, useLayoutEffect, useMemo, useRef } from 'react';
import { clock } from '#app/platform';
import type { FeedInteractionItem, FeedWatch, WatchInteractionReason } from './interaction';

/** The part of the feed's reporter that hears how an item is watched. */
export interface FeedWatchReporter {
  reportWatch(item: FeedInteractionItem, watch: FeedWatch): void;
  reportPause(item: FeedInteractionItem, seconds: number): void;
  reportUnpause(item: FeedInteractionItem, seconds: number): void;
}

export interface FeedWatchOptions {
  reporter: FeedWatchReporter;
  item: FeedInteractionItem;
  impressionID?: string;
  /** Returns the position in the content, in seconds. */
  getPosition(): number;
  isMuted: boolean;
  /** The seconds watched at which the service wants a report; null where it names none. */
  watchBreakpoints: readonly number[] | null;
  /** The most seconds to count. Nothing is counted or reported beyond them. */
  maxSeconds: number;
  onMaxReached?(): void;
}

/** The seconds between reports where the service names no breakpoints. The last report has the total anyway. */
const DEFAULT_INTERVAL_SECONDS = 30;

/** Counts how long one item of the feed is watched. */
export function createFeedWatchMeter(initial: FeedWatchOptions) {
  let options = initial;
  let watched = 0;
  let muted = 0;
  let isPaused = false;
  let lastTickAt: number | null = null;
  let lastReportAt: number | null = null;
  let breakpointsPassed = 0;

  const isFinished = () => watched >= options.maxSeconds;

  function tick(): void {
    if (lastTickAt === null) return;
    const now = clock().monotonic();
    add((now - lastTickAt) / 1_000);
    lastTickAt = now;
  }

  function add(seconds: number): void {
    if (isFinished()) return;
    const { isMuted, maxSeconds, onMaxReached } = options;
    watched = Math.min(watched + seconds, maxSeconds);
    if (isMuted) muted += seconds;
    if (isFinished()) onMaxReached?.();
  }

  function reportPosition(report: 'reportPause' | 'reportUnpause'): void {
    const { reporter, item, getPosition } = options;
    reporter[report](item, Math.floor(getPosition()));
    lastReportAt = clock().monotonic();
  }

  function report(reason: WatchInteractionReason): void {
    if (isFinished()) return;
    const { reporter, item, impressionID, getPosition } = options;
    const now = clock().monotonic();
    reporter.reportWatch(item, {
      impressionID,
      clipOffset: Math.floor(getPosition()),
      totalSecondsWatched: Math.floor(watched),
      muteDurationSeconds: Math.floor(muted),
      secondsSinceLastWatch: lastReportAt === null ? 0 : Math.floor((now - lastReportAt) / 1_000),
      reason,
    });
    lastReportAt = now;
  }

  return {
    update(next: FeedWatchOptions): void {
      options = next;
    },
    tick,
    /** Adds seconds that the caller has counted itself, in place of `start` and `tick`. */
    add,
    secondsWatched: (): number => watched,
    /** Starts counting time. */
    start(): void {
      lastTickAt = clock().monotonic();
    },
    stop(): void {
      tick();
      lastTickAt = null;
    },
    report,
    /** Reports once for each breakpoint that has been reached. */
    reportIfDue(): void {
      const passed =
        options.watchBreakpoints?.filter((seconds) => seconds <= watched).length ??
        Math.floor(watched / DEFAULT_INTERVAL_SECONDS);
      if (passed > breakpointsPassed) report('INTERVAL');
      breakpointsPassed = passed;
    },
    pause(): void {
      if (watched === 0) return;
      isPaused = true;
      reportPosition('reportPause');
    },
    resume(): void {
      if (!isPaused) return;
      isPaused = false;
      reportPosition('reportUnpause');
    },
  };
}

type FeedWatchMeter = ReturnType<typeof createFeedWatchMeter>;

const TICK_MS = 1_000;

export interface FeedWatchReportingOptions extends FeedWatchOptions {
  isPlaying: boolean;
}

/**
 * Reports how the viewer watches a feed item: at each breakpoint while it plays, and once more when they leave it.
 * The caller reports the viewer's own pauses.
 */
export function useFeedWatchReporting(options: FeedWatchReportingOptions) {
  const { item, impressionID, isPlaying } = options;
  // One meter per showing, so that the previous item's last report keeps its own values.
  const key = `${item.type}:${item.id}:${impressionID}`;
  const held = useRef<{ key: string; meter: FeedWatchMeter }>(undefined);
  if (held.current?.key !== key) held.current = { key, meter: createFeedWatchMeter(options) };
  const { meter } = held.current;
  useLayoutEffect(() => meter.update(options));
  useEffect(() => {
    if (!isPlaying) return;
    meter.start();
    const ticks = clock().setInterval(() => {
      meter.tick();
      meter.reportIfDue();
    }, TICK_MS);
    return () => {
      clock().clearInterval(ticks);
      meter.stop();
    };
  }, [meter, isPlaying]);
  useEffect(() => () => meter.report('EXIT'), [meter]);
  return useMemo(() => ({ reportPause: meter.pause, reportUnpause: meter.resume }), [meter]);
}
