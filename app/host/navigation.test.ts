/*
 * Checks which host method each navigation operation ends up calling, and what it returns when
 * none can be reached. Most cases build a navigation over a recording module that has just the
 * methods named, so that an older host is simply one with fewer of them. The others use the shared
 * `hostNavigation`, which looks its module up by name in the fake host. The last group checks how
 * a feed link's payload is read.
 */
import { describe, expect, it, vi } from 'vitest';
import { installFakeHost } from '#test/kit';
import { createHostNavigation, type HostNavigation, hostNavigation, parseFeedDeepLinkPayload } from '.';

/** A host with the given methods, and what was called. */
function hostWith(...methods: string[]) {
  // Each entry is the method's name followed by its arguments. The recorders return undefined,
  // which still counts as reaching the host, since only a null from `callHost` means that it
  // failed.
  const calls: unknown[][] = [];
  const module = Object.fromEntries(
    methods.map((method) => [method, (...values: unknown[]) => void calls.push([method, ...values])]),
  );
  return { calls, module, navigation: createHostNavigation(module) };
}

it('hostNavigation finds a host that comes late, and keeps it', () => {
  expect([hostNavigation.isAvailable, hostNavigation.openCategory('chess')]).toEqual([false, false]);
  const openCategory = vi.fn();
  const modules: Record<string, object> = {};
  installFakeHost(modules as never);
  // A lookup that finds nothing must not be remembered, or the module added on the next line would
  // stay unseen.
  expect(hostNavigation.openCategory('chess')).toBe(false);
  // `openChannel` is there because `isAvailable` looks for that method alone.
  modules.VexoraRNHostNavigation = { openCategory, openChannel() {} };
  expect([hostNavigation.isAvailable, hostNavigation.openCategory('chess')]).toEqual([true, true]);
  delete modules.VexoraRNHostNavigation;
  // The module is gone from the host, but the one already found still takes the call.
  expect(hostNavigation.openCategory('go')).toBe(true);
  expect(openCategory.mock.calls).toEqual([['chess'], ['go']]);
  expect(hostNavigation.openTag('calm')).toBe(false);
});

it('hostNavigation counts a method that throws as missing', () => {
  const { navigation, module, calls } = hostWith('openVod');
  // The navigation holds this same object, so a method added after its creation is found. It
  // throws, so `openVod` serves, and the offset of 5 is lost.
  module.openVodAtTimestamp = () => {
    throw new Error('wrong number of arguments');
  };
  expect(navigation.openVod('v', 5)).toBe(true);
  expect(calls).toEqual([['openVod', 'v']]);
});

it('hostNavigation falls back without a host', async () => {
  // The operation is typed as returning nothing, so the test asks for a falsy value instead of
  // false.
  expect(hostNavigation.openDirectory()).toBeFalsy();
  expect(hostNavigation.getModViewFlagOverride()).toBeUndefined();
  expect(await hostNavigation.fetchRecapsComposerAvailability()).toBe(false);
  expect(await hostNavigation.getPendingFeedDeepLink()).toBeUndefined();
});

