/*
 * Checks what the previous screen leaves for the theatre, the count of full-screen theatres, and
 * the choice of stage and rendition. The feed record and the count live in module variables, so a
 * test writes its own record before reading it and releases the surfaces that it takes. Hooks run
 * through renderHook, where a rerender with another login stands for a switch of channel. Fake
 * timers make the age of a record exact.
 */
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { createListeners, deviceConstants } from '#app/platform';
import { createTestPlatform, TestProviders } from '#test/kit';
import {
  acquireTheatreSurface,
  consumeFeedAttribution,
  isTheatreSurfaceActive,
  parsePreloadedTheatre,
  peekFeedEntryGame,
  peekTheatreEntryFormat,
  resolveSourceGroup,
  setPendingFeedAttribution,
  setPendingTheatreEntryFormat,
  subscribeTheatreSurface,
  useCorvaleEligibility,
  useFeedItemTrackingId,
  useTheatreEntryGame,
  useTheatreEntryPortraitRendition,
  useTheatreSurfaceLifecycle,
} from '.';

// The void drops the return value, because Vitest takes a function returned from this hook for a
// cleanup.
beforeEach(() => void vi.useFakeTimers());

it('consumeFeedAttribution hands what the feed knew to the theatre of that channel, once', () => {
  // The record is stored under the lower-cased login, so 'Orla' here answers to 'orla' below.
  setPendingFeedAttribution({ channelLogin: 'Orla', itemTrackingId: 'x', game: 'Chess' });
  // Asking for another channel must leave the record in place, or the peek on the next line would
  // find nothing.
  expect(consumeFeedAttribution('pax')).toBeUndefined();
  expect(peekFeedEntryGame('orla')).toEqual({ game: 'Chess', gameId: undefined });
  // Array items are evaluated in order: the first call takes 'x' and clears the record, the second
  // finds none.
  expect([consumeFeedAttribution('orla'), consumeFeedAttribution('orla')]).toEqual(['x', undefined]);
  // With neither a name nor an id of a game, the peek gives undefined instead of an empty object,
  // so that a caller's `??` fallback still applies.
  setPendingFeedAttribution({ channelLogin: 'orla' });
  expect(peekFeedEntryGame('orla')).toBeUndefined();
});

it('useFeedItemTrackingId carries an item and its category only as far as the channel that it opened', () => {
  const open = (channelLogin: string) => ({ channelLogin });
  // This record has no tracking id. Consuming it on the first channel therefore keeps the id from
  // the route.
  setPendingFeedAttribution({ channelLogin: 'orla', game: 'Chess' });
  // The game is peeked during render, before the layout effect of the second hook consumes the
  // record. That is why 'Chess' wins over 'Music'.
  const { result, rerender } = renderHook(
    ({ channelLogin }) => ({
      game: useTheatreEntryGame(channelLogin, 'Music').game,
      getId: useFeedItemTrackingId(channelLogin, 'from the route'),
    }),
    { initialProps: open('orla') },
  );
  const seen = () => [result.current.game, result.current.getId()];
  expect(seen()).toEqual(['Chess', 'from the route']);
  setPendingFeedAttribution({ channelLogin: 'pax', itemTrackingId: 'y', game: 'Art' });
  rerender(open('pax'));
  // The game stays bound to the channel of the first render, so 'Art' is not picked up. The
  // tracking id does follow, since the effect runs again for the new login.
  expect(seen()).toEqual([undefined, 'y']);
  // Nothing is pending for 'sol', and it isn't the first channel, so the old id 'y' is cleared
  // rather than kept.
  rerender(open('sol'));
  expect(seen()).toEqual([undefined, undefined]);
});

it('peekTheatreEntryFormat returns nothing after 30 seconds', () => {
  setPendingTheatreEntryFormat({ channelLogin: 'Orla', hasPortraitRendition: true });
  // The limit is inclusive: at exactly 30,000 ms the record still counts, and one millisecond
  // later it is gone.
  vi.advanceTimersByTime(30_000);
  expect([peekTheatreEntryFormat('orla'), peekTheatreEntryFormat('pax')]).toEqual([true, undefined]);
  vi.advanceTimersByTime(1);
  expect(peekTheatreEntryFormat('orla')).toBeUndefined();
});

