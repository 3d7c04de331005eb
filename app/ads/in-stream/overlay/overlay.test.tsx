/*
 * Renders the overlay with a stubbed `fetch` and spied callbacks, and checks what a viewer's taps
 * lead to: which link handler runs, which beacons go out, how long the controls stay and on which
 * side the corner buttons sit. `show` supplies a default ad and props that a case can override,
 * and `tap` and `shows` find elements by their shared test ID prefix. Timing cases install fake
 * timers before they render, so that the overlay's timeout can be advanced by hand.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { Pressable } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, it, vi } from 'vitest';
import { endpoints, isRightToLeft, noop } from '#app/platform';
import { createAdSkanStub, type PlayingAd } from '#app/player';
import { renderWithProviders } from '#test/kit';
import { TheatreAdMinimizeButton } from '../controls';
import { TheatreAdOverlay, type TheatreAdOverlayProps } from '.';

afterEach(() => void vi.unstubAllGlobals());

const tap = (name: string) => fireEvent.click(screen.getByTestId(`theatre-ad-${name}`));
const shows = (name: string) => screen.queryByTestId(`theatre-ad-${name}`) !== null;

function show(ad: Partial<PlayingAd>, props: Partial<TheatreAdOverlayProps> = {}) {
  const calls = { track: vi.fn(), fireClickThrough: vi.fn(), onNimboUpsell: vi.fn() };
  const fetch = vi.fn(async (_url: string) => {});
  vi.stubGlobal('fetch', fetch);
  const view = renderWithProviders(
    <TheatreAdOverlay
      ad={{
        adSessionId: 'pod',
        adPosition: 1,
        rollType: 'MIDROLL',
        clickTrackingUrls: ['https://ads.example/click'],
        ...ad,
      }}
      muted={false}
      paused={false}
      onMuteToggle={noop}
      onMinimize={noop}
      onRotate={noop}
      {...calls}
      {...props}
    />,
  );
  // `beacons` is a function because the requests come after rendering: it reads the recorded URLs
  // when a case calls it.
  return { ...view, ...calls, beacons: () => fetch.mock.calls.map(([url]) => url) };
}

// `/nimbostratus` starts with the same letters as `/nimbo` but is another page, so it must open as
// an ordinary link. The query after `/nimbo` must not keep that link from the tray.
it.each([
  ['/nimbo?from=ad', true],
  ['/nimbostratus', false],
])(
  'TheatreAdOverlay: a double tap on Learn more to %s opens it once, without a beacon; in the Nimbo tray: %s',
  (path, opensTray) => {
    const url = endpoints().site + path;
    const { track, fireClickThrough, onNimboUpsell, beacons } = show({ clickThroughUrl: url });
    tap('learn-more');
    tap('learn-more');
    const clicks = track.mock.calls.filter(([name]) => name === 'video_ad_click');
    expect(clicks).toEqual([['video_ad_click', expect.objectContaining({ click_source: 'cta_button' })]]);
    expect([onNimboUpsell.mock.calls, fireClickThrough.mock.calls]).toEqual(
      opensTray ? [[['pod']], []] : [[], [[url]]],
    );
    expect(beacons()).toEqual([]);
  },
);

// The two corner buttons swap sides in a right-to-left language.
it.each([
  ['English', false, { learnMore: 'right', minimize: 'left' }],
  ['Arabic', true, { learnMore: 'left', minimize: 'right' }],
])(
  'TheatreAdOverlay: in %s, the upper corners are those of the player’s controls',
  (_language, isRtl, sides) => {
    isRightToLeft.install(isRtl);
    show({ clickThroughUrl: 'https://ads.example' });
    // The minimize button is mounted only with the controls, which start hidden, so a tap has to
    // show them first.
    fireEvent.click(screen.getByTestId('theatre-ad-tap-layer'));
    // A layer anchored to the left has a `left` of 4px here; with any other value it counts as
    // being on the right.
    const sideOf = (testID: string) =>
      getComputedStyle(screen.getByTestId(`${testID}-layer`)).left === '4px' ? 'left' : 'right';
    expect({ learnMore: sideOf('theatre-ad-learn-more'), minimize: sideOf('player-controls-back') }).toEqual(
      sides,
    );
  },
);

it('TheatreAdOverlay: beside the chat column, the stage alone keeps the controls off the camera', () => {
  const insets = { top: 0, right: 47, bottom: 21, left: 47 };
  renderWithProviders(
    <SafeAreaInsetsContext value={insets}>
      <TheatreAdMinimizeButton onPress={noop} isLandscape isLandscapeColumnChat />
    </SafeAreaInsetsContext>,
  );
  // The left inset of 47 must not be added: the offset stays at the plain 4px.
  expect(getComputedStyle(screen.getByTestId('player-controls-back-layer')).left).toBe('4px');
});

it('TheatreAdOverlay: a muted ad prompts to unmute, and using a control restarts the five seconds', () => {
  vi.useFakeTimers();
  show({}, { muted: true });
  tap('tap-layer');
  // The prompt's tap at 4 seconds restarts the timeout, so the controls last until 9 seconds: they
  // are still up after 4999 ms more and go one millisecond later. The prompt itself goes at once,
  // although `muted` stays true here, because the press is remembered.
  act(() => vi.advanceTimersByTime(4000));
  tap('unmute-prompt');
  act(() => vi.advanceTimersByTime(4999));
  expect(shows('unmute-prompt')).toBe(false);
  screen.getByLabelText('Hide ad controls');
  act(() => vi.advanceTimersByTime(1));
  screen.getByLabelText('Show ad controls');
});

// `rotate` restarts the timeout inside the overlay, `play` through the `onInteraction` that
// `renderPlayControl` receives, so both paths need a case.
it.each(['play', 'rotate'])('the %s button restarts the five seconds too', (button) => {
  vi.useFakeTimers();
  show(
    {},
    { renderPlayControl: (onInteraction) => <Pressable onPress={onInteraction} testID="theatre-ad-play" /> },
  );
  tap('tap-layer');
  act(() => vi.advanceTimersByTime(4000));
  tap(button);
  act(() => vi.advanceTimersByTime(4999));
  screen.getByLabelText('Hide ad controls');
});

it('TheatreAdOverlay: the controls stay while one of them has the keyboard’s focus', () => {
  vi.useFakeTimers();
  show({});
  tap('tap-layer');
  const mute = screen.getByTestId('theatre-ad-mute');
  fireEvent.keyDown(document.body, { key: 'Tab' });
  act(() => mute.focus());
  // A timeout that ends with the focus inside the controls keeps them up and starts another wait.
  // After the blur, five seconds are therefore enough to hide them.
  act(() => vi.advanceTimersByTime(20_000));
  screen.getByLabelText('Hide ad controls');
  act(() => mute.blur());
  act(() => vi.advanceTimersByTime(5000));
  screen.getByLabelText('Show ad controls');
});

const APP_AD: Partial<PlayingAd> = {
  clickThroughUrl: 'https://ads.example/app',
  appAdMetadata: { brandLogoURL: '', title: 'Trailbook', description: '', rating: 3.5 },
  skanMetadata: {
    version: '4',
    network: 'n',
    sourceIdentifier: '1',
    iTunesItem: '2',
    sourceApp: '3',
    fidelities: [],
  },
};

it('TheatreAdOverlay: an app ad has no companion without an available controller', () => {
  // Without a companion, the Learn more button takes its place, so the ad keeps a link.
  show(APP_AD);
  expect([shows('companion'), shows('learn-more')]).toEqual([false, true]);
});

it('TheatreAdOverlay: the companion reports its impression, its click and its end to the store', () => {
  const adSkan = { ...createAdSkanStub(), isAvailable: true, isStub: true };
  const { beacons, track, unmount } = show(APP_AD, { adSkan });
  tap('companion');
  // The impression ends when the overlay goes, so the calls are read only after unmounting.
  unmount();
  expect(adSkan.calls.map(({ kind }) => kind)).toEqual([
    'startImpression',
    'storeKitProductView',
    'endImpression',
  ]);
  // An install click requests the ad's own link and then its tracking URL, whereas a Learn more
  // click sends no beacon from here.
  expect(beacons()).toEqual(['https://ads.example/app', 'https://ads.example/click']);
  // The companion reports its click without a source, and a missing source is left out of the
  // event rather than sent empty.
  expect(track.mock.calls[0]?.[1]).not.toHaveProperty('click_source');
});