// Each row names the operation, the methods that the host has, and the one call expected. An
// offset of 0 is valid for `openVod`, while NaN isn't, so that goes to the plain method.
// `openVodWithAttribution` turns 0 into undefined, as it passes on only offsets above 0. On the
// old host its offset of 5 finds no `openVodAtTimestamp` either, and ends as `openVod` with the id
// alone. Missing channel facts become false or 0, but a missing id, medium or content stays
// undefined.
it.each<[does: string, ask: (host: HostNavigation) => boolean, methods: string[], call: unknown[]]>([
  [
    'a VOD from its start',
    (host) => host.openVod('v', 0),
    ['openVod', 'openVodAtTimestamp'],
    ['openVodAtTimestamp', 'v', 0],
  ],
  [
    'a VOD at no time',
    (host) => host.openVod('v', Number.NaN),
    ['openVod', 'openVodAtTimestamp'],
    ['openVod', 'v'],
  ],
  [
    'a VOD by a link to its start',
    (host) => host.openVodWithAttribution('v', 0, 'push', 'x'),
    ['openVodWithAttribution'],
    ['openVodWithAttribution', 'v', undefined, 'push', 'x'],
  ],
  [
    'a VOD by a link, on an old host',
    (host) => host.openVodWithAttribution('v', 5),
    ['openVod'],
    ['openVod', 'v'],
  ],
  [
    'an ended stream',
    (host) => host.openVodForEndedStream('v', 5, 'Ann'),
    ['openVod', 'openVodAtTimestamp', 'openVodForEndedStream'],
    ['openVodForEndedStream', 'v', 5, 'Ann'],
  ],
  [
    'an ended stream, on an old host',
    (host) => host.openVodForEndedStream('v', 5, 'Ann'),
    ['openVod', 'openVodAtTimestamp'],
    ['openVodAtTimestamp', 'v', 5],
  ],
  [
    'a channel by a link',
    (host) =>
      host.openChannelWithAttribution('ann', {
        channelId: '7',
        isDualFormat: true,
        height: 720,
        width: 1280,
        medium: 'push',
        content: 'x',
        attribution: 'a',
        detail: 'b',
      }),
    ['openChannel', 'openChannelWithAttribution'],
    ['openChannelWithAttribution', 'ann', '7', true, 720, 1280, false, 'push', 'x', 'a', 'b'],
  ],
  [
    'a channel by a link, on an old host',
    (host) => host.openChannelWithAttribution('ann'),
    ['openChannel'],
    ['openChannel', 'ann', undefined, false, 0, 0, false, undefined, undefined],
  ],
  [
    'the mini player for a video',
    (host) => host.minimizeTheatre({ isVideo: true, isLive: false, isPlaying: true }),
    ['minimizeTheatre', 'minimizeTheatreForContent'],
    ['minimizeTheatreForContent', true, false, true],
  ],
  [
    'the mini player for no content',
    (host) => host.minimizeTheatre(),
    ['minimizeTheatre', 'minimizeTheatreForContent'],
    ['minimizeTheatre'],
  ],
])('hostNavigation opens %s', (_, ask, methods, call) => {
  const { calls, navigation } = hostWith(...methods);
  expect(ask(navigation)).toBe(true);
  // Compares the whole list, so a fallback that ran after the preferred method had succeeded would
  // fail the row.
  expect(calls).toEqual([call]);
  // With no methods at all, each operation must return false, which is the caller's sign to do
  // something else.
  expect(ask(hostWith().navigation)).toBe(false);
});

it('hostNavigation tells an older host whether playback is active', () => {
  const { calls, navigation } = hostWith('setTheatreNonVideoMiniPlayer');
  const content = { mode: 'audio-only' as const, channelName: 'Ann', avatarURL: 'a.png' };
  // `isPlaying` and `isPlaybackActive` differ on purpose: the older method must get true, taken
  // from `isPlaybackActive`, under the name `isPlaying`. The other fields here must not reach it.
  const more = {
    isLive: true,
    isPlaying: false,
    isPlaybackActive: true,
    isCasting: false,
    channelLogin: 'ann',
  };
  expect(navigation.setTheatrePresentationContent({ ...content, ...more })).toBe(true);
  expect(calls).toEqual([['setTheatreNonVideoMiniPlayer', { ...content, isPlaying: true }]]);
});

it('hostNavigation asks the host of the channel profile first', () => {
  const { calls, module } = hostWith('requestChannelProfileState');
  // Accepts only 'a'. For 'b' it returns false, so the request goes on to the navigation module,
  // whose recorder then has its single entry.
  const profile = { requestChannelProfileState: (id: string) => id === 'a' };
  installFakeHost({ VexoraRNHostNavigation: module, VexoraRNChannelProfileHost: profile });
  expect(hostNavigation.requestChannelProfileState('a')).toBe(true);
  expect(calls).toEqual([]);
  expect(hostNavigation.requestChannelProfileState('b')).toBe(true);
  expect(calls).toEqual([['requestChannelProfileState', 'b']]);
});

describe('parseFeedDeepLinkPayload', () => {
  // An empty or non-string slug is dropped without losing the rest of the link. In the second row
  // `content` goes too, as it comes without a `medium`. The tab 'toString' is a name that every
  // plain object inherits, so a careless lookup would take it for a known tab.
  it.each([
    [
      { tab: 'clips', clipSlug: '', medium: 'push', content: 'x' },
      { tab: 'clips', medium: 'push', content: 'x' },
    ],
    [
      { tab: 'live', clipSlug: 'a', seedClipSlug: 7, content: 'x' },
      { tab: 'live', clipSlug: 'a' },
    ],
    [{ tab: 'toString' }, undefined],
    [null, undefined],
  ])('%j reads as %j', (payload, expected) => {
    // `toEqual` ignores keys whose value is undefined, so a dropped field may be absent or
    // undefined.
    expect(parseFeedDeepLinkPayload(payload)).toEqual(expected);
  });
});
