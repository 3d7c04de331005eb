/*
 * Runs one video ad: it builds the props for the host's view and turns that view's callbacks into
 * playback state, store updates and measurement. Progress goes into a record that outlives the
 * component, where useFeedAdManager samples it, and useIsAdvancing tells playing from buffering.
 * The record, the start position and the finished flag are read once per mount, so another ad
 * needs a new mount.
 */
import { useEffect, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';
import { useTrack } from '#app/platform';
import { isVideoAdViewAvailable, type VexoraVideoAdViewProps } from '#app/player';
import { nativeTagOf } from '#app/telemetry';
import type { VideoAdBid } from '../model';
import { type FeedAdSlot, useFeedAdStoreApi } from '../slots';
import { playbackRecordOf } from './playback-record';
import { useFeedAdManager } from './use-feed-ad-manager';
import { useIsAdvancing } from './use-is-advancing';

interface VideoAdInput {
  slot: FeedAdSlot;
  bid: VideoAdBid;
  shouldPlay: boolean;
  muted: boolean;
}

/** Joins the host's ad view to the slot and its measurement. `viewProps` is undefined if the ad can't play. */
export function useVideoAd({ slot, bid, shouldPlay, muted }: VideoAdInput) {
  const { adPlacementId: id, adSessionId } = slot;
  const store = useFeedAdStoreApi();
  const track = useTrack();
  const frameRef = useRef<HostInstance>(null);
  const [record] = useState(() => playbackRecordOf(slot, bid.creativeId));
  // Frozen at mount, so that the prop stays the same while `record.position` moves on.
  const [startSeconds] = useState(record.position);
  const [isLoaded, setLoaded] = useState(false);
  const [hasEnded, setEnded] = useState(record.hasEnded);
  // Both flags are needed. An ad that ended during a pause and was unmounted before its completion
  // was sent has only the first, and is still measured after a remount.
  const [wasFinished] = useState(record.hasEnded && record.funnel.isCompleted);
  const active = shouldPlay && !hasEnded;
  // Leaves out `hasEnded`, unlike `active`. The view stops at the end, but measurement has to stay
  // on for the effect below to report the completion.
  const isMeasured = shouldPlay && isLoaded && !wasFinished;
  const [isAdvancing, onAdvance] = useIsAdvancing(active);

  const mediaUrl = isVideoAdViewAvailable() ? bid.mp4Url : undefined;
  useEffect(() => {
    if (!mediaUrl) store.getState().removeSlot(id, 'Video ad has no playable media');
  }, [mediaUrl, store, id]);

  const currentSlot = () => store.getState().slots.get(id);
  const { handleProgressTick } = useFeedAdManager({
    slot,
    bid,
    record,
    muted,
    track,
    active: isMeasured,
    getAdViewTag: () => (frameRef.current && nativeTagOf(frameRef.current)) ?? undefined,
    isImpressionDue() {
      // Read before markImpressed, which would otherwise make the answer false at the first
      // impression too.
      const isDue = !currentSlot()?.impressed;
      store.getState().markImpressed(id);
      return isDue;
    },
    isCompleted: () => currentSlot()?.playbackCompleted === true,
    onComplete: () => store.getState().markPlaybackCompleted(id),
  });

  // The duration is rounded, so the position may never reach it. An end during a pause is reported on resume.
  useEffect(() => {
    // Passes the full duration as the position. For a 7.6 s file rounded to 8 the tick says 8 of
    // 8, which completes the ad. The manager's effect is declared earlier, so on a resume the
    // session resumes before this tick.
    if (hasEnded && isMeasured) handleProgressTick(bid.durationSeconds, undefined, true);
  }, [hasEnded, isMeasured, bid.durationSeconds, handleProgressTick]);

  const viewProps: VexoraVideoAdViewProps | undefined = mediaUrl
    ? {
        vastXml: bid.vastXml,
        mediaUrl,
        startSeconds,
        active,
        muted,
        adSessionId,
        // A missing duration counts as 0, and NaN or an infinite one is passed on as undefined.
        onLoaded({ duration = 0 }) {
          setLoaded(true);
          store
            .getState()
            .markCreativeReady(id, Number.isFinite(duration) ? Math.round(duration) : undefined);
        },
        onProgress({ currentTime }) {
          // Progress before the load is dropped. A repeated position must not reach onAdvance, or
          // a stalled video would seem to be playing.
          if (!isLoaded || currentTime === record.position) return;
          record.position = currentTime;
          onAdvance();
        },
        onComplete() {
          // The record keeps the end for a later mount, and the state renders it in this one.
          record.hasEnded = true;
          setEnded(true);
        },
        onError: ({ message }) => store.getState().removeSlot(id, message || 'Video ad failed to load'),
      }
    : undefined;

  return { viewProps, frameRef, record, isAdvancing, isBuffering: active && !isAdvancing, hasEnded };
}
