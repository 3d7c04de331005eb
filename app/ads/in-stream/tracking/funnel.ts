/*
 * Follows one in-stream ad at a time from start to end, and reports its steps to analytics,
 * recorded events, beacons and surveys. Ad states open and close a run, cues add quartiles to it,
 * and the playing flag drives its creative view timer. The hook keeps one funnel per mount and
 * feeds it the newest options through a ref. Runs that are put aside go into a map shared by all
 * mounts, from which a later mount takes them up again.
 */
import { useEffect, useState } from 'react';
import { isAppStateForeground } from '#app/host';
import { type AnalyticsClient, joinSubscriptions, lifecycle, useLatestRef } from '#app/platform';
import { type AdCueEvent, type AdState, type AdStateController, adKey, type PlayingAd } from '#app/player';
import { fireAdBeacons } from '../../requests';
import type { TheatreAdChannelContext } from './channel-context';
import { createPlayTimer, type PlayTimer } from './play-timer';
import {
  type AdEventContext,
  buildImpressionProps,
  buildLoudnessProps,
  buildPodCompleteProps,
  buildQuartileProps,
  buildRecordPayload,
  buildSkippedProps,
  isAudioAd,
  rollTypeOf,
} from './properties';

const CREATIVE_VIEW_DELAY_MS = 2000;

/** What the service is told of an ad. */
export interface AdEvent {
  eventName: string;
  eventPayload: string;
  radToken: string;
}

export interface AdFunnelOptions {
  adState: AdStateController;
  track: AnalyticsClient['track'];
  muted: boolean;
  isPlaying: boolean;
  recordAdEvent(event: AdEvent): void;
  trackSprig?(event: string, properties: Record<string, number | undefined>): void;
  getPlaySessionId(): string | undefined;
  getChannelContext(): TheatreAdChannelContext | undefined;
}

/** One ad's progress through the funnel. */
interface AdRun {
  ad: PlayingAd;
  /** `remainingSeconds` when the ad was first seen. */
  duration: number | undefined;
  quartiles: Set<number>;
  creativeView: PlayTimer;
  hasCompanionView: boolean;
}

/**
 * Bounds the map over a long app session. An ad pushed out of it counts as new if the viewer
 * returns to it.
 */
const MAX_LEFT_ADS = 20;

/**
 * The ads that the viewer left while they played, by key, until they end. They outlive the theatre: an ad that the viewer
 * comes back to goes on, and doesn't count again.
 */
const leftAds = new Map<string, AdRun>();

/** Whether the viewer left this ad while it played. True until it ends, also once they are back. */
export const wasAdLeft = (ad: PlayingAd): boolean => leftAds.has(adKey(ad));

const podProps = (ad: PlayingAd) => ({
  ad_pod_duration: ad.podFilledDuration,
  num_ads_in_pod: ad.numberOfAds,
});

/**
 * `options` is a function, so each report reads the mute state, session id and channel of its own
 * moment, not those at mount.
 */
