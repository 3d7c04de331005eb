/*
 * Measures one ad's playback. While the ad is active, a timer samples the position in the shared
 * record and passes each new one to handleProgressTick, which moves the phase from awaiting the
 * impression to impressed to ended and reports to viewability and the funnel. The caller also gets
 * handleProgressTick, to report an end that sampling can't see. Callbacks read the latest input
 * through a ref, so a new bid object or mute state doesn't restart the timer.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { clock, useLatestRef } from '#app/platform';
import { AD_POSITION, type FunnelInput, useFeedAdKavelFunnel } from './funnel';
import type { PlaybackRecord } from './playback-record';
import { FeedAdOMSDKManager, type FeedAdViewabilityAd } from './viewability';

export const IMPRESSION_MIN_PLAYBACK_SECONDS = 0.25;
/**
 * Sampling is faster until the impression, so that it is noticed soon after 0.25 s of playback.
 * Afterwards one sample a second is enough.
 */
export const PROGRESS_INTERVAL_AWAITING_IMPRESSION_MS = 250;
export const PROGRESS_INTERVAL_MS = 1000;

export interface FeedAdManagerInput extends Omit<FunnelInput, 'progress'> {
  record: PlaybackRecord;
  /** Whether the ad is playing. */
  active: boolean;
  getAdViewTag?(): number | undefined;
  /** Called once, at the impression: returns whether analytics has yet to count it. */
  isImpressionDue(): boolean;
  isCompleted?(): boolean;
  onComplete?(): void;
}

const viewabilityAdOf = ({ slot, bid }: FeedAdManagerInput): FeedAdViewabilityAd => ({
  adPlacementId: slot.adPlacementId,
  vastAdId: bid.dsaVast?.adElementId ?? bid.adId,
  numberOfAds: bid.numberOfAds,
  adPosition: AD_POSITION,
  verificationResources: bid.verificationResources,
  verificationNotExecutedUrls: bid.verificationNotExecutedUrls,
  duration: bid.durationSeconds,
});

/**
 * Samples `record.position` while the ad plays, and reports it to viewability and analytics.
 * Serves one ad: give the calling component a key.
 */
export function useFeedAdManager(input: FeedAdManagerInput) {
  const { active, record } = input;
  const latest = useLatestRef(input);
  const funnel = useFeedAdKavelFunnel({ ...input, progress: record.funnel });
  const [viewability] = useState(() => new FeedAdOMSDKManager());
  const phase = useRef<'awaiting-impression' | 'impressed' | 'ended'>('awaiting-impression');

  // The phase covers this mount, and `isCompleted` covers a completion that the caller already
  // knows of, such as one from an earlier mount.
  const isOver = useCallback(
    () => phase.current === 'ended' || latest.current.isCompleted?.() === true,
    [latest],
  );

  const handleProgressTick = useCallback(
    (currentTime: number, tickDuration?: number, impressionCheck = false) => {
      const { active: isActive, muted, isImpressionDue, onComplete } = latest.current;
      if (!isActive || isOver()) return;
      const ad = viewabilityAdOf(latest.current);
      if (impressionCheck && phase.current === 'awaiting-impression') {
        // Returns before any report, so neither viewability progress nor funnel events can come
        // ahead of the impression. A sample at 0.2 s stops here, and one at 0.25 s goes on.
        if (currentTime < IMPRESSION_MIN_PLAYBACK_SECONDS) return;
        // Viewability gets its impression signal in each mount that reaches this point, while the
        // analytics pair is sent only if the caller says it is still due.
        const isDue = isImpressionDue();
        phase.current = 'impressed';
        viewability.signalImpression(ad);
        if (isDue) funnel.fireImpressionPair();
      }
      const duration = tickDuration ?? ad.duration;
      viewability.onProgress(ad, { currentTime, duration, volume: muted ? 0 : 1 });
      funnel.reportProgressEvents(currentTime, duration);
      // The final progress is reported above before the session is finished. The `ended` phase
      // then blocks later ticks and stops the sampling.
      if (duration > 0 && currentTime >= duration) {
        phase.current = 'ended';
        viewability.finish(ad);
        onComplete?.();
      }
    },
    [latest, isOver, viewability, funnel],
  );

  // Declared first, so that unmounting finishes the session without a pause before it.
  useEffect(() => () => viewability.finishAll(), [viewability]);

  useEffect(() => {
    if (!active || isOver()) return;
    const ad = viewabilityAdOf(latest.current);
    viewability.start(ad, latest.current.getAdViewTag?.());
    viewability.onResume(ad);

    // Starting from the recorded position means that a resumed ad reports nothing until it moves
    // on.
    let sampled = record.position;
    const scheduleSample = () =>
      clock().setTimeout(
        sample,
        phase.current === 'awaiting-impression'
          ? PROGRESS_INTERVAL_AWAITING_IMPRESSION_MS
          : PROGRESS_INTERVAL_MS,
      );
    // Each sample schedules the next, so the shorter interval gives way to the longer one as soon
    // as the phase changes.
    function sample(): void {
      // A stalled video has nothing to report.
      if (record.position !== sampled) handleProgressTick(record.position, undefined, true);
      sampled = record.position;
      if (!isOver()) timer = scheduleSample();
    }
    let timer = scheduleSample();
    return () => {
      clock().clearTimeout(timer);
      viewability.onPause(ad);
    };
  }, [active, record, latest, isOver, viewability, handleProgressTick]);

  return { handleProgressTick };
}
