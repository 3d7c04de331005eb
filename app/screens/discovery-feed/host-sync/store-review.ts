/*
 * Decides when to ask for a store review and tracks what becomes of the request.
 * `useStoreReviewPrompt` waits for content and for the stored state, then checks the flag and
 * `evaluateStoreReviewEligibility` before it asks the host and records the request.
 * `StoreReviewOutcomeBridge` passes the host's later reports to the same tracking function, so
 * both kinds of event have one shape.
 */
import { useEffect, useLayoutEffect, useRef } from 'react';
import { Platform } from 'react-native';
import { storeReview, storeReviewOutcomes } from '#app/host';
import { type AnalyticsClient, clock, isWithin, useLatestRef, usePlatform, useTrack } from '#app/platform';
import {
  getStoreReviewState,
  markReviewRequested,
  type StoreReviewState,
  storeReviewState,
} from '#app/settings';
import { useStorage } from '#app/storage';

const STORE_REVIEW_PROMPT_FLAG = 'pemmaro_store_review_prompt';
const IOS_MINUTES_THRESHOLD = 15;
const ANDROID_MINUTES_THRESHOLD = 40;
const REVIEW_COOLDOWN_MS = 90 * 24 * 60 * 60 * 1000;

type StoreReviewEligibility =
  | { eligible: true }
  | { eligible: false; reason: 'below_threshold' | 'within_cooldown' | 'requested_this_build' };

/**
 * Any platform other than `ios` gets the Android threshold.
 */
const minutesThresholdFor = (platform: string): number =>
  platform === 'ios' ? IOS_MINUTES_THRESHOLD : ANDROID_MINUTES_THRESHOLD;

/**
 * Takes the time, platform and build as arguments and reads nothing else. The checks run in a
 * fixed order and the first that fails gives the reason, so a viewer below the threshold is never
 * reported as within the cooldown.
 */
export function evaluateStoreReviewEligibility(
  { minutesWatched, lastDismissedAtMs, lastRequestedBuild }: StoreReviewState,
  { platform, appBuild, nowMs }: { platform: string; appBuild?: string | null; nowMs: number },
): StoreReviewEligibility {
  // The threshold itself is enough: on Android 40 minutes pass and 39 don't.
  if (minutesWatched < minutesThresholdFor(platform)) return { eligible: false, reason: 'below_threshold' };
  // Compared with `null`, so that a timestamp of 0 would still count as a date.
  if (lastDismissedAtMs != null && isWithin(REVIEW_COOLDOWN_MS, lastDismissedAtMs, nowMs)) {
    return { eligible: false, reason: 'within_cooldown' };
  }
  // Without a known build this check is skipped, and the cooldown alone limits how often the
  // viewer is asked.
  if (appBuild && appBuild === lastRequestedBuild) return { eligible: false, reason: 'requested_this_build' };
  return { eligible: true };
}

/** The outcomes that no button of the prompt causes. */
const AUTOMATIC_OUTCOMES = new Set(['eligibility_reached', 'requested', 'not_shown', 'impression']);

const trackStoreReviewEvent = (track: AnalyticsClient['track'], outcome: string): void =>
  track('ui_interaction', {
    interaction: AUTOMATIC_OUTCOMES.has(outcome) ? 'auto' : 'tap',
    screen_name: 'home',
    item_name: `store_review_${outcome}`,
    interaction_content: 'pemmaro',
    location: 'home',
  });

/** Asks for a store review when `ready` turns true and the viewer has watched enough; at most once per mount. */
export function useStoreReviewPrompt(ready: boolean): void {
  // Read through a ref, so that a new platform object alone doesn't run the effect again.
  const platform = useLatestRef(usePlatform());
  const { isHydrated } = useStorage(storeReviewState);
  const hasRequested = useRef(false);
  useEffect(() => {
    if (!ready || !isHydrated || hasRequested.current) return;
    const { flags, session, analytics } = platform.current;
    if (!flags?.getBoolean(STORE_REVIEW_PROMPT_FLAG, false)) return;
    const context = { platform: Platform.OS, appBuild: session.appBuild, nowMs: clock().now() };
    // Leaves `hasRequested` false, so the check is repeated when `ready` next turns true. More
    // minutes watched don't trigger it by themselves.
    if (!evaluateStoreReviewEligibility(getStoreReviewState(), context).eligible) return;
    // Set before the host is called, so that a later run of the effect can't ask twice.
    hasRequested.current = true;
    trackStoreReviewEvent(analytics.track, 'eligibility_reached');
    storeReview.requestReview();
    // Gets the same context as the check, so the record and the decision share one time and build.
    markReviewRequested(context);
    trackStoreReviewEvent(analytics.track, 'requested');
  }, [ready, isHydrated, platform]);
}

/** Tracks what the host reports of the review prompt. */
export function StoreReviewOutcomeBridge() {
  const track = useTrack();
  // A layout effect, to be subscribed before the prompt's effect can request a review.
  useLayoutEffect(() => {
    const subscription = storeReviewOutcomes.subscribeOutcomes((outcome) =>
      trackStoreReviewEvent(track, outcome),
    );
    return () => subscription.remove();
  }, [track]);
  return null;
}