it('subscribeTheatreSurface notifies when the first theatre opens and the last one closes', () => {
  const listener = vi.fn();
  subscribeTheatreSurface(listener);
  // The count goes from 0 to 1 to 2, and only the first step notifies.
  const releases = [acquireTheatreSurface(), acquireTheatreSurface()];
  // Releasing the same handle twice must count once. Otherwise the count would drop to 0 while the
  // second theatre is still open.
  releases[0]?.();
  releases[0]?.();
  expect([isTheatreSurfaceActive(), listener.mock.calls.length]).toEqual([true, 1]);
  releases[1]?.();
  expect([isTheatreSurfaceActive(), listener.mock.calls.length]).toEqual([false, 2]);
});

it.each([
  [true, [true, false, false, true]],
  [false, [true, false, true, true]],
])('useTheatreSurfaceLifecycle, host emits the restore event: %s', (hostTells, expected) => {
  const [dock, small, restored] = [
    createListeners<[boolean]>(),
    createListeners<[boolean]>(),
    createListeners(),
  ];
  const onFullScreenChange = vi.fn();
  const { unmount } = renderHook(() =>
    useTheatreSurfaceLifecycle({
      subscribeDock: dock.add,
      subscribePictureInPicture: small.add,
      subscribeRestored: restored.add,
      hostEmitsRestored: () => hostTells,
      onFullScreenChange,
    }),
  );
  // Four readings are collected: on mount, docked, undocked, and after the restore event. The
  // third one differs between the cases, because a host that emits the event makes the hook wait
  // for it.
  const seen = [isTheatreSurfaceActive()];
  const after = (happen: () => void) => {
    happen();
    seen.push(isTheatreSurfaceActive());
  };
  after(() => dock.notify(true));
  after(() => dock.notify(false));
  after(() => restored.notify());
  expect(seen).toEqual(expected);
  // Both cases give one call for each change. Where undocking has already refilled the screen, the
  // restore event finds the surface held and reports nothing.
  expect(onFullScreenChange.mock.calls).toEqual([[false], [true]]);

  // The two ways of being small overlap here. Undocking and the restore event don't bring the
  // surface back while picture-in-picture is still on.
  dock.notify(true);
  small.notify(true);
  dock.notify(false);
  restored.notify();
  expect(isTheatreSurfaceActive()).toBe(false);
  // The surface is already released at this point, so unmounting must not lower the count again.
  // The size of 0 shows that the dock listener is gone.
  unmount();
  expect([isTheatreSurfaceActive(), dock.size]).toEqual([false, 0]);
});

/**
 * The split view is off by default. A case that needs it passes SPLIT_VIEW, which repeats the
 * first flag because `given` replaces the flags as a whole.
 */
const ALL_FLAGS = { 'pemmaro-corvale': true };
const SPLIT_VIEW = { ...ALL_FLAGS, 'pemmaro-corvale-split-view': true };

it.each([
  ['a portrait stream', {}, { entryStage: 'corvale', multiformat: true, initialSourceGroup: 'portrait' }],
  ['a tablet', { isTablet: true }, { entryStage: 'classic', initialSourceGroup: 'landscape' }],
  ['nobody signed in', { isLoggedIn: false }, { entryStage: 'classic', multiformat: false }],
  ['the classic stage preferred', { prefersClassic: true }, { entryStage: 'classic', multiformat: true }],
  [
    'the classic picture in a split view',
    { prefersClassic: true, flags: SPLIT_VIEW },
    { entryStage: 'corvale', initialSourceGroup: 'landscape' },
  ],
  [
    'a landscape stream in a split view',
    { hasPortrait: false, flags: SPLIT_VIEW },
    { entryStage: 'corvale', multiformat: false, initialSourceGroup: 'landscape' },
  ],
  ['a landscape stream', { hasPortrait: false }, { entryStage: 'classic', corvaleEligible: false }],
])('useCorvaleEligibility starts with the right stage and rendition for %s', (_, given, expected) => {
  const { isTablet, isLoggedIn, prefersClassic, hasPortrait, flags } = {
    isTablet: false,
    isLoggedIn: true,
    prefersClassic: false,
    hasPortrait: true,
    flags: ALL_FLAGS,
    ...given,
  };
  // Set in each case, also when false, so that the tablet case doesn't carry over to the next one.
  deviceConstants.install({ isTablet });
  const { platform } = createTestPlatform({ flags });
  const { result, rerender } = renderHook(
    ({ loggedIn, login }) => useCorvaleEligibility(login, hasPortrait, loggedIn, prefersClassic),
    {
      initialProps: { loggedIn: isLoggedIn, login: 'orla' },
      wrapper: ({ children }) => <TestProviders platform={platform}>{children}</TestProviders>,
    },
  );
  // Compares just the fields that a case names, so each row lists what matters to it.
  expect(result.current).toMatchObject(expected);
  const first = result.current;
  act(() => rerender({ loggedIn: !isLoggedIn, login: 'orla' }));
  // Compares by identity: a change of sign-in on the same channel must not switch the stage under
  // the viewer. Only another login, as below, takes the new sign-in into account.
  expect(result.current).toBe(first);
  act(() => rerender({ loggedIn: !isLoggedIn, login: 'pax' }));
  expect(result.current.gate.isLoggedIn).toBe(!isLoggedIn);
});

