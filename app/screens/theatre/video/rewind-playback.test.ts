/*
 * Drives the rewind logic with a real store and a fake player that records its seeks. The helper
 * plays both outside roles: it passes content changes on, and it reports progress as a player
 * would. The gap to live is fixed at 20 seconds and the archive lasts 3600 unless a case says
 * otherwise.
 */
import { expect, it, vi } from 'vitest';
import type { PlayerAPI } from '#app/player';
import { createTheatreStore, INITIAL_VIDEO_LOADING_CONTEXT } from '#app/theatre-session';
import { createRewindPlayback } from './rewind-playback';

function rewinding(offsetSeconds: number) {
  const store = createTheatreStore();
  const seek = vi.fn();
  const playback = createRewindPlayback({
    store,
    getPlayer: () => ({ seek }) as unknown as PlayerAPI,
    getGapSeconds: () => 20,
  });
  const go = (offset: number, vodId = 'archive') => {
    store.getState().setDvrContent({ vodId, offsetSeconds: offset });
    playback.onContentChanged(store.getState().dvrContent);
  };
  const setLive = (isLive: boolean) =>
    store.getState().setVideoLoadingContext({ ...INITIAL_VIDEO_LOADING_CONTEXT, isLive });
  setLive(true);
  playback.onContentChanged(null);
  go(offsetSeconds);
  return {
    theatre: store.getState,
    go,
    setLive,
    playback,
    /** What a bar shows after the player's report. */
    report(position: number, duration = 3600) {
      playback.onProgress({ position, duration });
      return store.getState().playbackPosition;
    },
    // Empties the recorded calls, so each check sees just the seeks since the previous one.
    sought: () => seek.mock.calls.splice(0).flat(),
  };
}

it('createRewindPlayback waits for the archive, and shows the target position meanwhile', () => {
  // An offset of -60 counts from the end: 3600 - 60 = 3540. The first report has duration 0, so
  // the seek has to wait.
  const { report, go, sought } = rewinding(-60);
  expect([report(12, 0), sought()]).toEqual([12, []]);
  expect([report(0), sought()]).toEqual([3540, [3540]]);
  expect(report(3539)).toBe(3539);
  // The archive is there by now.
  go(100);
  expect(sought()).toEqual([100]);
  go(50, 'another');
  expect(sought()).toEqual([]);
});

it('createRewindPlayback skips the seek when the player started at the target', () => {
  const { report, sought } = rewinding(1800);
  expect([report(1797), sought()]).toEqual([1797, []]);
});

it('createRewindPlayback goes back from live though the archive is shorter than the stream’s age', () => {
  // The last allowed place is 3540 - 20 = 3520, so 3580 is cut down to it.
  const { report, sought } = rewinding(3580);
  report(0, 3540);
  expect(sought()).toEqual([3520]);
});

it('createRewindPlayback is live again when a faster playback has caught up', () => {
  const { theatre, report, playback, setLive } = rewinding(3500);
  report(3500);
  theatre().setDvrPlaybackRate(2);
  expect(report(3579)).toBe(3579);
  // At 3599 the viewer is inside the gap, but an ended broadcast has no live to return to.
  setLive(false);
  expect(report(3599)).toBe(3599);
  setLive(true);
  // 21 seconds behind is outside the gap again, and 19 is inside, which ends the rewind.
  report(3579);
  report(3581);
  expect(theatre().dvrContent).toBeNull();
  playback.onContentChanged(null);
  expect(theatre()).toMatchObject({ playbackDuration: 0, dvrPlaybackRate: 1 });
});
