import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useLatestRef } from '#app/platform';
import type { PlayerViewEvents } from '#app/player';
import { type LatencyCustomEvent, useLatencyParent } from '#app/telemetry';
import { useTheatreInteractiveReady } from '#app/theatre-session';

/** What these reports need of the page's latency root. */
export interface LatencyReporter {
  startTimestamp: number;
  reportCustomEvent(event: LatencyCustomEvent): void;
}

const WAIT_GROUP = 'Customer Wait Time';

interface InteractiveGatingOptions {
  /** The channel's data, once it has loaded. */
  channel: object | null | undefined;
  isLive: boolean;
  mark(name: string): void;
  markInteractive(): void;
  latencyRoot: LatencyReporter | null | undefined;
}

/** Reports the theatre as interactive once its chat has rendered and its stream has loaded. */
export function useTheatreInteractiveGating(options: InteractiveGatingOptions) {
  const { channel, isLive, mark, markInteractive, latencyRoot } = options;
  const latch = useTheatreInteractiveReady();
  const [firstPageLoaded, setFirstPageLoaded] = useState(false);
  const [avatarLoaded, setAvatarLoaded] = useState(false);
  const isMetadataReported = useRef(false);

  useEffect(
    () =>
      latch.registerReportInteractive(() => {
        markInteractive();
        setFirstPageLoaded(true);
      }),
    [latch, markInteractive],
  );
  useEffect(() => {
    if (!channel) return;
    mark('stream_metadata_ready');
    latch.markStreamMetadataReady();
  }, [channel, mark, latch]);
  useEffect(() => {
    // Don't wait for the chat of a channel that isn't live.
    if (channel && !isLive) latch.markChatRendered();
  }, [channel, isLive, latch]);
  useEffect(() => {
    if (!latencyRoot || isMetadataReported.current || !channel || !avatarLoaded) return;
    isMetadataReported.current = true;
    latencyRoot.reportCustomEvent({
      key: 'stream-metadata-ready',
      group: WAIT_GROUP,
      label: 'Stream Metadata Ready',
      startTimestamp: latencyRoot.startTimestamp,
    });
  }, [latencyRoot, channel, avatarLoaded]);

  return { firstPageLoaded, avatarLoaded, setAvatarLoaded };
}

/**
 * Time to video: from the page's start to the first playback in it. `isHeldBack` tells that the video waits for something
 * else than the app, such as the viewer's answer or the stream's start. That time says nothing about the app, so there is no
 * report then.
 */
export function useTheatreViewTTV(latencyRoot: LatencyReporter, isHeldBack = false) {
  const latestRoot = useLatestRef(latencyRoot);
  const isOver = useRef(false);
  useEffect(() => {
    if (isHeldBack) isOver.current = true;
  }, [isHeldBack]);
  const notifyPlaybackStarted = useCallback(() => {
    if (isOver.current) return;
    isOver.current = true;
    const { startTimestamp } = latestRoot.current;
    latestRoot.current.reportCustomEvent({
      key: 'theater-view-ttv',
      group: WAIT_GROUP,
      label: 'Time to Video Start',
      startTimestamp,
    });
  }, [latestRoot]);
  return { notifyPlaybackStarted };
}

/** Whether the theatre's page is usable, as its chat and stream have loaded, and what the theatre's parts report to it. */
export function useTheatrePage(
  page: Omit<InteractiveGatingOptions, 'channel' | 'isLive'> & { latencyRoot: LatencyReporter },
  { channel, isLive }: Pick<InteractiveGatingOptions, 'channel' | 'isLive'>,
  isVideoHeldBack: boolean,
) {
  const { firstPageLoaded: isUsable, setAvatarLoaded } = useTheatreInteractiveGating({
    ...page,
    channel,
    isLive,
  });
  const { notifyPlaybackStarted } = useTheatreViewTTV(page.latencyRoot, isVideoHeldBack);
  return {
    page: useMemo(() => ({ isUsable }), [isUsable]),
    reports: useMemo(
      () => ({ onAvatarLoad: () => setAvatarLoaded(true), notifyPlaybackStarted }),
      [setAvatarLoaded, notifyPlaybackStarted],
    ),
  };
}

/** Sends at once, or keeps the last few until there is a page to send them for. */
function usePageReport<T>(
  given: LatencyReporter | null | undefined,
  toEvent: (sample: T) => LatencyCustomEvent,
  keep: (kept: readonly T[], sample: T) => readonly T[],
): (sample: T) => void {
  const parent = useLatencyParent();
  const root = given ?? parent?.root ?? null;
  const latestRoot = useLatestRef(root);
  const kept = useRef<readonly T[]>([]);
  useEffect(() => {
    if (!root) return;
    const samples = kept.current;
    kept.current = [];
    for (const sample of samples) root.reportCustomEvent(toEvent(sample));
  }, [root, toEvent]);
  return useCallback(
    (sample) => {
      if (latestRoot.current) latestRoot.current.reportCustomEvent(toEvent(sample));
      else kept.current = keep(kept.current, sample);
    },
    [latestRoot, toEvent, keep],
  );
}

const PRELOAD_GROUP = 'WarmPreload';
const MAX_KEPT_FAILURES = 16;

type PreloadLatency = PlayerViewEvents['onWarmPreloadLatency'];
type AdoptionFailure = PlayerViewEvents['onWarmPreloadAdoptionFailure'];

const latencyEvent = ({
  adoptedAtFirstPlaying,
  startTimeMs,
  endTimeMs,
}: PreloadLatency): LatencyCustomEvent => ({
  key: `warm-preload-first-playing-${adoptedAtFirstPlaying ? 'post' : 'pre'}-adopt`,
  group: PRELOAD_GROUP,
  label: 'warm preload to first playing',
  startTimestamp: startTimeMs,
  endTimestamp: endTimeMs,
});

const failureEvent = ({ reason, occurredAtMs }: AdoptionFailure): LatencyCustomEvent => ({
  key: 'warm-preload-adoption-failure',
  group: PRELOAD_GROUP,
  label: reason,
  startTimestamp: occurredAtMs,
  endTimestamp: occurredAtMs,
});

const keepLast = <T>(_kept: readonly T[], sample: T): readonly T[] => [sample];
const keepFirst = <T>(kept: readonly T[], sample: T): readonly T[] =>
  kept.length < MAX_KEPT_FAILURES ? [...kept, sample] : kept;

/** Reports how long a preloaded stream took to play. */
export const useWarmPreloadLatencyReporter = (latencyRoot?: LatencyReporter | null) =>
  usePageReport(latencyRoot, latencyEvent, keepLast);

/** Reports why a preload couldn't be adopted. */
export const useWarmPreloadAdoptionFailureReporter = (latencyRoot?: LatencyReporter | null) =>
  usePageReport(latencyRoot, failureEvent, keepFirst);