it('useTheatreEntryPortraitRendition goes by the stream, and until it is known by what the previous screen told', () => {
  const upright = { width: 1080, height: 1920 };
  const wide = { width: 1920, height: 1080 };
  setPendingTheatreEntryFormat({ channelLogin: 'orla', hasPortraitRendition: true });
  // renderHook passes a single props value, so the hook's arguments travel as one tuple and are
  // spread in the callback.
  type Entry = Parameters<typeof useTheatreEntryPortraitRendition>;
  const { result, rerender } = renderHook((entry: Entry) => useTheatreEntryPortraitRendition(...entry), {
    initialProps: ['orla', false],
  });
  const after = (...entry: Entry) => {
    rerender(entry);
    return result.current;
  };
  // The record of the previous screen wins over the `false` passed as an argument.
  expect(result.current).toBe(true);
  expect(peekTheatreEntryFormat('orla')).toBeUndefined();
  // Once the stream's size is known, it overrides the record: 1920 by 1080 is not portrait.
  expect(after('orla', false, { id: '1', ...wide })).toBe(false);
  // A failed field or the broadcast's end switches nothing.
  expect(after('orla', false, { id: '1', ...upright })).toBe(false);
  expect(after('orla', false, null)).toBe(false);
  // A new stream id is a new broadcast, so the format is judged afresh. The same upright size
  // under id '1' changed nothing.
  expect(after('orla', false, { id: '2', ...upright })).toBe(true);
  expect(after('pax')).toBe(false);
  // A dual format counts as having a portrait rendition, although its own size is wide.
  expect(after('pax', undefined, { id: '3', ...wide, isDualFormat: true })).toBe(true);
});

it.each([
  ['corvale', undefined, false, 'landscape'],
  ['corvale', 'landscape', true, 'landscape'],
  ['corvale', undefined, true, 'portrait'],
  ['classic', 'portrait', true, 'landscape'],
] as const)(
  'chooses the rendition for %s, %s, %s: %s',
  (stage, splitViewPreference, servesPortrait, group) => {
    // A portrait rendition needs the corvale stage and a stream that serves one, and a preference
    // for landscape still overrules it. The classic stage ignores a preference for portrait.
    expect(resolveSourceGroup({ stage, splitViewPreference, servesPortrait })).toBe(group);
  },
);

it('parsePreloadedTheatre accepts a preloaded gate only when all its fields are present', () => {
  // The null is deliberate: a gate field has to be present, but it may be empty.
  const stream = {
    id: '7',
    contentClassificationLabels: [],
    contentClassificationLabelPolicyProperties: null,
    contentPolicyProperties: { hasBrandedContent: true },
  };
  const channel = { id: '1', login: 'orla', adProperties: { requiredAge: 18 }, stream };
  expect(parsePreloadedTheatre({ channel })).toMatchObject({
    login: 'orla',
    gate: { requiredAge: 18, hasBrandedContent: true },
    tracking: { streamId: '7' },
  });
  // A missing gate field voids the gate alone. The `?.` would give undefined if the whole theatre
  // were rejected, so toBeNull also proves that the rest was parsed.
  expect(parsePreloadedTheatre({ channel: { ...channel, stream: { id: '7' } } })?.gate).toBeNull();
  for (const payload of [null, 'text', {}, { channel: { id: 1 } }])
    expect(parsePreloadedTheatre(payload)).toBeNull();
});
