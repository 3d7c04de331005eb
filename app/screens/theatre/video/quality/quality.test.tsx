/*
 * Checks the quality code from the pure list builder up to the mounted services. The hooks run
 * against a fake player that only records its calls, so most expectations on them are exact call
 * sequences, in which a missing, repeated or misplaced command fails. Storage, the lifecycle and
 * the host's background audio are driven by hand where a test depends on them.
 */
import { act, render, renderHook } from '@testing-library/react';
import { useEffect } from 'react';
import { createIntl } from 'react-intl';
import { beforeEach, expect, it, vi } from 'vitest';
import { HOST_EVENTS } from '#app/host';
import { createManualLifecycle, lifecycle } from '#app/platform';
import type { PlayerAPI, PlayerQualities } from '#app/player';
import { preferredVideoQuality } from '#app/settings';
import { getStorageValue, setStorageValue } from '#app/storage';
import { TheatreStoreProvider, useTheatreSelector } from '#app/theatre-session';
import { installFakeHost } from '#test/kit';
import { type PickedQualityRef, useBackgroundAudioRendition } from './audio-rendition';
import { isSourceCastableToReceiver } from './names';
import { buildQualityOptions } from './options';
import { usePreferredVideoQuality } from './preferred-quality';
import { QualityServices } from './services';
import { withSpoofedUnavailableQualities } from './unavailable';

const intl = createIntl({ locale: 'en' });

/**
 * Deliberately out of order, with two frame rates at 720 lines and an audio-only rendition, so
 * that sorting and filtering both have work to do.
 */
const SERVED: PlayerQualities = {
  names: ['1080p60 (source)', '480p', '720p30', '720p60', 'audio_only'],
  sourceName: '1080p60 (source)',
  auto: true,
  current: '720p60',
};
const labels = (...args: Parameters<typeof buildQualityOptions>) =>
  buildQualityOptions(...args).options.map(({ label }) => label);

it('buildQualityOptions lists the qualities from the highest down, the automatic one first', () => {
  expect(labels(SERVED, intl, false, 720)).toEqual([
    'Auto (720p)',
    '1080p60 (Source)',
    '720p60',
    '720p30',
    '480p',
  ]);
  // With a receiver the 1080p60 source disappears, and without a playing height the first label is
  // plain Auto.
  expect(labels(SERVED, intl, true)).toEqual(['Auto', '720p60', '720p30', '480p']);
  const pinned = { ...SERVED, auto: false };
  expect(buildQualityOptions(pinned, intl, false, 720).active.value).toBe('720p60');
  // 360p isn't among the names, so the automatic row becomes active although `auto` is false.
  expect(buildQualityOptions({ ...pinned, current: '360p' }, intl, false, 720).active.label).toBe(
    'Auto (720p)',
  );
  expect(labels(null, intl)).toEqual(['Auto']);
});

it('buildQualityOptions lists unavailable qualities, with the most important reason', () => {
  // The added qualities are disabled but still take their place by height, above the source.
  const spoofed = buildQualityOptions(withSpoofedUnavailableQualities(SERVED, true), intl);
  expect(spoofed.options.slice(0, 4)).toEqual([
    { value: 'Auto', label: 'Auto' },
    { value: '2160p60', label: '2160p60', disabled: true },
    { value: '1440p60', label: '1440p60', disabled: true },
    { value: '1080p60 (source)', label: '1080p60 (Source)' },
  ]);
  expect(spoofed.unavailableReason).toMatchObject({ id: 'LOCATION_RESTRICTION', linkText: 'Learn more' });
  // Its only reason is one that the code doesn't know, so it must bring neither a row nor a
  // notice.
  const unexplained = { name: '2160p60', height: 2160, filterReasons: ['NEW_REASON'], authReasons: [] };
  const { options, unavailableReason } = buildQualityOptions(
    { ...SERVED, unavailableQualities: [unexplained] },
    intl,
  );
  // Five rows are the automatic one and the four playable qualities; 2160p60 isn't among them.
  expect([options.length, unavailableReason]).toEqual([5, undefined]);
});

// The cases sit around the limits: 30 frames a second above 720 lines, 60 up to there, and nothing
// above 1080. The audio-only name has no height to judge and passes.
it.each([
  ['1080p30', true],
  ['1080p60', false],
  ['720p60', true],
  ['720p90', false],
  ['1440p', false],
  ['audio_only', true],
])('isSourceCastableToReceiver: a receiver plays %s: %s', (name, castable) => {
  expect(isSourceCastableToReceiver(name)).toBe(castable);
});

const setQuality = vi.fn();
const setAutoQuality = vi.fn();
/**
 * Has just these two commands, so a hook that called another one would throw.
 */
const playerApiRef = { current: { setQuality, setAutoQuality } as unknown as PlayerAPI };

beforeEach(() => {
  setQuality.mockClear();
  setAutoQuality.mockClear();
});

