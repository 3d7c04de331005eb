/*
 * Checks the ad code from the text of a cue to the React hooks that read identifiers. The
 * controller tests drive two sources, cues passed to `ingestRawAdCue` and a host that is either an
 * in-memory stub or a fake module emitting events, and assert which of them wins. The raw cue
 * state, the attribution settings and the shared `adState` belong to their modules, not to a test,
 * so what a test leaves there is still present in the next one.
 */
import { act, renderHook } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import { links } from '#app/platform';
import { installFakeHost } from '#test/kit';
import { createAdStateController, createAdStateStub, subscribeMafOpportunity } from './ad-state';
import { getHostSkanConfig, setHostSkanConfig } from './attribution';
import { openFeedAdClickThrough } from './click-through';
import { type AdState, parseAdCueEvent, parseMafOpportunity } from './cues';
import { setAdvertisingId, setLimitAdTracking, useAdvertisingId, useLimitAdTracking } from './identifiers';
import { parseAppAdMetadata } from './metadata';
import { ingestRawAdCue, resetRawAdCueState } from './raw-cues';
import { parseAdVerifications } from './verification';

/**
 * Buffer encodes the JSON as UTF-8 first, so characters outside ASCII survive the trip.
 */
const base64 = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64');
/**
 * `adKey` joins both arguments: `ad('a')` has the key "a#1" and `ad('a', 2)` has "a#2", two
 * different ads to the controller.
 */
const ad = (adSessionId: string, adPosition = 1): AdState => ({
  playing: true,
  ad: { adSessionId, adPosition, rollType: 'MIDROLL' },
});
/**
 * Carries only the session id, so the position falls back to 1 and the roll type to MIDROLL.
 */
const stitched = (id: string) =>
  JSON.stringify({ CLASS: 'vexora-stitched-ad', 'X-TV-VEXORA-AD-AD-SESSION-ID': id });
const LIVE_AGAIN = '{"CLASS":"vexora-stream-source","X-TV-VEXORA-STREAM-SOURCE":"live"}';

// The first column is pasted into the JSON unquoted, so "3" arrives as a string and 4 as a number.
// The blank string matters because `Number(' ')` is 0, which would pass as a valid quartile.
it.each([
  ['"3"', { kind: 'quartile', quartile: 3 }],
  ['4', { kind: 'quartile', quartile: 4 }],
  ['5', { kind: 'none' }],
  ['2.5', { kind: 'none' }],
  ['" "', { kind: 'none' }],
])('parseAdCueEvent reads the quartile %s', (quartile, expected) => {
  expect(parseAdCueEvent(`{"CLASS":"vexora-ad-quartile","X-TV-VEXORA-AD-QUARTILE":${quartile}}`)).toEqual(
    expected,
  );
});

it('parseMafOpportunity parses an ad opportunity, omitting absent fields', () => {
  const cue = (members: object) =>
    parseMafOpportunity(JSON.stringify({ CLASS: 'vexora-maf-ad', ...members }));
  // ' lower, ,third' splits into three pieces; trimming empties the middle one, which is dropped.
  // The empty decision is left out of the result, and '30' becomes a number.
  expect(
    cue({
      'X-VXR-MAF-AD-PRIMARY-POD': ' lower, ,third',
      'PLANNED-DURATION': '30',
      'X-VXR-MAF-AD-DECISION': '',
    }),
  ).toEqual({ primaryPod: ['LOWER', 'THIRD'], duration: 30 });
  // Text that isn't a number leaves the duration out instead of giving NaN.
  expect(cue({ 'PLANNED-DURATION': 'abc' })).toEqual({});
  // An array has no CLASS, so it is no opportunity: null, unlike the empty object above.
  expect(parseMafOpportunity('[]')).toBeNull();
});

