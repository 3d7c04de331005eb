/*
 * Drives useVideoAd with a real slot store, a stubbed host view and fake timers. `mountAd` fills
 * one slot and returns controls that call the view's callbacks as the host would. The tests then
 * compare three records of what happened: requested tracking URLs, viewability signals and
 * analytics events. Time must be advanced after a progress callback, because the hook samples the
 * position on a timer.
 */
import { act, render } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { registerHostView } from '#app/host';
import { newGuid } from '#app/platform';
import { adViewability } from '#app/player';
import { createTestPlatform, TestProviders } from '#test/kit';
import type { VideoAdBid } from '../model';
import { type FeedAdStore, FeedAdStoreProvider, useFeedAdSlot, useFeedAdStoreApi } from '../slots';
import { useVideoAd } from './use-video-ad';

/**
 * In playback order, and each name is also the path of its tracking URL, so the list doubles as
 * the expected sequence of requests.
 */
const EVENTS = ['start', 'firstQuartile', 'midpoint', 'thirdQuartile', 'complete'];

const BID: VideoAdBid = {
  vastXml: '<VAST/>',
  mp4Url: 'https://ads.example/ad.mp4',
  durationSeconds: 30,
  numberOfAds: 1,
  adId: 'line',
  impressionUrls: ['https://ads.example/impression'],
  trackingEvents: Object.fromEntries(EVENTS.map((event) => [event, [`https://ads.example/${event}`]])),
};