// 720p finds 720p30 because a rate of 30 is dropped before names are compared, and the stored
// spelling stays. 1080p60 finds nothing, so no command is sent and the preference becomes null.
it.each([
  ['720p', '720p30', '720p'],
  ['1080p60', undefined, null],
])('usePreferredVideoQuality applies %s once, or forgets it', async (preferred, set, kept) => {
  setStorageValue(preferredVideoQuality, preferred);
  const qualities = { ...SERVED, names: ['720p30', '480p'] };
  const options = { playerApiRef, pickedQualityRef: { current: undefined }, isPlayerReady: true };
  const { rerender } = renderHook(usePreferredVideoQuality, {
    initialProps: { ...options, qualities: null as PlayerQualities | null },
  });
  // Lets the stored value settle while there are still no qualities, so that the next render is
  // the first that can apply it.
  await act(async () => {});
  rerender({ ...options, qualities });
  // A new object with the same content runs the effect again; the preference must not be sent
  // twice.
  rerender({ ...options, qualities: { ...qualities } });
  expect(setQuality.mock.calls).toEqual(set ? [[set]] : []);
  expect(getStorageValue(preferredVideoQuality)).toBe(kept);
});

it('useBackgroundAudioRendition restores the pinned quality after audio-only, or the one picked meanwhile', () => {
  lifecycle.install(createManualLifecycle());
  // Undefined means that no pick is known yet, so the first switch to audio-only has to save
  // 720p60 from the report.
  const pickedQualityRef: PickedQualityRef = { current: undefined };
  const qualities = { ...SERVED, auto: false };
  const propsOf = (audioOnly: boolean) => ({
    playerApiRef,
    pickedQualityRef,
    qualities,
    audioOnly,
    canPlayInBackground: true,
  });
  const { rerender } = renderHook(useBackgroundAudioRendition, { initialProps: propsOf(true) });
  rerender(propsOf(false));
  rerender(propsOf(true));
  pickedQualityRef.current = '480p';
  rerender(propsOf(false));
  rerender(propsOf(true));
  // Null is a known choice, the automatic one. It must not be replaced by the reported 720p60 at
  // the switch that just happened or at the return.
  pickedQualityRef.current = null;
  rerender(propsOf(false));
  // Each return restores what the ref held: 720p60, then 480p. The third return is missing here
  // because it goes through `setAutoQuality`.
  expect(setQuality.mock.calls.flat()).toEqual(['audio_only', '720p60', 'audio_only', '480p', 'audio_only']);
  expect(setAutoQuality).toHaveBeenCalledTimes(1);
});

it('useBackgroundAudioRendition keeps the picture behind a dialog, until the app is out of sight', () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  // Stands for the host's own view of whether the app is hidden, which the lifecycle state alone
  // can't tell.
  let isOutOfSight = false;
  // Answering true means that the host made the switch itself, so the hook sends the player no
  // quality command.
  const setAudioOnlyRendition = vi.fn(() => true);
  const host = installFakeHost({
    VexoraRNBackgroundAudio: { isBackgroundAudioAllowed: () => isOutOfSight, setAudioOnlyRendition },
  });
  const initialProps = {
    playerApiRef,
    pickedQualityRef: { current: null },
    qualities: SERVED,
    audioOnly: false,
    canPlayInBackground: true,
  };
  renderHook(useBackgroundAudioRendition, { initialProps });
  // Android reports this for a dialog, too.
  app.moveTo('background');
  expect(setAudioOnlyRendition).not.toHaveBeenCalled();
  isOutOfSight = true;
  host.emit(HOST_EVENTS.backgroundAudioActive, { active: true });
  expect(setAudioOnlyRendition.mock.calls).toEqual([[true, null]]);
  // `isOutOfSight` is still true, so the return to the active state has to be enough to bring the
  // video back.
  app.moveTo('active');
  expect(setAudioOnlyRendition.mock.lastCall).toEqual([false, null]);
});

it('QualityServices: a theatre that opens in audio-only mode comes back to the preferred quality', async () => {
  setStorageValue(preferredVideoQuality, '480p');
  function ReportQualities(): null {
    // Plays the part of the player, putting its report into the store that the services read.
    const report = useTheatreSelector((state) => state.setQualities);
    useEffect(() => report(SERVED), [report]);
    return null;
  }
  const pickedQualityRef: PickedQualityRef = { current: undefined };
  const theatre = (audioOnly: boolean) => (
    <TheatreStoreProvider>
      <ReportQualities />
      <QualityServices
        playerApiRef={playerApiRef}
        pickedQualityRef={pickedQualityRef}
        audioOnly={audioOnly}
        isActive
      />
    </TheatreStoreProvider>
  );
  // Opens in audio-only mode before the stored preference has been read, so both want to set the
  // quality at the start.
  const { rerender } = render(theatre(true));
  await act(async () => {});
  rerender(theatre(false));
  // The preference goes out first and is noted as the pick, then audio-only takes over, and
  // leaving it restores 480p.
  expect(setQuality.mock.calls.flat()).toEqual(['480p', 'audio_only', '480p']);
  // The report still says automatic. Had the pick been taken from it, leaving audio-only would
  // have ended in the automatic quality.
  expect(setAutoQuality).not.toHaveBeenCalled();
});