describe('createAdStateController', () => {
  it('takes the stream’s cues once it has any, until they are reset', () => {
    const host = createAdStateStub();
    const controller = createAdStateController(host);
    const seen = vi.fn();
    const subscription = controller.subscribe((state) => seen(state.playing && state.ad.adSessionId));
    host.setState(ad('host'));
    ingestRawAdCue(stitched('cue'));
    // The host's change still calls the listener, but with the raw state in place of the host's,
    // which is why 'cue' is seen twice.
    host.setState(ad('host again'));
    ingestRawAdCue(LIVE_AGAIN);
    // The raw state now says that no ad plays. That is still a state, so `??` doesn't fall back to
    // the host, whose ad is playing; only the reset below brings the host back.
    expect(controller.getState().playing).toBe(false);
    resetRawAdCueState();
    expect(controller.getState()).toEqual(ad('host again'));
    subscription.remove();
    host.setState(ad('later'));
    // Four calls: the reset notifies nobody, and 'later' comes after the removal.
    expect(seen.mock.calls.flat()).toEqual(['host', 'cue', 'cue', false]);
  });

  it('hides an ad that has outlasted its time, and only that one', () => {
    const host = createAdStateStub();
    const controller = createAdStateController(host);
    // With nothing playing this must record no key, or it could hide an ad that comes later.
    controller.expire();
    host.setState(ad('a'));
    controller.expire();
    // The key is "a#1" again, so the ad stays hidden although the host reports it anew.
    host.setState(ad('a'));
    expect(controller.getState().playing).toBe(false);
    host.setState(ad('a', 2));
    expect(controller.getState().playing).toBe(true);
  });

  it('subscribeMafOpportunity holds the host’s cues only while needed, and forwards opportunities', () => {
    const listeners = vi.fn();
    // The module has no `subscribe`, so the controller wraps it in the adapter, which listens to
    // the events emitted below.
    const host = installFakeHost({ VexoraAdState: { getState: () => ({ playing: false }) } });
    const first = subscribeMafOpportunity(listeners);
    const second = subscribeMafOpportunity(() => {});
    const text = '{"CLASS":"vexora-maf-ad","X-VXR-MAF-AD-COMMERCIAL-ID":"c"}';
    host.emit({ module: 'VexoraAdState', name: 'AdTextCue' }, { text });
    expect(listeners).toHaveBeenCalledWith({ commercialId: 'c' });
    second.remove();
    // A repeated removal must not count. Otherwise the subscriber count would go from 2 to 0 and
    // the host's cues would stop while `first` still listens.
    second.remove();
    host.emit({ module: 'VexoraAdState', name: 'AdTextCue' }, { text });
    expect(listeners).toHaveBeenCalledTimes(2);
    // The last removal also ends the subscription to the host's cues, so none is left for later
    // tests.
    first.remove();
  });

  it('takes a host’s state that names no ad for none', () => {
    // `playing` is true but `ad` is missing. The adapter must turn this into `NO_AD` on both
    // paths, the direct read and the event, since consumers read `state.ad` once `playing` is
    // true.
    const state = { playing: true };
    const host = installFakeHost({ VexoraAdState: { getState: () => state } });
    const controller = createAdStateController();
    expect(controller.getState().playing).toBe(false);
    const seen = vi.fn();
    controller.subscribe(seen);
    host.emit({ module: 'VexoraAdState', name: 'AdStateChanged' }, { state });
    expect(seen).toHaveBeenCalledWith({ playing: false });
  });

  it('reads the scripts of the host’s ads once for each ad', () => {
    const verificationResourcesRaw = base64({
      Verification: [
        {
          vendor: 'IAS',
          JavaScriptResource: [{ browserOptional: true, URI: 'https://other.example/a.js?b=1' }],
          VerificationParameters: 'p',
        },
      ],
    });
    const state = { playing: true, ad: { adSessionId: 'a', adPosition: 1, verificationResourcesRaw } };
    installFakeHost({ VexoraAdState: { getState: () => state } });
    const current = createAdStateController().getState();
    // `toMatchObject` ignores further members, so only the vendor and the parameters of the script
    // are pinned here.
    expect(current).toMatchObject({
      ad: { adSessionId: 'a', verificationResources: [{ vendor: 'IAS', parameters: 'p' }] },
    });
    // The adapter replaces the raw text by the parsed scripts instead of passing on both.
    expect(current).not.toHaveProperty('ad.verificationResourcesRaw');
  });
});