beforeEach(() => {
  vi.useFakeTimers();
  registerHostView('VexoraVideoAdView', () => null);
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

function mountAd(bid = BID) {
  const beacons: string[] = [];
  const signals: string[] = [];
  vi.stubGlobal('fetch', async (url: string) => beacons.push(new URL(url).pathname.slice(1)));
  vi.spyOn(adViewability, 'signalImpression').mockImplementation(() => signals.push('impression'));
  vi.spyOn(adViewability, 'signalMediaEvent').mockImplementation((_token, event) => signals.push(event));
  vi.spyOn(adViewability, 'finishSession').mockImplementation(() => signals.push('finish'));
  const { platform, events } = createTestPlatform();
  // Made once per mounted ad and reused by each refill. It is part of the playback record's key,
  // so a refill with the same creative finds the old position, and another `mountAd` starts fresh.
  const adSessionID = newGuid();
  let store: FeedAdStore;
  let ad: ReturnType<typeof useVideoAd>;

  function Ad(props: Omit<Parameters<typeof useVideoAd>[0], 'muted'>) {
    ad = useVideoAd({ ...props, muted: true });
    return null;
  }
  function Row({ shouldPlay }: { shouldPlay: boolean }) {
    store = useFeedAdStoreApi();
    const slot = useFeedAdSlot('slot');
    return (
      slot?.type === 'AdFilled' && <Ad slot={slot} bid={slot.bid as VideoAdBid} shouldPlay={shouldPlay} />
    );
  }
  const tree = (shouldPlay: boolean) => (
    <TestProviders platform={platform}>
      <FeedAdStoreProvider>
        <Row shouldPlay={shouldPlay} />
      </FeedAdStoreProvider>
    </TestProviders>
  );
  const { rerender } = render(tree(true));

  /** Starts the store over, as a change of tab does, and fills the same slot. */
  function refill(creativeId?: string) {
    // The empty store makes Row render nothing, which unmounts Ad. Filling the slot in a separate
    // `act` then mounts a new one.
    act(() => store.getState().reset());
    act(() => {
      store.getState().detectSlots([{ id: 'slot', adSessionID, adType: 'MID_FEED' }]);
      store.getState().markFilled('slot', { ...bid, creativeId }, 'MID_FEED_VIDEO');
    });
    // The hook rounds 7.6 to 8 for the store, and the events below expect 8 instead of the bid's
    // 30. Without media there are no `viewProps`, and the call is skipped.
    act(() => ad.viewProps?.onLoaded?.({ duration: 7.6 }));
  }
  refill();

  return {
    beacons,
    signals,
    refill,
    // A function, because each render replaces `ad` and a plain value would go stale.
    ad: () => ad,
    slot: () => store.getState().slots.get('slot'),
    sent: (name: string) => events.filter(({ event }) => event === name).map(({ properties }) => properties),
    setPlaying: (shouldPlay: boolean) => rerender(tree(shouldPlay)),
    end: () => act(() => ad.viewProps?.onComplete?.()),
    // Reports a position, then lets the sampling timer run. The default wait of 1000 ms fits the
    // interval after the impression, and 250 ms the one before it.
    playTo(currentTime: number, waitMs = 1000) {
      act(() => ad.viewProps?.onProgress?.({ currentTime }));
      act(() => vi.advanceTimersByTime(waitMs));
    },
  };
}

it('useVideoAd counts the impression at 0.25 s, and completes a video shorter than its rounded duration', () => {
  const { playTo, end, beacons, signals, sent, slot } = mountAd();
  playTo(0.2, 250);
  expect([beacons, signals, sent('ad_impression')]).toEqual([[], [], []]);
  playTo(0.25, 250);
  expect(sent('ad_impression')).toMatchObject([{ duration: 8, player_mute: true, ad_placement: 'MID-FEED' }]);
  expect(sent('ad_impression')[0]).not.toHaveProperty('creative_id');
  expect(sent('ad_client_impression')).toMatchObject([{ creative_id: '', sdk: 'QOLN' }]);
  // 7.6 of 8 is 0.95: past the third quartile but short of completion, which therefore has to come
  // from `end`.
  playTo(7.6);
  expect(slot()?.playbackCompleted).toBeUndefined();
  end();
  // Progress after the end must add nothing to the lists below.
  playTo(9);
  expect(beacons).toEqual(['impression', ...EVENTS]);
  expect(signals).toEqual(['impression', 'start', 'volumeChange', ...EVENTS.slice(1), 'finish']);
  expect(sent('ad_quartile')).toMatchObject([1, 2, 3, 4].map((quartile) => ({ quartile })));
  expect(sent('ad_pod_complete')).toMatchObject([{ game_id: 0, break_length: 8 }]);
  expect(slot()).toMatchObject({ impressed: true, playbackCompleted: true });
});

it('useVideoAd resumes after a remount and reports nothing twice, also once it has ended', () => {
  const { playTo, end, refill, beacons, signals, sent, ad } = mountAd();
  playTo(4.5);
  refill();
  // The new mount starts where the old one stopped, since the record outlives the component.
  expect(ad().viewProps?.startSeconds).toBe(4.5);
  playTo(6.5);
  end();
  // Clears the signals of the first two mounts, so that the check below sees the third alone.
  signals.length = 0;
  refill();
  playTo(7.6);
  // The ad had ended and its completion was sent, so the third mount neither plays nor measures.
  expect(ad().viewProps?.active).toBe(false);
  expect(signals).toEqual([]);
  expect(beacons).toEqual(['impression', ...EVENTS]);
  expect(sent('ad_impression')).toHaveLength(1);
});

it('useVideoAd reports all of another ad that fills the same slot', () => {
  const { playTo, end, refill, ad, sent } = mountAd();
  playTo(7.6);
  end();
  // Another creative gives another record key, although the slot and the session are the same.
  refill('another');
  expect(ad().viewProps?.startSeconds).toBe(0);
  playTo(7.6);
  end();
  // Two ads with one impression, four quartiles and one completed pod each.
  expect(['ad_impression', 'ad_quartile', 'ad_pod_complete'].map((name) => sent(name).length)).toEqual([
    2, 8, 2,
  ]);
});

it('useVideoAd reports nothing while stalled or paused, and an end during a pause on resume', () => {
  const { playTo, end, setPlaying, beacons, signals, sent, ad } = mountAd();
  playTo(1);
  expect(ad().isAdvancing).toBe(true);
  // Repeating position 1 is no advance, so after 1500 ms without a new one the video counts as
  // stalled.
  playTo(1, 5000);
  expect(ad().isBuffering).toBe(true);
  setPlaying(false);
  playTo(7.6);
  end();
  // The one report is from position 1. The stall gave no new position, and the pause had cleared
  // the timer before 7.6 arrived.
  expect(sent('video_ad_time_elapsed')).toHaveLength(1);
  setPlaying(true);
  // The first three signals are the impression, the start and the volume. The end reached during
  // the pause is reported after the resume, so `complete` is the last URL requested.
  expect(signals.slice(3, 5)).toEqual(['pause', 'resume']);
  expect(beacons.at(-1)).toBe('complete');
});

it('useVideoAd drops a slot without media, or whose file fails', () => {
  expect(mountAd({ ...BID, mp4Url: undefined }).slot()?.type).toBe('NoAdReturned');
  const { ad, slot } = mountAd();
  // The error has no message, so the hook passes its own fallback text as the reason.
  act(() => ad().viewProps?.onError?.({}));
  expect(slot()?.type).toBe('NoAdReturned');
});
