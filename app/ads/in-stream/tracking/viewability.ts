/*
 * Runs a viewability measurement session beside each in-stream ad and signals its impression,
 * quartiles and player changes. Ad states start and finish the session, and quartile cues go to
 * the session object. Pause, mute and size changes come from renders and reach it through a token
 * shared at module level. The funnel's record of ads that were left decides whether an ad may get
 * a session at all.
 */
import { type RefObject, useEffect, useRef } from 'react';
import { joinSubscriptions, useLatestRef } from '#app/platform';
import {
  type AdMediaEvent,
  type AdState,
  type AdStateController,
  type AdViewabilityController,
  adKey,
  adViewability,
  type PlayingAd,
} from '#app/player';
import { withoutMissing } from '#app/telemetry';
import { wasAdLeft } from './funnel';

/**
 * Matches exact upper case only. Another roll type gives undefined here, not the `preroll` that
 * `rollTypeOf` falls back to.
 */
const POSITIONS = new Map<string, 'preroll' | 'midroll' | 'postroll'>([
  ['PREROLL', 'preroll'],
  ['MIDROLL', 'midroll'],
  ['POSTROLL', 'postroll'],
]);

/**
 * The index is the cue's quartile. 0 has no event, so that cue signals nothing.
 */
const QUARTILE_EVENTS = [undefined, 'firstQuartile', 'midpoint', 'thirdQuartile', 'complete'] as const;

/** The token of the playing ad's session. It lives outside the overlay, which a rotation remounts. */
const sessionToken: RefObject<string | null> = { current: null };

export function signalAdUserInteractionClick(): void {
  if (sessionToken.current !== null) adViewability.signalAdUserInteraction(sessionToken.current, 'click');
}

function startSession(ad: PlayingAd) {
  const token = adViewability.startSession(
    withoutMissing({
      adKey: adKey(ad),
      vastAdId: ad.vastAdId,
      isAutoPlay: true,
      position: POSITIONS.get(ad.rollType),
      skipOffsetSec: ad.minSkipDuration,
      verificationResources: ad.verificationResources,
      verificationNotExecutedUrls: ad.verificationNotExecutedUrls,
      adStateOwnerView: true,
    }),
  );
  sessionToken.current = token;
  adViewability.signalImpression(token);
  // Keeps a repeated cue from signalling twice. While it is empty, `start` hasn't been sent
  // either.
  const signalled = new Set<AdMediaEvent>();
  return {
    key: adKey(ad),
    onQuartile(quartile: number, muted: boolean) {
      const event = QUARTILE_EVENTS[quartile];
      if (!event || signalled.has(event)) return;
      // `start` waits for the first quartile with an event, and goes before it with the length the
      // ad had when the session began. A muted player adds volume 0, as the change hook is silent
      // about its first value.
      if (signalled.size === 0) {
        adViewability.signalMediaEvent(token, 'start', ad.remainingSeconds);
        if (muted) adViewability.signalMediaEvent(token, 'volumeChange', 0);
      }
      signalled.add(event);
      adViewability.signalMediaEvent(token, event, undefined);
    },
    finish() {
      // With the token cleared, later clicks and player changes signal nothing until another
      // session starts.
      sessionToken.current = null;
      adViewability.finishSession(token);
    },
  };
}

/** Signals a media event when `value` changes during a session, and nothing at mount. */
function useChangeGatedMediaEvent<T>(
  value: T,
  controller: AdViewabilityController,
  token: RefObject<string | null>,
  toEvent: (value: T) => [AdMediaEvent, number?],
): void {
  const last = useRef(value);
  // There is no dependency list, so this runs after every render, and the comparison is the only
  // gate.
  useEffect(() => {
    if (last.current === value) return;
    // Updated even without a session. A pause between two ads is thus used up, and isn't signalled
    // late to the next one.
    last.current = value;
    if (token.current !== null) controller.signalMediaEvent(token.current, ...toEvent(value));
  });
}

interface PlayerFacts {
  muted: boolean;
  paused: boolean;
  /** Whether the player has its full size, unlike the mini player and picture-in-picture. */
  isFullSize: boolean;
}

/** Runs one viewability session for each in-stream ad. Mount it once a theatre, after `useTheatreAds`. */
export function useAdViewabilitySession(adState: AdStateController, player: PlayerFacts): void {
  const latest = useLatestRef(player);
  useEffect(() => {
    let session: ReturnType<typeof startSession> | undefined;
    function onState(state: AdState): void {
      // Repeated reports of the ad in session end here; going on would finish its session and
      // start another.
      if (state.playing && adKey(state.ad) === session?.key) return;
      session?.finish();
      // A session can't be resumed, and another one would count the ad again.
      session = state.playing && !wasAdLeft(state.ad) ? startSession(state.ad) : undefined;
    }
    const subscription = joinSubscriptions(
      adState.subscribe(onState),
      adState.subscribeCueEvents((cue) => {
        if (cue.kind === 'quartile') session?.onQuartile(cue.quartile, latest.current.muted);
      }),
    );
    // An ad may already be playing at mount, for example after the overlay was mounted again.
    onState(adState.getState());
    return () => {
      subscription.remove();
      session?.finish();
    };
  }, [adState, latest]);

  useChangeGatedMediaEvent(player.paused, adViewability, sessionToken, (paused) => [
    paused ? 'pause' : 'resume',
  ]);
  useChangeGatedMediaEvent(player.muted, adViewability, sessionToken, (muted) => [
    'volumeChange',
    muted ? 0 : 1,
  ]);
  useChangeGatedMediaEvent(player.isFullSize, adViewability, sessionToken, (isFullSize) => [
    'playerStateChange',
    isFullSize ? 1 : 0,
  ]);
}