function createAdFunnel(options: () => AdFunnelOptions) {
  let current: AdRun | undefined;
  let wasPlaying = options().isPlaying;

  function contextOf(ad: PlayingAd): AdEventContext {
    const { muted, getPlaySessionId, getChannelContext } = options();
    return { ad, muted, playSessionId: getPlaySessionId(), channel: getChannelContext() ?? {} };
  }

  function record(occasion: 'impression' | 'quartile_complete' | 'pod_complete', ad: PlayingAd, extra = {}) {
    // An ad without a `radToken` still gets its analytics and beacons, but no recorded event.
    if (!ad.radToken) return;
    const eventName = `${isAudioAd(ad) ? 'audio' : 'video'}_ad_${occasion}`;
    const eventPayload = JSON.stringify({ ...buildRecordPayload(contextOf(ad)), ...extra });
    options().recordAdEvent({ eventName, eventPayload, radToken: ad.radToken });
  }

  function start(ad: PlayingAd): AdRun {
    const { track, trackSprig } = options();
    track('ad_client_impression', buildImpressionProps(contextOf(ad)));
    track('ad_loudness_normalization', buildLoudnessProps(contextOf(ad)));
    fireAdBeacons(ad.trackingStartUrls);
    if (ad.adPosition === 1) trackSprig?.('ad_pod_start', podProps(ad));
    trackSprig?.(`${rollTypeOf(ad)}_ad_start`, { ...podProps(ad), current_ad_duration: ad.remainingSeconds });
    return {
      ad,
      duration: ad.remainingSeconds,
      quartiles: new Set(),
      creativeView: createPlayTimer(CREATIVE_VIEW_DELAY_MS, () => fireAdBeacons(ad.creativeViewTrackingUrls)),
      hasCompanionView: false,
    };
  }

  function countViews(run: AdRun): void {
    // `run` does nothing while the timer runs or once it is done, so a repeated call doesn't
    // restart the 2000 ms.
    run.creativeView.run();
    // A companion view held back in the background is tried again at the next resume, as the flag
    // is set only below.
    if (run.hasCompanionView || !isAppStateForeground(lifecycle().getState())) return;
    run.hasCompanionView = true;
    fireAdBeacons(run.ad.companionCreativeViewTrackingUrls);
  }

  function end({ ad, duration, quartiles, creativeView }: AdRun, endsPod: boolean): void {
    const { track, trackSprig } = options();
    creativeView.pause();
    leftAds.delete(adKey(ad));
    // A skip is inferred: the pod stops at an ad with a skip duration before quartile 4 was
    // reached. The elapsed time is that of the highest quartile, so 1 and 2 of a 30 second ad give
    // 2 / 4 * 30 = 15. The 0 in `Math.max` covers an ad without quartiles, which would otherwise
    // yield -Infinity.
    if (endsPod && ad.minSkipDuration !== undefined && !quartiles.has(4)) {
      const seconds = duration ?? 0;
      track(
        'ad_skipped',
        buildSkippedProps(contextOf(ad), (Math.max(0, ...quartiles) / 4) * seconds, seconds),
      );
    }
    fireAdBeacons(ad.trackingCompleteUrls);
    trackSprig?.(`${rollTypeOf(ad)}_ad_end`, { ...podProps(ad), current_ad_duration: duration });
    if (!endsPod) return;
    track('ad_pod_complete', buildPodCompleteProps(contextOf(ad)));
    record('pod_complete', ad);
    trackSprig?.('ad_pod_end', podProps(ad));
  }

  /** Puts the current ad aside without reporting an end. */
  function abandon(): void {
    if (!current) return;
    current.creativeView.pause();
    leftAds.set(adKey(current.ad), current);
    // A `Map` lists its keys in insertion order, so the first is the oldest.
    const [oldest = ''] = leftAds.keys();
    if (leftAds.size > MAX_LEFT_ADS) leftAds.delete(oldest);
    current = undefined;
  }

  function onState(state: AdState): void {
    const next = state.playing ? state.ad : undefined;
    // The same ad reported again replaces only the ad object. `duration` keeps the first
    // `remainingSeconds`: 30, even when a later report says 20.
    if (current && next && adKey(current.ad) === adKey(next)) {
      current.ad = next;
      return;
    }
    // Without a next ad the pod is over. After `abandon` there is no current run, so the empty
    // state that follows reports nothing.
    if (current) end(current, !next);
    current = undefined;
    if (!next) return;
    current = leftAds.get(adKey(next)) ?? start(next);
    if (options().isPlaying) countViews(current);
  }

  function onCue(cue: AdCueEvent): void {
    if (cue.kind === 'abandoned') abandon();
    if (cue.kind !== 'quartile' || !current || current.quartiles.has(cue.quartile)) return;
    const { quartile } = cue;
    current.quartiles.add(quartile);
    // Quartile 0 is recorded as the impression; `start` has already tracked the client's own
    // impression by then.
    if (quartile === 0) {
      record('impression', current.ad);
      return;
    }
    options().track('ad_client_quartile', buildQuartileProps(contextOf(current.ad), quartile));
    record('quartile_complete', current.ad, { quartile });
  }

  function setPlaying(isPlaying: boolean): void {
    // The effect also runs at mount, with the value `wasPlaying` began with, so mounting alone
    // fires no resume beacon.
    if (isPlaying === wasPlaying) return;
    wasPlaying = isPlaying;
    if (!current) return;
    if (isPlaying) countViews(current);
    else current.creativeView.pause();
    fireAdBeacons(isPlaying ? current.ad.resumeTrackingUrls : current.ad.pauseTrackingUrls);
  }

  return { onState, onCue, setPlaying, abandon };
}

/** Turns the states and cues of in-stream ads into analytics, mutations, beacons and survey events. */
export function useTheatreAdKavelFunnel(options: AdFunnelOptions): void {
  const { adState, isPlaying } = options;
  const latest = useLatestRef(options);
  const [funnel] = useState(() => createAdFunnel(() => latest.current));
  useEffect(() => {
    const subscription = joinSubscriptions(
      adState.subscribe(funnel.onState),
      adState.subscribeCueEvents(funnel.onCue),
    );
    // Picks up an ad that was playing before the subscription. If it was reported already, the key
    // check in `onState` ignores it.
    funnel.onState(adState.getState());
    return () => {
      subscription.remove();
      funnel.abandon();
    };
  }, [adState, funnel]);
  useEffect(() => funnel.setPlaying(isPlaying), [funnel, isPlaying]);
}
