/*
 * Measures how long a clip is watched and turns that into feed interaction reports, for as long as
 * its card is active. The player's callbacks go through the returned handlers to the current
 * viewing, which gives positions to a counter, moves the counted seconds into a meter and lets the
 * meter report. Position, viewing and last totals are kept in refs, so progress causes no render
 * here. The viewing must exist before the effects that tell it about playing, which is why a
 * layout effect creates it.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { clock, useLatestRef } from '#app/platform';
import { createFeedWatchMeter, type FeedInteractionItem } from '#app/telemetry';
import type { FeedInteractionReporter } from '../../tracking';
import { createWatchTimeCounter, FROZEN_THRESHOLD_MS } from './counter';

export interface ClipWatchInput {
  interactionItem: FeedInteractionItem;
  reporter: FeedInteractionReporter;
  isActive: boolean;
  isPlaying: boolean;
  userPaused: boolean;
  muted: boolean;
  maxStreamWatchSeconds: number | null;
  /** See `FeedWatchOptions`. */
  watchBreakpoints: readonly number[] | null;
  impressionID: string;
  onClipEnded(): void;
}

/** One viewing of a clip: from the card becoming active until the viewer leaves it, over any number of loops. */
function startViewing(read: () => ClipWatchInput, getPosition: () => number) {
  function meterOptions() {
    const { reporter, interactionItem: item, impressionID, muted, ...input } = read();
    const { watchBreakpoints, maxStreamWatchSeconds } = input;
    // No limit is expressed as infinity, so the meter gets a number either way.
    const maxSeconds = maxStreamWatchSeconds ?? Number.POSITIVE_INFINITY;
    return { reporter, item, impressionID, getPosition, isMuted: muted, watchBreakpoints, maxSeconds };
  }
  const meter = createFeedWatchMeter(meterOptions());
  const counter = createWatchTimeCounter({
    now: () => clock().now(),
    frozenThresholdMs: FROZEN_THRESHOLD_MS,
  });
  counter.setOnScreen(true);
  let lastPosition: number | undefined;
  let loopIndex = 0;

  // Closes the counter's play-through and adds its seconds to the meter, which holds the sum for
  // the whole viewing.
  const collect = () => meter.add(counter.endPlayThrough().secondsWatched);

  return {
    setPlaying: counter.setPlaying,
    setPaused: (isPaused: boolean) => (isPaused ? meter.pause() : meter.resume()),
    onMuteChange(): void {
      // Collect first: the seconds so far were watched under the old mute state and must be added
      // before the options change.
      collect();
      meter.update(meterOptions());
    },
    onProgress(position: number): void {
      // Collecting makes the counter forget its position, so a stalled one is filtered here.
      if (position === lastPosition) return;
      lastPosition = position;
      counter.updatePosition(position);
      collect();
      meter.reportIfDue();
    },
    complete(): void {
      // Only the first play-through reports a completion: with three endings, `loopIndex` goes
      // from 0 to 3 and one report is sent.
      if (loopIndex === 0) read().reporter.reportCompletion(read().interactionItem);
      loopIndex++;
    },
    end(): void {
      collect();
      // A viewing without any watched time leaves no exit report.
      if (meter.secondsWatched() > 0) meter.report('EXIT');
    },
    getTotals: () => ({ secondsWatched: meter.secondsWatched(), loopIndex }),
  };
}

/**
 * Reports how a clip is watched. The end of the view ("video_end") is tracked by `CardPlayer`, with what `getWatched`
 * returns.
 */
export function useClipWatchTracking(input: ClipWatchInput) {
  const { isActive, isPlaying, userPaused, muted } = input;
  const latest = useLatestRef(input);
  const positionRef = useRef(0);
  const viewing = useRef<ReturnType<typeof startViewing>>(null);
  const totals = useRef({ secondsWatched: 0, loopIndex: 0 });

  useLayoutEffect(() => {
    if (!isActive) return;
    const started = startViewing(
      () => latest.current,
      () => positionRef.current,
    );
    viewing.current = started;
    // The order matters: `end` collects the last seconds, the totals are then copied, and only
    // then is the ref cleared, after which `getWatched` falls back on the copy.
    return () => {
      started.end();
      totals.current = started.getTotals();
      viewing.current = null;
    };
  }, [isActive, latest]);
  // `isActive` is a dependency so that a new viewing learns of playback that had already started.
  useEffect(() => viewing.current?.setPlaying(isActive && isPlaying), [isActive, isPlaying]);
  useEffect(() => viewing.current?.setPaused(userPaused), [userPaused]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the viewing reads the new value itself
  useEffect(() => viewing.current?.onMuteChange(), [muted]);

  // Created once, so the handlers keep their identity; they must read refs, not the props of the
  // first render.
  const [handlers] = useState(() => ({
    handleProgress({ position }: { position: number }): void {
      positionRef.current = position;
      viewing.current?.onProgress(position);
    },
    handleSeekCompleted({ position }: { position: number }): void {
      // Only the shared position moves here. The counter first hears of the seek with the next
      // progress event.
      positionRef.current = position;
    },
    handleEnded(): void {
      viewing.current?.complete();
      latest.current.onClipEnded();
    },
    /** Returns how much was watched, also once the viewing has ended. */
    getWatched: () => ({
      ...(viewing.current?.getTotals() ?? totals.current),
      playerPosition: positionRef.current,
    }),
  }));
  return { positionRef, ...handlers };
}
