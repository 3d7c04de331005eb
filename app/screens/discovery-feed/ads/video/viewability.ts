/*
 * Turns playback reports of a feed's video ads into sessions and media events on an ad viewability
 * controller. A session opens in `start`, and later calls find it in a shared map by the key
 * derived from the ad. The order matters: progress has no effect until `signalImpression` has run,
 * and pause and resume are dropped until progress has sent 'start'. Finishing removes the session,
 * so further calls for that ad do nothing until it is started again.
 */
import {
  type AdMediaEvent,
  type AdViewabilityController,
  adViewability,
  type OmsdkVerificationResource,
} from '#app/player';
import { withoutMissing } from '#app/telemetry';
import { FEED_AD_QUARTILES, trackingEventOfQuartile } from './quartiles';

export interface FeedAdViewabilityAd {
  adPlacementId: string;
  vastAdId?: string;
  numberOfAds?: number;
  /** The ad's position in its pod, starting at 1. */
  adPosition: number;
  verificationResources?: OmsdkVerificationResource[];
  verificationNotExecutedUrls?: string[];
  /** The ad's duration in seconds. */
  duration: number;
}

interface FeedAdViewabilitySession {
  token: string;
  impressed: boolean;
  fired: Set<AdMediaEvent>;
  lastVolume: number;
}

interface Progress {
  currentTime: number;
  duration: number;
  volume?: number;
}

type Controller = AdViewabilityController & { readonly isStub?: boolean };

const podKey = (position: number) => `pod-${position}`;

export const isPodAd = (ad?: FeedAdViewabilityAd): boolean => (ad?.numberOfAds ?? 1) > 1;

/**
 * Ads outside a pod share the key 'single', so one must be finished before the next can get a
 * session of its own. In a pod, the ad at position 2 gets 'pod-2'.
 */
export const getAdKey = (ad?: FeedAdViewabilityAd): string =>
  ad && isPodAd(ad) ? podKey(ad.adPosition) : 'single';

/** Keeps one viewability session for each ad of a slot, and turns progress into its media events. */
export class FeedAdOMSDKManager {
  private readonly sessions = new Map<string, FeedAdViewabilitySession>();
  private readonly controller: Controller;

  constructor(controller: Controller = adViewability) {
    this.controller = controller;
  }

  get isStub(): boolean {
    return this.controller.isStub === true;
  }

  /** Opens the ad's session unless it has one, and returns the ad's key. */
  start(ad: FeedAdViewabilityAd, adViewTag?: number): string {
    const key = getAdKey(ad);
    if (this.sessions.has(key)) return key;
    // Starting position 3 ends 'pod-2' if it is still open. Position 1 looks up 'pod-0', finds
    // nothing and goes on.
    if (isPodAd(ad)) this.finishKey(podKey(ad.adPosition - 1));
    const { adPlacementId, vastAdId, verificationResources, verificationNotExecutedUrls } = ad;
    const token = this.controller.startSession({
      adKey: adPlacementId,
      isAutoPlay: true,
      ...withoutMissing({ vastAdId, verificationResources, verificationNotExecutedUrls, adViewTag }),
    });
    // Because `lastVolume` begins at 1, a first report at full volume sends nothing, while a muted
    // start at 0 sends a `volumeChange`.
    this.sessions.set(key, { token, impressed: false, fired: new Set(), lastVolume: 1 });
    return key;
  }

  signalImpression(ad: FeedAdViewabilityAd): void {
    const session = this.sessions.get(getAdKey(ad));
    if (!session || session.impressed) return;
    session.impressed = true;
    this.controller.signalImpression(session.token);
  }

  onProgress(ad: FeedAdViewabilityAd, { currentTime, duration, volume }: Progress): void {
    const session = this.sessions.get(getAdKey(ad));
    if (!session?.impressed || duration <= 0) return;
    const ratio = currentTime / duration;
    if (ratio >= 0) this.emitOnce(session, 'start', duration);
    if (volume !== undefined) this.emitVolume(session, volume);
    // A report that skips ahead also sends the quartiles it passed. At 15 of 30 seconds the ratio
    // is 0.5, so each quartile with a `pct` up to 0.5 goes out now, unless `fired` already holds
    // it.
    for (const { pct, quartile } of FEED_AD_QUARTILES) {
      if (ratio >= pct) this.emitOnce(session, trackingEventOfQuartile(quartile));
    }
    if (ratio >= 1) this.emitOnce(session, 'complete');
  }

  onPause(ad: FeedAdViewabilityAd): void {
    this.emitIfStarted(ad, 'pause');
  }

  onResume(ad: FeedAdViewabilityAd): void {
    this.emitIfStarted(ad, 'resume');
  }

  finish(ad: FeedAdViewabilityAd): void {
    this.finishKey(getAdKey(ad));
  }

  finishAll(): void {
    for (const key of [...this.sessions.keys()]) this.finishKey(key);
  }

  private finishKey(key: string): void {
    const session = this.sessions.get(key);
    if (!session) return;
    // The entry goes before the controller is told, so a repeated finish finds no session and
    // can't end the same token twice.
    this.sessions.delete(key);
    this.controller.finishSession(session.token);
  }

  private emitOnce(session: FeedAdViewabilitySession, event: AdMediaEvent, value?: number): void {
    if (session.fired.has(event)) return;
    session.fired.add(event);
    this.controller.signalMediaEvent(session.token, event, value);
  }

  private emitVolume(session: FeedAdViewabilitySession, volume: number): void {
    if (volume === session.lastVolume) return;
    session.lastVolume = volume;
    this.controller.signalMediaEvent(session.token, 'volumeChange', volume);
  }

  /**
   * Bypasses `emitOnce`, since a viewer's ad may pause and resume many times in one session.
   */
  private emitIfStarted(ad: FeedAdViewabilityAd, event: AdMediaEvent): void {
    const session = this.sessions.get(getAdKey(ad));
    if (session?.fired.has('start')) this.controller.signalMediaEvent(session.token, event, undefined);
  }
}