it('parseAdVerifications rejects scripts of unknown vendors or without TLS, and reports them where required', () => {
  // Each entry has two tracking URLs, one https and one file:, to show that only the first kind is
  // reported.
  const entry = (vendor: string, browserOptional: boolean, URI: string) => ({
    vendor,
    JavaScriptResource: [{ browserOptional, URI }],
    TrackingEvents: ['https://t.example/?r=[REASON]', 'file:///etc/hosts'].map((URI) => ({
      Event: 'VerificationNotExecuted',
      URI,
    })),
  });
  // The list is under `Verifications` here and under `Verification` in the host test above; the
  // parser takes both.
  const parse = (...Verifications: object[]) => parseAdVerifications(base64({ Verifications }));
  expect(parse(entry('stranger', true, 'https://a.example/x.js'))).toEqual({});
  // [REASON] becomes 2 for the script that isn't `browserOptional` and 3 for the one with an http:
  // address. The file: URLs are missing from the result.
  expect(
    parse(entry('ias', false, 'https://a.example/x.js'), entry('ias', true, 'http://a.example/x.js')),
  ).toEqual({
    notExecutedUrls: ['https://t.example/?r=2', 'https://t.example/?r=3'],
  });
  // Malformed input gives an empty result and doesn't throw, so a bad cue can't break its reader.
  expect(parseAdVerifications('not base64!')).toEqual({});
});

it('parseAppAdMetadata reads the app that an ad offers, in any language', () => {
  // Missing texts become empty strings, and the rating '4.5' becomes a number.
  expect(parseAppAdMetadata(base64({ title: 'Spiel ☃', rating: '4.5' }))).toEqual({
    brandLogoURL: '',
    description: '',
    title: 'Spiel ☃',
    rating: 4.5,
  });
  expect(parseAppAdMetadata('☃')).toBeUndefined();
});

it('setHostSkanConfig keeps the attribution settings when the host sends useless ones', () => {
  setHostSkanConfig({ networks: ['n'], versions: ['4'], sourceAppID: '' });
  // One empty list rejects the whole call, so 'other' isn't taken over either.
  setHostSkanConfig({ networks: ['other'], versions: [] });
  expect(getHostSkanConfig()).toEqual({ networks: ['n'], versions: ['4'] });
});

it('openFeedAdClickThrough opens an ad’s page or app, never a script or a file, and swallows a refusal', () => {
  // Rejects on each call: without the `catch` in the code under test, Vitest would report an
  // unhandled rejection.
  const openURL = vi.fn(() => Promise.reject(new Error('refused')));
  links.install({ openURL });
  for (const url of [
    'https://a.example',
    'shop://item/3',
    ' java\nscript:alert(1)',
    'file:///etc',
    'DATA:text/html,a',
  ])
    openFeedAdClickThrough(url);
  // The space and the line break in ' java\nscript:' are stripped before the scheme is compared,
  // and case is ignored, so the last three URLs never reach the opener.
  expect(openURL.mock.calls).toEqual([['https://a.example'], ['shop://item/3']]);
});

it('useAdvertisingId and useLimitAdTracking follow what the host reports', () => {
  const { result } = renderHook(() => [useAdvertisingId(), useLimitAdTracking()]);
  // `act` applies the updates to the rendered hooks before the result is read.
  act(() => {
    setAdvertisingId('ad-1');
    setLimitAdTracking(false);
  });
  expect(result.current).toEqual(['ad-1', false]);
});
